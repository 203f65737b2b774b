import { StyleSheet, type TextStyle, useWindowDimensions } from 'react-native';

/** How much text and its box grow with the phone's text size, where the box needs a fixed height. */
export const useTextGrowth = (most = 1.5) => Math.min(Math.max(1, useWindowDimensions().fontScale), most);

/**
 * Styles for boxes with a fixed height and the text in them: both grow by the same factor. The text itself needs
 * `allowFontScaling={false}`, because it would grow twice. `maxFontSizeMultiplier` isn't enough here, because Android
 * applies it to the letters and not to the height of their lines.
 */
export function growingStyles<Styles extends Record<string, TextStyle>>(base: Styles): (growth: number) => Styles {
  let last = { growth: 1, styles: StyleSheet.create(base) };
  return (growth) => {
    if (last.growth !== growth) {
      const grown = Object.entries(base).map(([name, style]) => [name, grow(style, growth)]);
      last = { growth, styles: StyleSheet.create(Object.fromEntries(grown)) };
    }
    return last.styles;
  };
}

const GROWING = new Set(['height', 'fontSize', 'lineHeight']);

const grow = (style: TextStyle, growth: number): TextStyle =>
  Object.fromEntries(
    Object.entries(style).map(([name, value]) => [name, GROWING.has(name) && typeof value === 'number' ? value * growth : value]),
  );
