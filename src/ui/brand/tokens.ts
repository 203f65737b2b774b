export const velmoraColors = {
  accent: '#FFCC00',
  accentPressed: '#E6B800',
  accentSoft: '#FFF4CC',
  canvas: '#FBFAF7',
  surface: '#FFFFFF',
  surfaceMuted: '#F8F8F8',
  surfacePressed: '#F0F0F0',
  ink: '#1A1A1A',
  secondary: '#666666',
  muted: '#999999',
  border: '#F0F0F0',
  borderStrong: '#E5E5E5',
  price: '#CF2E2E',
  success: '#10B981',
  successSoft: '#ECFDF5',
  warning: '#F59E0B',
  warningSoft: '#FFFBEB',
  danger: '#EF4444',
  dangerSoft: '#FEF2F2',
  info: '#0693E3',
  infoSoft: '#EFF6FF',
  overlay: 'rgba(15, 23, 42, 0.48)',
  transparent: 'transparent',
} as const;

export const velmoraSpacing = { 1: 4, 2: 8, 3: 12, 4: 16, 5: 20, 6: 24, 8: 32 } as const;

export const velmoraRadius = { sm: 4, md: 6, lg: 8, xl: 12, card: 14, hero: 16, full: 999 } as const;

export const velmoraShadow = { elevation: 2 } as const;

export const velmoraTypography = {
  body: { fontSize: 14, lineHeight: 20, fontWeight: '400' },
  label: { fontSize: 12, lineHeight: 16, fontWeight: '600' },
  title: { fontSize: 18, lineHeight: 23, fontWeight: '800' },
  heading: { fontSize: 22, lineHeight: 25, fontWeight: '800' },
} as const;

/**
 * Each font has its weight here, because the fonts contain no Chinese characters. The phone draws those in its own
 * font, and needs the weight for that.
 */
export const velmoraFonts = {
  regular: { fontFamily: 'NotoSans_400Regular', fontWeight: '400' },
  // Phones have Chinese only in regular and bold, and 500 would
  // be drawn as regular. Our own font looks the same at 600.
  medium: { fontFamily: 'NotoSans_500Medium', fontWeight: '600' },
  semibold: { fontFamily: 'NotoSans_600SemiBold', fontWeight: '600' },
  bold: { fontFamily: 'NotoSans_700Bold', fontWeight: '700' },
  extrabold: { fontFamily: 'NotoSans_800ExtraBold', fontWeight: '800' },
  logo: { fontFamily: 'Teko_700Bold', fontWeight: '700' },
} as const;

/** For a `FittedText` that is a title on one line. If the phone enlarged it more, it would only shrink again. */
export const oneLineTitle = { numberOfLines: 1, maxFontSizeMultiplier: 1.3 } as const;

// A second set of colours, grouped by use. Some differ from the first set on purpose.

export const colors = {
  action: { primary: '#FFCC00', primaryText: '#1A1A1A' },
  surface: { canvas: '#FBFAF7', panel: '#FFFFFF', elevated: '#F0F0F0' },
  text: { primary: '#1A1A1A', secondary: '#666666' },
  status: { success: '#22C55E', warning: '#F59E0B', danger: '#EF4444', info: '#3B82F6' },
} as const;

export const spacing = { 1: '0.25rem', 2: '0.5rem', 3: '0.75rem', 4: '1rem', 6: '1.5rem', 8: '2rem' } as const;
export const nativeSpacing = { 1: 4, 2: 8, 3: 12, 4: 16, 6: 24, 8: 32 } as const;

export const radius = { sm: '0.25rem', md: '0.5rem', lg: '0.75rem' } as const;
export const nativeRadius = { sm: 8, md: 12, lg: 16 } as const;

export const typography = {
  body: { fontSize: 16, lineHeight: 24, fontWeight: '400' },
  title: { fontSize: 24, lineHeight: 32, fontWeight: '700' },
} as const;
