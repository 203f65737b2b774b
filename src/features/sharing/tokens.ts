/*
 * Reuses the sign-in colors and fonts for sharing, adding a translucent black scrim.
 */
import { authColors, authFonts } from '@/features/auth/tokens';

export const shareColors = { ...authColors, scrim: 'rgba(0,0,0,0.70)' } as const;

export const shareFonts = { regular: authFonts.regular, medium: authFonts.medium, semibold: authFonts.semibold } as const;
