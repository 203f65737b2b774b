import { velmoraColors, velmoraFonts } from '@/ui/brand/tokens';

/** The brand's colours, with the greys and error colours of the sign-in pages. */
export const authColors = {
  ...velmoraColors,
  ink: '#222222',
  secondary: '#71717A',
  muted: '#999999',
  border: '#E5E5E5',
  danger: '#FF0000',
  dangerSoft: '#FFCCCC',
  tab: '#F3F4F6',
  disabled: '#E8E8E8',
  disabledText: '#B8B8B8',
  scrim: 'rgba(34,34,34,0.4)',
} as const;

export const authFonts = velmoraFonts;
