/*
 * Draws the search bar of the home page with a marketplace icon, a text field and buttons for
 * photo and text search. Focus, the keyboard's search key and the search button all end in
 * `onSearch` with the trimmed text. The icon runs on its own timer in a separate component, so its
 * changes don't draw the field again.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Platform, StyleSheet, TextInput, type TextInputInstance, View } from 'react-native';
import { SEARCH_DOCK_HEIGHT } from '@/features/home/feed/feedRows';
import { useHomeMotion } from '@/features/home/hero/useHomeMotion';
import type { HomePlatform } from '@/features/products/marketplaces';
import { homeAssets } from '@/ui/assets/home';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import { Pressable } from '@/ui/Pressable';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

type Props = {
  platform: HomePlatform;
  platforms: HomePlatform[];
  onSearch(text: string): void;
  onPhotoSearch(): void;
};

/** Looks like a search field, but opens the search page. */
export function HomeSearchDock({ platform, platforms, onSearch, onPhotoSearch }: Props) {
  const [text, setText] = useState('');
  const input = useRef<TextInputInstance>(null);
  // Spaces at both ends are dropped, so " red cup " is sent as "red cup". An empty field still
  // calls `onSearch`, with an empty text.
  const search = () => onSearch(text.trim());

  const openSearch = () => {
    // otherwise it would still have the focus on the way back, and open the search again
    input.current?.blur();
    search();
  };

  // The icon's key joins the marketplace and the number of platforms, such as `JD of 5`. A change
  // of either mounts the icon again, with `index` back at 0 and full opacity.
  return (
    <View testID="home-search-dock" style={styles.dock}>
      <View style={styles.field}>
        <AlternatingIcon key={`${platform.id} of ${platforms.length}`} platform={platform} platforms={platforms} />
        <TextInput
          allowFontScaling={false}
          ref={input}
          value={text}
          onChangeText={setText}
          onFocus={openSearch}
          onSubmitEditing={search}
          aria-label="Search products or paste a link"
          placeholder="Search Products or Paste a URL"
          placeholderTextColor={homeColors.muted}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="search"
          style={styles.input}
        />
        <Pressable role="button" aria-label="Image search" onPress={onPhotoSearch} style={styles.button}>
          <RecoverableAssetImage source={homeAssets.camera} style={styles.icon} />
        </Pressable>
        <Pressable role="button" aria-label="Submit search" onPress={search} style={[styles.button, styles.submit]}>
          <RecoverableAssetImage source={homeAssets.search} style={styles.icon} />
        </Pressable>
      </View>
    </View>
  );
}

const TURN_INTERVAL = 2500;
/**
 * The native driver doesn't exist on the web, so the opacity is animated in JavaScript there.
 */
const FADE = { duration: 100, useNativeDriver: Platform.OS !== 'web' };

/** The icon of the chosen marketplace. When none is chosen, it shows all of them in turn. */
function AlternatingIcon({ platform, platforms }: Pick<Props, 'platform' | 'platforms'>) {
  const [index, setIndex] = useState(0);
  const [opacity] = useState(() => new Animated.Value(1));
  const { playing } = useHomeMotion(platform.id === 'VELMORA');
  const count = platforms.length;

  useEffect(() => {
    if (!playing) return undefined;
    // `finished` is false when an animation is stopped. Without that check, the `stopAnimation` of
    // the cleanup would still change the icon and start a new fade.
    const fade = (toValue: number, then?: () => void) =>
      Animated.timing(opacity, { toValue, ...FADE }).start(({ finished }) => finished && then?.());
    // Each turn fades out for 100 ms, changes the icon while it can't be seen and fades in for 100
    // ms. With three platforms the index runs 0, 1, 2, 0.
    const timer = setInterval(() => {
      fade(0, () => {
        setIndex((shown) => (shown + 1) % count);
        fade(1);
      });
    }, TURN_INTERVAL);
    // Stopping halfway through a fade would leave the icon pale, so the opacity is set back to 1.
    return () => {
      clearInterval(timer);
      opacity.stopAnimation();
      opacity.setValue(1);
    };
  }, [playing, count, opacity]);

  // An index without an entry, as in an empty list, falls back to the icon of `platform`.
  const shown = platform.id === 'VELMORA' ? (platforms[index] ?? platform) : platform;
  return (
    <Animated.View style={{ opacity }}>
      <RecoverableAssetImage source={shown.icon} contentFit="contain" style={styles.marketplace} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  dock: { height: SEARCH_DOCK_HEIGHT, padding: 8, backgroundColor: homeColors.surface },
  field: {
    height: 40,
    paddingLeft: 12,
    paddingRight: 2,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: homeColors.ink,
    borderRadius: 20,
    backgroundColor: homeColors.surface,
  },
  marketplace: { width: 24, height: 24 },
  input: {
    flex: 1,
    height: 38,
    minWidth: 0,
    paddingVertical: 0,
    paddingHorizontal: 8,
    ...homeFonts.regular,
    fontSize: 14,
    color: homeColors.ink,
  },
  button: { width: 40, height: 38, alignItems: 'center', justifyContent: 'center' },
  submit: { width: 44, height: 34, borderRadius: 17, backgroundColor: homeColors.accent },
  icon: { width: 20, height: 20 },
});
