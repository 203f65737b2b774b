/*
 * Shows the home scenes as a paged carousel that advances by itself and goes round. A change comes
 * either from `show`, after a dot press or the end of the playback time, or from `settle`, when a
 * scroll comes to rest. Both set `slide`, and its `cycle` ties the playback time to the mascot
 * that belongs to it. The time runs only when that mascot has reported ready, the hero is playing
 * and nobody touches it. Pages are numbered one higher than scenes, because page 0 is a copy of
 * the last scene.
 */
import { useDeferredValue, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, ScrollView, type ScrollViewInstance, StyleSheet, useWindowDimensions, View } from 'react-native';
import { HomeHeroMascot } from '@/features/home/hero/HomeHeroMascot';
import { HERO_HEIGHT, HomeHeroSlide } from '@/features/home/hero/HomeHeroSlide';
import { useHeroPlayback } from '@/features/home/hero/useHeroPlayback';
import { useHomeMotion } from '@/features/home/hero/useHomeMotion';
import { useScrollEnd } from '@/features/home/hero/useScrollEnd';
import { homeScenes } from '@/features/home/homeTables';
import { Choice } from '@/ui/Choice';
import { homeColors } from '@/ui/commerce/tokens';

/**
 * Part of each page's width, so that the gap lies between two slides when paging stops.
 */
export const HOME_HERO_GAP = 16;

const COUNT = homeScenes.length;
/** The slides, with a copy of the last one at the start and of the first one at the end, so that they can go round. */
const PAGES = [homeScenes.at(-1)!, ...homeScenes, homeScenes[0]!];
/**
 * With four scenes, pages 1 to 4 give 0 to 3, the copy on page 0 gives 3 and the copy on page 5
 * gives 0. Adding `COUNT` keeps page 0 from giving -1.
 */
const sceneOf = (page: number) => (page - 1 + COUNT) % COUNT;

type Props = {
  /** Whether it is in the visible part of the page, and nothing covers it. */
  visible?: boolean;
  onLayout?(event: LayoutChangeEvent): void;
};

export function HomeHero({ visible = true, onLayout }: Props) {
  const scroller = useRef<ScrollViewInstance>(null);
  // An estimate until the layout is measured.
  const [width, setWidth] = useState(useWindowDimensions().width - 16);
  // `cycle` increases with every change of the slide, so that the mascot's animation starts again.
  const [slide, setSlide] = useState({ index: 0, cycle: 0 });
  const { index, cycle } = slide;
  // A press changes the dots at once, and the slides right after it.
  const shown = useDeferredValue(slide);
  // The cycle whose mascot is ready. It stops matching as soon as the slide changes, so each slide
  // waits for its own mascot.
  const [readyCycle, setReadyCycle] = useState<number>();
  // True while the carousel moves from the last slide to the copy of the first one.
  const [onCopy, setOnCopy] = useState(false);
  // While the slides move, the dots show the one that fills most of the space.
  const [passing, setPassing] = useState<number>();
  const activeDot = passing ?? index;
  const pageWidth = width + HOME_HERO_GAP;

  const scrollTo = (page: number, animated: boolean) => scroller.current?.scrollTo({ x: page * pageWidth, animated });
  // The nearest page, kept within the copies at both ends. At a page width of 402, offset 1000 is
  // 2.49 pages and gives page 2.
  const pageAt = (offset: number) => Math.min(COUNT + 1, Math.max(0, Math.round(offset / pageWidth)));
  const settle = (offset: number) => {
    const page = pageAt(offset);
    const scene = sceneOf(page);
    // Coming to rest on the same slide keeps the object, so the mascot isn't started again.
    setSlide((slide) => (slide.index === scene ? slide : { index: scene, cycle: slide.cycle + 1 }));
    // Only a copy fails this test. The jump to the real page isn't animated and shows the same
    // scene, so it goes unnoticed.
    if (page !== scene + 1) scrollTo(scene + 1, false);
    setOnCopy(false);
    setPassing(undefined);
  };
  const { touched, handlers } = useScrollEnd(settle, (offset) => setPassing(sceneOf(pageAt(offset))));

  const motion = useHomeMotion(visible);
  // The other slides are drawn after the first one is visible. Until then, there is nothing to move on to.
  const hasNeighbours = useDeferredValue(true, false);
  const playing = motion.playing && !touched && hasNeighbours;
  // `target` may be `COUNT`, one past the last scene. It then scrolls on to the copy, and `settle`
  // moves to the real first page. With reduced motion it goes straight to page 1.
  const show = (target: number) => {
    const scene = target % COUNT;
    const isWrapping = target === COUNT && !motion.reducedMotion;
    setSlide({ index: scene, cycle: cycle + 1 });
    setOnCopy(isWrapping);
    // Holds the wide dot where it is until the scroll reports its position. Without an animation
    // there is nothing to wait for.
    setPassing(motion.reducedMotion ? undefined : activeDot);
    scrollTo(isWrapping ? COUNT + 1 : scene + 1, !motion.reducedMotion);
  };
  const readElapsed = useHeroPlayback(playing, readyCycle === cycle, cycle, () => show(index + 1));

  // A new width moves every page, so the offset has to be set again for the same slide. The effect
  // event reads the current `index` without making each slide change cause a jump.
  const stayOnPage = useEffectEvent(() => scrollTo(index + 1, false));
  useLayoutEffect(() => stayOnPage(), [width]);

  const measure = (event: LayoutChangeEvent) => {
    setWidth(event.nativeEvent.layout.width);
    onLayout?.(event);
  };

  // Only the current page has a mascot, and during the move to the copy that page has one too, so
  // that it doesn't arrive empty. Just the one on the current page may report ready. The key is
  // the cycle, so a new cycle mounts a new mascot.
  const mascotOn = (page: number) => {
    const isCurrent = page === shown.index + 1;
    if (!isCurrent && !(onCopy && page === COUNT + 1)) return undefined;
    const { motion: source, poster } = PAGES[page]!;
    return (
      <HomeHeroMascot
        key={shown.cycle}
        source={source}
        poster={poster}
        playing={playing}
        reducedMotion={motion.reducedMotion}
        readElapsed={readElapsed}
        onReady={() => isCurrent && setReadyCycle(shown.cycle)}
      />
    );
  };

  // The scroll view is one page wide, gap included, because paging stops at multiples of its own
  // width. It starts at page 1, the first real slide.
  return (
    <View testID="home-hero" onLayout={measure} style={styles.hero}>
      <ScrollView
        {...handlers}
        ref={scroller}
        testID="home-hero-carousel"
        horizontal
        pagingEnabled
        bounces={false}
        overScrollMode="never"
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        contentOffset={{ x: pageWidth, y: 0 }}
        style={[styles.scroller, { width: pageWidth }]}
      >
        {PAGES.map((scene, page) => (
          <View key={page} testID={`home-hero-slide-${page}`} aria-hidden={page !== shown.index + 1} style={{ width: pageWidth }}>
            {(hasNeighbours || page === shown.index + 1) && <HomeHeroSlide scene={scene} width={width} mascot={mascotOn(page)} />}
          </View>
        ))}
      </ScrollView>
      <View role="tablist" style={styles.tabs}>
        {homeScenes.map(({ label }, scene) => (
          <Choice
            key={label}
            role="tab"
            label={`Banner: ${label}`}
            chosen={scene === index}
            hitSlop={TAB_SLOP}
            onPress={() => show(scene)}
            style={[styles.tab, scene === activeDot && styles.wideTab]}
          >
            <View style={[styles.dot, scene === activeDot && styles.wideDot, !homeScenes[activeDot]?.dark && styles.inkDot]} />
          </Choice>
        ))}
      </View>
    </View>
  );
}

/**
 * Makes the 24 high tabs 40 high for a finger.
 */
const TAB_SLOP = { top: 8, bottom: 8 };

/**
 * Each tab is wider than its dot, 24 for 6 and 32 for 24, which keeps the dots apart without a
 * gap.
 */
const styles = StyleSheet.create({
  hero: { height: HERO_HEIGHT },
  scroller: { height: HERO_HEIGHT, flexGrow: 0 },
  tabs: { position: 'absolute', top: 228, alignSelf: 'center', flexDirection: 'row' },
  tab: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  wideTab: { width: 32 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: homeColors.surface },
  wideDot: { width: 24 },
  inkDot: { backgroundColor: homeColors.ink },
});
