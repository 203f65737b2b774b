/*
 * Names the colours and fonts of the home page and the shop, partly taken from the brand's tokens.
 */
import { velmoraColors, velmoraFonts } from '@/ui/brand/tokens';

export const homeColors = {
  surface: velmoraColors.surface,
  accent: velmoraColors.accent,
  ink: '#222222',
  muted: '#767676',
  placeholder: '#E9E9E9',
  field: '#F6F6F6',
  price: '#FF0000',
  glass: 'rgba(255,255,255,0.96)',
} as const;

/**
 * Starts from the home colours, so a change there reaches the shop too, unless a key below
 * replaces it.
 */
export const commerceColors = {
  ...homeColors,
  divider: '#F6F6F6',
  border: velmoraColors.borderStrong,
  secondary: '#999999',
  success: '#2E7D32',
  danger: '#E60000',
  warning: '#C56A13',
  overlay: 'rgba(0,0,0,0.42)',
} as const;

export const homeFonts = velmoraFonts;
export const commerceFonts = velmoraFonts;
