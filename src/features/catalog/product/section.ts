import { StyleSheet } from 'react-native';
import { commerceColors } from '@/ui/commerce/tokens';

const band = { borderTopWidth: 8, borderColor: commerceColors.divider, backgroundColor: commerceColors.surface } as const;

/** The parts of the product page stand below a band each. */
export const section = StyleSheet.create({ band, block: { ...band, padding: 16 } });
