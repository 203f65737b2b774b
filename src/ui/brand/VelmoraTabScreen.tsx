/*
 * Lays out a page as a fixed header, a scrolling body and an optional floating footer. The
 * header's title follows from the current path, not from a prop. `VelmoraTabScreen` measures the
 * footer and hands the room it needs to `Body`, which adds the room for the bottom bar and pads
 * the end of the content, so that the last items can scroll clear of both. `Body` chooses between
 * a `FlatList` and a `ScrollView`.
 */
import { usePathname } from 'expo-router';
import { type ReactElement, type ReactNode, useState } from 'react';
import {
  FlatList,
  type FlatListProps,
  type NativeScrollEvent,
  type RefreshControlProps,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { VelmoraAppShellHeader } from '@/ui/brand/VelmoraAppShellHeader';
import { VelmoraFrameHeader } from '@/ui/brand/VelmoraFrameHeader';
import { velmoraColors, velmoraSpacing } from '@/ui/brand/tokens';
import { useBottomBarSpace, useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';

/**
 * These settings reach the `FlatList` only; a page without a list ignores them.
 */
type ListProps<T> = Pick<
  FlatListProps<T>,
  | 'keyExtractor'
  | 'numColumns'
  | 'columnWrapperStyle'
  | 'initialNumToRender'
  | 'maxToRenderPerBatch'
  | 'updateCellsBatchingPeriod'
  | 'windowSize'
  | 'removeClippedSubviews'
>;

type Props<T> = ListProps<T> & {
  children?: ReactNode;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** With `data` and `renderItem`, the page shows a list below its children. */
  data?: T[];
  /**
   * Both this and `data` are needed for a list. An empty array still counts as data, so the list
   * stays mounted while it has no rows.
   */
  renderItem?: FlatListProps<T>['renderItem'];
  listFooter?: ReactElement;
  /** Floats above the page. */
  footer?: ReactNode;
  home?: boolean;
  /**
   * Can be called repeatedly near the end of a page without a list, so it must tolerate a call
   * while it is still loading.
   */
  onEndReached?: () => void;
  onEndReachedThreshold?: number;
  refreshControl?: ReactElement<RefreshControlProps>;
  testID?: string;
};

/** A page that looks like a tab: a white header with its title, and scrolling content. */
export function VelmoraTabScreen<T>({ footer, ...body }: Props<T>) {
  const { top } = useSafeAreaInsets();
  const bottom = 8 + useFixedFooterSpace();
  // Unknown until the first layout, so at first just the gap of 8 is reserved. A footer of 60 then
  // gives a room of 68.
  const [footerHeight, setFooterHeight] = useState(0);
  // The margin is on the whole page, so the footer, which is placed from the page's bottom, rises
  // with the keyboard too.
  const aboveKeyboard = { marginBottom: useKeyboardSpace() };
  return (
    <View style={[styles.page, aboveKeyboard]}>
      <VelmoraFrameHeader title={titleOf(usePathname())} topInset={top} />
      <Body {...body} footerRoom={footer ? footerHeight + 8 : 0} />
      {footer && (
        <View onLayout={({ nativeEvent }) => setFooterHeight(nativeEvent.layout.height)} style={[styles.footer, { bottom }]}>
          {footer}
        </View>
      )}
    </View>
  );
}

function Body<T>({
  children,
  contentContainerStyle,
  data,
  renderItem,
  listFooter,
  home = false,
  onEndReached,
  onEndReachedThreshold = 0.5,
  refreshControl,
  testID,
  footerRoom,
  ...list
}: Omit<Props<T>, 'footer'> & { footerRoom: number }) {
  // When this is 0, the default padding or the caller's stays. Otherwise it replaces that padding
  // and is not added to it.
  const endRoom = useBottomBarSpace() + footerRoom;
  const shared = {
    contentContainerStyle: [styles.content, contentContainerStyle, endRoom > 0 && { paddingBottom: endRoom }],
    keyboardShouldPersistTaps: 'handled',
    refreshControl,
    showsVerticalScrollIndicator: false,
    style: styles.page,
    testID,
  } as const;
  // In a list this is a single header element, which the container's `gap` can't space inside;
  // that is why `styles.opening` repeats the gap.
  const opening = (
    <>
      {home && <VelmoraAppShellHeader />}
      {children}
    </>
  );

  if (data && renderItem) {
    return (
      <FlatList
        {...list}
        {...shared}
        data={data}
        renderItem={renderItem}
        ListHeaderComponent={opening}
        ListHeaderComponentStyle={styles.opening}
        ListFooterComponent={listFooter}
        onEndReached={onEndReached && (() => onEndReached())}
        onEndReachedThreshold={onEndReachedThreshold}
      />
    );
  }
  // A `ScrollView` has no `onEndReached`, so its scroll events are checked instead, at most one in
  // 200 ms.
  const follow = onEndReached && {
    scrollEventThrottle: 200,
    onScroll: ({ nativeEvent }: { nativeEvent: NativeScrollEvent }) => {
      if (isNearEnd(nativeEvent, onEndReachedThreshold)) onEndReached();
    },
  };
  return (
    <ScrollView {...shared} {...follow}>
      {opening}
      {listFooter}
    </ScrollView>
  );
}

/** `threshold` is a number of visible heights. Always false for a page that doesn't scroll. */
function isNearEnd(
  {
    contentSize,
    contentOffset,
    layoutMeasurement,
  }: Pick<NativeScrollEvent, 'contentSize' | 'contentOffset' | 'layoutMeasurement'>,
  threshold: number,
): boolean {
  // With content of 2000, a visible height of 800 and an offset of 900, 300 remain. A threshold of
  // 0.5 allows 400, so the end is near; at an offset of 700, 500 remain and it is not.
  const remaining = contentSize.height - layoutMeasurement.height - contentOffset.y;
  return contentSize.height > layoutMeasurement.height && remaining <= layoutMeasurement.height * Math.max(0, threshold);
}

// Not the same as the tabs of the bottom bar: "/checkout" belongs to "Cart" there, but has the title "Home" here.
const TITLES = [
  ['/cart', 'Cart'],
  ['/warehouse', 'Warehouse'],
  ['/account', 'Me'],
] as const;

/**
 * Compares the start of the path, so "/account/orders" gives "Me". A path that matches no entry
 * gives "Home".
 */
const titleOf = (path: string) => TITLES.find(([prefix]) => path.startsWith(prefix))?.[1] ?? 'Home';

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: velmoraColors.canvas },
  content: {
    gap: velmoraSpacing[2],
    paddingTop: velmoraSpacing[2],
    paddingBottom: velmoraSpacing[4],
    paddingHorizontal: velmoraSpacing[4],
  },
  opening: { gap: velmoraSpacing[2] },
  footer: { position: 'absolute', left: 16, right: 16, zIndex: 8 },
});
