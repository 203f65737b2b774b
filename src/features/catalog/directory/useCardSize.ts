import { useWindowDimensions } from 'react-native';
import { ARTWORK_SIZE } from '@/features/catalog/directory/CategoryArtwork';

export const MENU_WIDTH = 100;
export const MARGIN = 16;
export const GAP = 8;

const LINE = 14;
/** Three columns need at least this width. */
const THREE_COLUMNS = 256;

export type CardSize = ReturnType<typeof useCardSize>;

/** The size of the category cards. Their height grows with the phone's font size, so two lines of text always fit. */
export function useCardSize() {
  const { width, fontScale } = useWindowDimensions();
  const scale = Math.max(1, fontScale);
  const room = width - MENU_WIDTH - 2 * MARGIN;
  const columns = room >= THREE_COLUMNS ? 3 : 2;
  return {
    columns,
    width: Math.max(0, (room - (columns - 1) * GAP) / columns),
    height: ARTWORK_SIZE + GAP + 2 * LINE * scale,
    headingHeight: LINE * scale + GAP,
  };
}
