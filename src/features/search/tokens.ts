/*
 * Gives search its colours and fonts, partly taken from the brand and home tokens, so a change to
 * those shows here too.
 */
import { velmoraColors } from '@/ui/brand/tokens';
import { homeFonts } from '@/ui/commerce/tokens';

export const searchColors = {
  surface: velmoraColors.surface,
  accent: velmoraColors.accent,
  ink: '#222222',
  muted: '#767676',
  placeholder: '#999999',
  field: '#F6F6F6',
  divider: '#F5F5F5',
  border: velmoraColors.borderStrong,
  price: '#FF0000',
  // for photo search, which has a dark background
  dark: '#121212',
  iconOnDark: '#F8F8F8',
  overlay: 'rgba(0,0,0,0.45)',
} as const;

export const searchFonts = homeFonts;
