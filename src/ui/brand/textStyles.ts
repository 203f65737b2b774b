import { StyleSheet } from 'react-native';
import { velmoraColors as colors, velmoraTypography } from '@/ui/brand/tokens';

/** How texts look on the pages of this kit. */
export const textStyles = StyleSheet.create({
  title: { ...velmoraTypography.heading, lineHeight: 30, color: colors.ink },
  body: { ...velmoraTypography.body, color: colors.ink },
  strong: { ...velmoraTypography.body, fontWeight: '700', color: colors.ink },
  muted: { fontSize: 12, lineHeight: 18, color: colors.secondary },
});
