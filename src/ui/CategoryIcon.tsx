import createIconSet from '@expo/vector-icons/createIconSet';
import type { ComponentProps } from 'react';

/** The character codes of the icons. Importing the whole icon set would load thousands of names. */
const GLYPHS = {
  'archive-outline': 0xf120e,
  'bag-personal-outline': 0xf0e13,
  'bowl-outline': 0xf02a9,
  candle: 0xf05e2,
  'ceiling-light-outline': 0xf17c7,
  cellphone: 0xf011c,
  'cellphone-cog': 0xf0951,
  'circle-double': 0xf0e95,
  'cup-outline': 0xf130f,
  'drama-masks': 0xf0d02,
  'format-columns': 0xf08df,
  'hand-back-right-outline': 0xf182d,
  hiking: 0xf0d7f,
  'home-automation': 0xf07d1,
  'integrated-circuit-chip': 0xf1913,
  'kite-outline': 0xf1986,
  'light-switch': 0xf097e,
  'music-note-outline': 0xf0f74,
  'puzzle-outline': 0xf0a66,
  resistor: 0xf0b44,
  screwdriver: 0xf0476,
  'shape-outline': 0xf0832,
  'shoe-print': 0xf0dfa,
  'shoe-sneaker': 0xf15c8,
  'silverware-spoon': 0xf04a5,
  sleep: 0xf04b2,
  stamper: 0xf0d39,
  'tea-outline': 0xf0d9f,
  tent: 0xf0508,
  'toolbox-outline': 0xf09ad,
  'tshirt-crew-outline': 0xf053f,
  'tshirt-v-outline': 0xf0540,
  'wrench-outline': 0xf0be0,
};

const Icons = createIconSet(
  GLYPHS,
  'material-community',
  require('@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/MaterialCommunityIcons.ttf'),
);

export type CategoryIconName = keyof typeof GLYPHS;

/** An icon for a category without a photograph. Screen readers skip it. */
export const CategoryIcon = (props: ComponentProps<typeof Icons>) => <Icons aria-hidden {...props} />;
