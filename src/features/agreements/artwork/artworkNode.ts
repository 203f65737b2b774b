import type { DimensionValue, ViewStyle } from 'react-native';

type Size = DimensionValue | '100cqw' | '100cqh' | 'min-content';
type Place = DimensionValue | `calc(${string})`;

/** Styles as in the design, with lengths in points at a width of 370. */
export type ArtworkStyle = Omit<ViewStyle, 'width' | 'height' | 'left' | 'top'> & {
  width?: Size;
  height?: Size;
  left?: Place;
  top?: Place;
};

/** A part of an illustration: a view, a picture or a text. Later ones are drawn above earlier ones. */
export type ArtworkNode = {
  type: 'view' | 'image' | 'text';
  style: ArtworkStyle;
  children?: ArtworkNode[];
  /** The file name of the picture. */
  asset?: string;
  text?: string;
};

const CENTRED = /^calc\(50%\+([\d.]+)px\)$/;

/** Converts styles of the design for React Native. */
export function nativeArtworkStyle(style: ArtworkStyle): ViewStyle {
  const native: Record<string, unknown> = { ...style };
  for (const side of ['width', 'height']) {
    if (native[side] === '100cqw' || native[side] === '100cqh') native[side] = '100%';
    if (native[side] === 'min-content') delete native[side];
  }
  for (const [side, margin] of [
    ['left', 'marginLeft'],
    ['top', 'marginTop'],
  ] as const) {
    const shift = CENTRED.exec(String(native[side]))?.[1];
    if (shift === undefined) continue;
    native[side] = '50%';
    native[margin] = Number(shift);
  }
  return native;
}
