/*
 * Draws the bottom bar from its props and reports presses to the parent, which answers with a new
 * active tab. That one value selects the filled icon and also decides the size of the round
 * button, which is small on cart and warehouse. The button moves between its two sizes by a single
 * animated value that outlives the renders.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { FLOATING_ORB_SOURCE, STILL_ORB_SOURCE, tabAssets } from '@/ui/assets/navigation';
import { BAR_HEIGHT } from '@/ui/hooks/useBottomBarSpace';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { NAVIGATION_ITEMS, type NavigationTab } from '@/ui/navigation/paths';
import { Pressable } from '@/ui/Pressable';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';
import type { Path } from '@/ui/navigation/openPage';

/**
 * In milliseconds. A change that is interrupted takes the full time again from where it stopped.
 */
export const ORB_TRANSITION_DURATION = 900;

type Props = {
  active: NavigationTab;
  /**
   * Added to the bar's height, so the background reaches the screen's edge while the tabs keep
   * their place at the top.
   */
  bottomInset: number;
  cartCount?: number;
  warehouseCount?: number;
  onNavigate: (path: Path) => void;
  onOpenAi: () => void;
};

/** The four tabs with the assistant's round button in the middle. It has no data of its own. */
export function VelmoraNavigationBar({ active, bottomInset, cartCount = 0, warehouseCount = 0, onNavigate, onOpenAi }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // Home and profile have a fixed 0, so that the loop can treat all tabs alike.
  const counts = { home: 0, cart: cartCount, warehouse: warehouseCount, profile: 0 };
  return (
    <View testID="velmora-navigation" style={[styles.bar, { height: BAR_HEIGHT + bottomInset }]}>
      <View style={styles.background} />
      <View role="tablist" style={styles.tabs}>
        {NAVIGATION_ITEMS.map(({ id, href, label }) => (
          <View key={id} style={[styles.cell, id === 'warehouse' && styles.afterOrb]}>
            <Pressable
              role="tab"
              aria-label={label[language]}
              aria-valuetext={counts[id] > 0 ? String(counts[id]) : undefined}
              aria-selected={active === id}
              onPress={() => onNavigate(href)}
              style={({ pressed }) => [styles.tab, pressed && styles.pressed]}
            >
              <TabPicture tab={id} selected={active === id} />
              <Badge count={counts[id]} />
            </Pressable>
          </View>
        ))}
      </View>
      <Pressable role="button" aria-label={text.assistant} testID="ai-orb-entry" onPress={onOpenAi} style={styles.orbEntry}>
        <Orb small={active === 'cart' || active === 'warehouse'} />
      </Pressable>
    </View>
  );
}

/**
 * The outline is drawn in both states and lies over the filled picture, so selecting a tab adds a
 * layer and moves nothing. It is hidden from screen readers because the tab has its own label.
 */
function TabPicture({ tab, selected }: { tab: NavigationTab; selected: boolean }) {
  const { filled, outline } = tabAssets[tab];
  return (
    <View aria-hidden style={styles.icon}>
      {selected && <RecoverableAssetImage source={filled} contentFit="contain" style={[styles.layer, FILLED_SIZE[tab]]} />}
      <RecoverableAssetImage source={outline} contentFit="contain" style={[styles.layer, styles.outline]} />
    </View>
  );
}

/**
 * One digit gets the narrow badge, 10 to 99 the wider one, and from 100 on dots replace the
 * number. Screen readers still get the exact count from the tab.
 */
function Badge({ count }: { count: number }) {
  if (count <= 0) return null;
  return (
    <View style={[styles.badge, count < 10 && styles.narrowBadge]}>
      <Text allowFontScaling={false} style={styles.badgeText}>
        {count > 99 ? '……' : count}
      </Text>
    </View>
  );
}

function Orb({ small }: { small: boolean }) {
  const reduced = useReducedMotion();
  // Starts at the end that fits the first tab, so nothing moves when the bar appears. State keeps
  // the same value object for later renders; a new one each time would lose the position.
  const [progress] = useState(() => new Animated.Value(small ? 1 : 0));
  const wasSmall = useRef(small);
  useEffect(() => {
    // The effect also runs after the first render, when there is no change to animate.
    if (wasSmall.current === small) return undefined;
    wasSmall.current = small;
    const animation = Animated.timing(progress, {
      toValue: small ? 1 : 0,
      duration: ORB_TRANSITION_DURATION,
      easing: Easing.bezier(0.42, 0, 0.58, 1),
      useNativeDriver: Platform.OS !== 'web',
    });
    animation.start();
    // If the tab changes again midway, the old animation must stop before the next one drives the
    // same value. This also ends it when the bar disappears.
    return () => animation.stop();
  }, [small, progress]);

  // Halfway, at 0.5, the button is 7 lower and has scale 0.8. The shift stands before the scale,
  // so that the full 14 counts and isn't reduced to 8.4.
  const transform = [
    { translateY: progress.interpolate({ inputRange: [0, 1], outputRange: [0, 14] }) },
    { scale: progress.interpolate({ inputRange: [0, 1], outputRange: [1, 0.6] }) },
  ];
  return (
    <Animated.View testID="ai-orb-motion" style={[styles.orb, { transform }]}>
      <RecoverableAssetImage
        testID="ai-orb-media"
        source={reduced ? STILL_ORB_SOURCE : FLOATING_ORB_SOURCE}
        contentFit="contain"
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  );
}

/**
 * Each one is centred under the outline of 24 × 24, so the 20 × 18 of the warehouse leaves 2 at
 * each side and 3 above and below.
 */
const FILLED_SIZE = {
  home: { width: 24, height: 24 },
  cart: { width: 24, height: 24 },
  warehouse: { width: 20, height: 18 },
  profile: { width: 20, height: 20 },
} as const;

const ORB_SIZE = 65.625;
/**
 * Wider than the picture, so presses slightly beside it count too. The picture is centred by (88 −
 * 65.625) / 2 = 11.1875 from the left.
 */
const ORB_ENTRY_WIDTH = 88;

const TEXTS = texts({
  assistant: ['Open AI assistant', '打开 AI 助手'],
});

/**
 * Four cells of 20% and the margin of 20% before the warehouse fill the row, and the round button
 * lies over that gap. Background and tabs both start 18 below the top, which lets the button rise
 * above them. The orb itself takes no touches, so they reach the pressable around it.
 */
const styles = StyleSheet.create({
  // touches beside the round button reach the page behind it
  bar: { pointerEvents: 'box-none' },
  background: {
    position: 'absolute',
    top: 18,
    right: 0,
    bottom: 0,
    left: 0,
    backgroundColor: 'rgba(255,255,255,0.95)',
    pointerEvents: 'none',
  },
  tabs: { flex: 1, marginTop: 18, flexDirection: 'row' },
  cell: { width: '20%', alignItems: 'center' },
  afterOrb: { marginLeft: '20%' },
  tab: { width: 50, height: 50, alignItems: 'center', justifyContent: 'center', borderRadius: 5 },
  pressed: { opacity: 0.65 },
  icon: { width: 25, height: 25, alignItems: 'center', justifyContent: 'center' },
  layer: { position: 'absolute' },
  outline: { width: 24, height: 24 },
  badge: {
    position: 'absolute',
    top: 4,
    right: 2,
    minWidth: 24,
    height: 16,
    paddingHorizontal: 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#FFFFFF',
    borderRadius: 8,
    backgroundColor: '#FF3300',
  },
  narrowBadge: { minWidth: 16 },
  badgeText: { fontSize: 10, lineHeight: 12, fontWeight: '600', color: '#FFFFFF', includeFontPadding: false },
  orbEntry: {
    position: 'absolute',
    top: 0,
    left: '50%',
    width: ORB_ENTRY_WIDTH,
    height: BAR_HEIGHT,
    marginLeft: -ORB_ENTRY_WIDTH / 2,
  },
  orb: {
    position: 'absolute',
    top: -3.222,
    left: (ORB_ENTRY_WIDTH - ORB_SIZE) / 2,
    width: ORB_SIZE,
    height: ORB_SIZE,
    pointerEvents: 'none',
  },
});
