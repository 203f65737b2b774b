/*
 * Gives the account pages the brand's fonts and an adapted set of its colours.
 */
import { velmoraColors, velmoraFonts } from '@/ui/brand/tokens';

/**
 * The spread comes first, so that ink and muted below replace the brand's.
 */
export const accountColors = {
  ...velmoraColors,
  ink: '#222222',
  muted: '#6B6E75',
  walletMuted: '#636973',
  canvas: '#F5F5F6',
  divider: '#ECEDEF',
  memberInk: '#FFE39A',
  glass: 'rgba(255,255,255,0.24)',
  glassBorder: 'rgba(255,255,255,0.92)',
} as const;

export const accountFonts = velmoraFonts;
