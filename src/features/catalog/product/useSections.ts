import { useRef, useState } from 'react';
import { type LayoutChangeEvent, type ScrollViewInstance, type ScrollViewProps, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type Anchors, isPastPicture, placeOf, type Section, sectionAt } from '@/features/catalog/product/sections';
import { usePictureLimit } from '@/ui/hooks/usePictureLimit';

/** Finds out which section is visible, and scrolls to a section. */
export function useSections() {
  const { top } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const pictureHeight = Math.min(width, usePictureLimit().maxHeight);
  const page = useRef<ScrollViewInstance>(null);
  const anchors = useRef<Anchors>({ overview: 0, details: 0, reviews: 0, store: 0 });
  const [active, setActive] = useState<Section>('overview');
  const [isSolid, setSolid] = useState(false);

  const onScroll: ScrollViewProps['onScroll'] = ({ nativeEvent }) => {
    // a browser says that a page under another one is at the top, but not that it has returned to its place
    if (nativeEvent.layoutMeasurement.height === 0) return;
    const { y } = nativeEvent.contentOffset;
    setSolid(isPastPicture(y, pictureHeight, top));
    setActive(sectionAt(y, anchors.current, top));
  };
  return {
    active,
    isSolid,
    scroller: { ref: page, onScroll, scrollEventThrottle: 32 },
    /** For the `onLayout` of a section. */
    measure: (section: Section) => (event: LayoutChangeEvent) => {
      anchors.current[section] = event.nativeEvent.layout.y;
    },
    goTo: (section: Section) => page.current?.scrollTo({ y: placeOf(section, anchors.current, top), animated: true }),
  };
}
