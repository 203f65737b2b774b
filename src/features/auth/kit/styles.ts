import { StyleSheet } from 'react-native';
import { authColors, authFonts } from '@/features/auth/tokens';

/** Text styles that all sign-in pages share. */
export const authStyles = StyleSheet.create({
  title: { ...authFonts.medium, fontSize: 28, lineHeight: 40, color: authColors.ink },
  body: { ...authFonts.regular, fontSize: 14, lineHeight: 20, color: authColors.ink },
  caption: {
    ...authFonts.regular,
    fontSize: 12,
    lineHeight: 16,
    letterSpacing: -0.12,
    color: authColors.muted,
  },
  link: {
    ...authFonts.regular,
    fontSize: 14,
    lineHeight: 20,
    color: authColors.ink,
    textDecorationLine: 'underline',
  },
  gap: { gap: 16 },
  identity: { gap: 4, minHeight: 46 },
  flex: { flex: 1 },
});
