/*
 * Gives the warehouse screens their colors and fonts. The shared colors are spread first, so a
 * color listed after them replaces a shared one of the same name.
 */
import { velmoraFonts } from '@/ui/brand/tokens';
import { commerceColors } from '@/ui/commerce/tokens';

export const warehouseColors = {
  ...commerceColors,
  ink: '#222222',
  canvas: '#F6F6F6',
  muted: '#888888',
  urgent: '#A3721D',
  overdue: '#C52B25',
  description: '#555555',
  disabledInk: '#666666',
  disabledControlSurface: '#E9E9E9',
  disabledControlText: '#999999',
  destroyedSurface: '#F3F3F3',
  /** Behind white text on a picture. */
  glass: 'rgba(0,0,0,0.5)',
  sheetOverlay: 'rgba(0,0,0,0.4)',
} as const;

export const warehouseFonts = velmoraFonts;
