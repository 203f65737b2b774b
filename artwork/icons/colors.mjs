/**
 * Colours that several icon scripts share, written straight into SVG attributes.
 */
export const INK = '#222222';
export const ACCENT = '#FFCC00';
export const RATING = '#FFB400';
export const GOOD = '#12B76A';
export const BAD = '#F04438';
