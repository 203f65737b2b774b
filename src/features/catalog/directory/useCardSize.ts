import { useWindowDimensions } from 'react-native';
import { ARTWORK_SIZE } from '@/features/catalog/directory/CategoryArtwork';

export const MARGIN = 16;
export const GAP = 8;
/** The text of the menu doesn't get larger than this. */
export const MENU_FONT_SCALE = 1.3;

const LINE = 14;
/** Three columns need at least this width. */
const THREE_COLUMNS = 256;

export type CardSize = ReturnType<typeof useCardSize>;

/** The menu grows with the phone's font size, so that a word such as "Accessories" stays on one line. */
export function useMenuWidth(): number {
  const { fontScale } = useWindowDimensions();
  return 100 * Math.min(Math.max(1, fontScale), MENU_FONT_SCALE);
}

/** The size of the category cards. Their height grows with the phone's font size, so two lines of text always fit. */
export function useCardSize() {
  const { width, fontScale } = useWindowDimensions();
  const scale = Math.max(1, fontScale);
  const room = width - useMenuWidth() - 2 * MARGIN;
  const columns = room >= THREE_COLUMNS ? 3 : 2;
  return {
    columns,
    width: Math.max(0, (room - (columns - 1) * GAP) / columns),
    height: ARTWORK_SIZE + GAP + 2 * LINE * scale,
    headingHeight: LINE * scale + GAP,
  };
}
