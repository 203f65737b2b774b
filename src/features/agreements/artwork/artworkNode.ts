import type { DimensionValue, ViewStyle } from 'react-native';

type Size = DimensionValue | '100cqw' | '100cqh' | 'min-content';
type Place = DimensionValue | `calc(${string})`;

/** As the design has it: lengths in points at a width of 370. */
export type ArtworkStyle = Omit<ViewStyle, 'width' | 'height' | 'left' | 'top'> & {
  width?: Size;
  height?: Size;
  left?: Place;
  top?: Place;
};

/** A piece of designed artwork: views, pictures and texts, the later ones on top. */
export type ArtworkNode = {
  type: 'view' | 'image' | 'text';
  style: ArtworkStyle;
  children?: ArtworkNode[];
  /** The file of a picture. */
  asset?: string;
  text?: string;
};

const CENTRED = /^calc\(50%\+([\d.]+)px\)$/;

/** The design's own measures, as views understand them. */
export function nativeArtworkStyle(style: ArtworkStyle): ViewStyle {
  const native: Record<string, unknown> = { ...style };
  for (const side of ['width', 'height']) {
    if (native[side] === '100cqw' || native[side] === '100cqh') native[side] = '100%';
    if (native[side] === 'min-content') delete native[side];
  }
  for (const [side, margin] of [['left', 'marginLeft'], ['top', 'marginTop']] as const) {
    const shift = CENTRED.exec(String(native[side]))?.[1];
    if (shift === undefined) continue;
    native[side] = '50%';
    native[margin] = Number(shift);
  }
  return native;
}
