import { StyleSheet } from 'react-native';
import { commerceColors } from '@/ui/commerce/tokens';

const band = { borderTopWidth: 8, borderColor: commerceColors.divider, backgroundColor: commerceColors.surface } as const;

/** Each section of the product page has a grey band above it. */
export const section = StyleSheet.create({ band, block: { ...band, padding: 16 } });
