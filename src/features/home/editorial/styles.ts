import { StyleSheet } from 'react-native';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';

export const homeModuleStyles = StyleSheet.create({
  section: { paddingTop: 16, paddingBottom: 8, gap: 8 },
  emptyText: {
    ...homeFonts.regular,
    fontSize: 13,
    lineHeight: 20,
    color: homeColors.muted,
    textAlign: 'center',
  },
});
