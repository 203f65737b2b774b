/*
 * Holds the colours, fonts and shadow that the assistant's components share, partly taken from the
 * brand tokens so that they change together.
 */
import { velmoraColors, velmoraFonts } from '@/ui/brand/tokens';

export const aiColors = {
  ink: '#121212',
  muted: '#757575',
  placeholder: '#999999',
  surface: velmoraColors.surface,
  soft: '#F5F5F5',
  canvas: '#F6F6F6',
  border: '#E3E3E3',
  accent: velmoraColors.accent,
  danger: '#E52626',
} as const;

export const aiFonts = velmoraFonts;

/**
 * Android draws its shadow from elevation and ignores the offset, opacity and radius.
 */
export const aiShadow = {
  shadowColor: '#0F141F',
  shadowOpacity: 0.14,
  shadowRadius: 12,
  shadowOffset: { width: 0, height: 6 },
  elevation: 8,
} as const;
