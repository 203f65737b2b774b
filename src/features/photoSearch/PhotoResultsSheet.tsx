/*
 * Turns the text that describes a photo into a sheet of products lying over that photo. The text
 * goes through `useSearchResults` without filters, and `VelmoraList` shows whichever state the
 * results are in: loading, failed, empty or filled. Own state is small: cards or list, and the
 * offset with which the sheet slides in. Leaving is up to the caller, since both the free area
 * above the sheet and its handle just call `onRetake`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Animated, Platform, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Product } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { HomeProductCard } from '@/features/products/ProductCard';
import { emptySearchFilters } from '@/features/search/searchFilters';
import type { SearchCatalog } from '@/features/search/searchPage';
import { SearchProductListItem } from '@/features/search/SearchProductListItem';
import { searchColors } from '@/features/search/tokens';
import { useSearchResults } from '@/features/search/useSearchResults';
import { Image } from '@/platform/image';
import { searchAssets, searchProductAssets } from '@/ui/assets/search';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  /**
   * Shown twice: large behind the sheet, and as a thumbnail in its toolbar.
   */
  uri: string;
  /** What is on the photo. The customer doesn't see it. */
  query: string;
  catalog: SearchCatalog;
  /**
   * Has to make the caller take this sheet away, as the sheet doesn't hide itself.
   */
  onRetake(): void;
  onOpen(product: Product): void;
  onAdd(product: Product): void;
};

/**
 * Serves as the list's padding, the space between cards and a part of the card width, so the three
 * stay in step when it changes.
 */
const GAP = 8;

/** The products that look like the one on the photo. */
export function PhotoResultsSheet({ uri, query, catalog, onRetake, onOpen, onAdd }: Props) {
  const text = useTexts(TEXTS);
  const { top } = useSafeAreaInsets();
  // Follows the window, so the layout adapts when the phone is turned. With a height of 800 the
  // photo is 584 high. If the top inset is 47, the sheet begins at 160, the larger of 119 and 160.
  // In a low window the first number wins, which keeps room above the sheet to touch.
  const { width, height } = useWindowDimensions();
  // Begins with cards. The value is also the list's key, so a switch builds a new list, while
  // `results` lives out here and is kept.
  const [isList, setList] = useState(false);
  const results = useSearchResults({ catalog, text: query, filters: NO_FILTERS });
  const translateY = useSlideIn();

  // The photo is positioned absolutely and comes first, so it lies behind the rest. The touch area
  // above the sheet is in the normal flow and pushes the sheet down. Two cards fill the width
  // exactly: at 390 each is (390 - 24) / 2 = 183 wide, and 183 + 183 plus one gap of 8 and two
  // paddings of 8 make 390 again.
  return (
    <View testID="photo-results-screen" style={styles.page}>
      <View style={[styles.photo, { height: height * 0.73 }]}>
        <Image source={{ uri }} contentFit="cover" style={StyleSheet.absoluteFill} />
        <LinearGradient colors={SHADE} style={styles.shade} />
      </View>
      <Pressable role="button" aria-label={text.retake} onPress={onRetake} style={{ height: Math.max(top + 72, height * 0.2) }} />
      <Animated.View style={[styles.sheet, { transform: [{ translateY }] }]}>
        <Pressable role="button" aria-label={text.close} onPress={onRetake} style={styles.handle}>
          <View style={styles.bar} />
        </Pressable>
        <View style={styles.toolbar}>
          <Image source={{ uri }} accessibilityLabel={text.thumbnail} contentFit="cover" style={styles.thumbnail} />
          <Pressable
            role="button"
            aria-label={isList ? text.toCards : text.toList}
            onPress={() => setList(!isList)}
            style={ui.iconButton}
          >
            <Image source={isList ? searchAssets.grid : searchAssets.list} style={styles.icon} />
          </Pressable>
        </View>
        <VelmoraList
          // another layout begins at the top
          key={String(isList)}
          testID="photo-product-results"
          of={results}
          keyOf={keyOf}
          columns={isList ? 1 : 2}
          look={{ background: searchColors.surface, padding: GAP, gap: isList ? 2 * GAP : GAP }}
          loadsAtEnd
          refreshes={false}
          renderItem={(product) =>
            isList ? (
              <SearchProductListItem
                product={product}
                title={product.title}
                onOpen={() => onOpen(product)}
                onAdd={() => onAdd(product)}
              />
            ) : (
              <HomeProductCard
                product={product}
                width={(width - 3 * GAP) / 2}
                currencyFirst
                icons={searchProductAssets}
                onOpen={onOpen}
                onAdd={onAdd}
              />
            )
          }
          loading={<ActivityIndicator accessibilityLabel={text.loading} color={searchColors.ink} style={styles.space} />}
          sentence={text.failed}
          failure={<Notice message={text.failed} onRetry={results.retry} />}
          empty={
            <Text accessibilityLiveRegion="polite" style={[ui.body, styles.space, styles.nothing]}>
              {text.nothing}
            </Text>
          }
        />
      </Animated.View>
    </View>
  );
}

/**
 * Returns the animated value itself, not a number, so the sheet moves without a render for each
 * frame.
 */
function useSlideIn(): Animated.Value {
  const isStill = useReducedMotion();
  const [offset] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // `setValue` returns nothing, so the effect ends here without a cleanup, and none is needed as
    // no animation was started.
    if (isStill) return offset.setValue(0);
    // The animation runs from the current value to 0. Without this step it would have no distance
    // to cover.
    offset.setValue(64);
    const slide = Animated.timing(offset, {
      toValue: 0,
      duration: 240,
      isInteraction: false,
      useNativeDriver: Platform.OS !== 'web',
    });
    slide.start();
    // Ends the slide when the sheet goes away early, or when the customer asks for less motion
    // halfway. In the second case the effect then runs again and puts the sheet in its place at
    // once.
    return () => slide.stop();
  }, [isStill, offset]);
  return offset;
}

/**
 * Made once, so that each render hands the search the same object.
 */
const NO_FILTERS = emptySearchFilters();

/**
 * The id identifies a row, so two products with the same id in one list would clash.
 */
const keyOf = ({ id }: Product) => id;

/**
 * Darkens the top 120 points of the photo and fades out below. `as const` makes it a tuple, which
 * shows the gradient's types that there are at least two colours.
 */
const SHADE = ['rgba(0,0,0,0.5)', 'rgba(0,0,0,0)'] as const;

/**
 * `failed` is used twice, as the list's `sentence` and inside the notice with the retry button.
 */
const TEXTS = texts({
  retake: ['Scan another product', '扫描另一件商品'],
  close: ['Close results', '关闭识别结果'],
  thumbnail: ['Recognized photo', '识别照片'],
  toList: ['Switch to list view', '切换为列表视图'],
  toCards: ['Switch to card view', '切换为卡片视图'],
  nothing: [
    'No matching products were found for this photo.\nTry a different angle or choose another photo.',
    '没有找到与这张照片匹配的商品。\n请换个角度或选择另一张照片。',
  ],
  loading: ['Loading products', '正在加载商品'],
  failed: ['Couldn’t load products. Please try again.', '商品加载失败，请重试。'],
});

/**
 * `overflow` on the sheet cuts the scrolling products off at the rounded corners. The sheet fills
 * the height that the touch area above it leaves, and the photo shows through at the corners.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: searchColors.dark },
  photo: { position: 'absolute', top: 0, left: 0, right: 0 },
  shade: { height: 120 },
  sheet: {
    flex: 1,
    overflow: 'hidden',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: searchColors.surface,
  },
  handle: { height: 28, alignItems: 'center', justifyContent: 'center' },
  bar: { width: 40, height: 4, borderRadius: 2, backgroundColor: searchColors.border },
  toolbar: { paddingLeft: 16, paddingRight: 6, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  thumbnail: { width: 44, height: 44, borderRadius: 8 },
  icon: { width: 24, height: 24 },
  space: { margin: 48 },
  nothing: { marginHorizontal: 24, textAlign: 'center' },
});
