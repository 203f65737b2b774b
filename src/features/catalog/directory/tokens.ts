/*
 * Holds the colours and fonts of the category directory, partly taken from the shared brand tokens
 * and partly fixed here.
 */
import { velmoraColors, velmoraFonts } from '@/ui/brand/tokens';

export const categoryColors = {
  surface: velmoraColors.surface,
  accent: velmoraColors.accent,
  ink: '#222222',
  title: '#121212',
  field: '#F6F6F6',
  border: 'rgba(238,238,238,0.93)',
  backdrop: 'rgba(0,0,0,0.12)',
} as const;

export const categoryFonts = { regular: velmoraFonts.regular, semibold: velmoraFonts.semibold };
