import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { type ReactElement, type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import { VelmoraButton } from '@/ui/brand/controls';
import { velmoraColors, velmoraSpacing } from '@/ui/brand/tokens';
import { VelmoraDock } from '@/ui/brand/VelmoraDock';
import { VelmoraRefresh } from '@/ui/brand/VelmoraRefresh';
import { useBottomBarSpace, useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { noticeScroll } from '@/ui/hooks/useFastScroll';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import type { Loadable } from '@/ui/hooks/useLoad';
import type { PagedList } from '@/ui/hooks/usePagedList';
import { useRestoredScroll } from '@/ui/hooks/useRestoredScroll';
import { useTexts } from '@/ui/hooks/useTexts';
import { ListCell } from '@/ui/ListCell';
import { Loaded, type LoadedBlocks } from '@/ui/Loaded';

type Props<T> = LoadedBlocks & {
  /** The result of `usePagedList`, or of `useLoad` when the list has no pages. */
  of: Loadable<T[]> & Partial<Pick<PagedList<T>, 'hasMore' | 'loadMore' | 'loadingMore' | 'moreFailed'>>;
  keyOf(item: T): string;
  /** Rows are recycled, so don't use `useState` in them: the state would appear in another row. */
  renderItem(item: T): ReactElement;
  /** Scrolls with the list. Visible also while the list loads or after a failure. */
  header?: ReactElement;
  /** The same, below the list. */
  footer?: ReactElement;
  columns?: number;
  /** Also loads the next page when the customer scrolls near the end. */
  loadsAtEnd?: boolean;
  /** Set to false to switch off pull to refresh. */
  refreshes?: boolean;
  /** Set when there is no header above the list: then the list leaves space for the status bar. */
  isWholePage?: boolean;
  /** Buttons or a field that stay below the list and above the keyboard. */
  dock?: ReactElement;
  /** For a conversation: the list opens at its end, and scrolls there when a message is added. */
  opensAtEnd?: boolean;
  /** The text of `failure`, if that is an element. It stands beside the rows when only a part could not be loaded. */
  sentence?: string;
  /** Replaces "Try again" below the rows. */
  retryLabel?: string;
  look?: { background?: string; padding?: number; gap?: number };
  testID?: string;
  /** For `FieldScroll`, which moves the list to what the customer must see. */
  scroller?: Ref<Scroller>;
};

export type Scroller = { scrollBy(distance: number): void };

/**
 * A scrolling list that fills the rest of its page. It recycles rows and has pull to refresh, "Load more", and elements
 * for loading, failed and empty. Place a fixed header above it.
 */
export function VelmoraList<T>(props: Props<T>) {
  const { of, keyOf, renderItem, header, columns = 1, loadsAtEnd = false, refreshes = true, isWholePage = false } = props;
  const { dock, opensAtEnd = false } = props;
  const { background = velmoraColors.canvas, padding = velmoraSpacing[4], gap = velmoraSpacing[2] } = props.look ?? {};
  const list = useRef<FlashListRef<T>>(null);
  const offset = useRef(0);
  useRestoredScroll(list, () => offset.current);
  useImperativeHandle(props.scroller, () => ({
    scrollBy: (distance) => list.current?.scrollToOffset({ offset: offset.current + distance, animated: true }),
  }));
  const { top } = useSafeAreaInsets();
  const barRoom = useBottomBarSpace();
  const bottomEdge = useFixedFooterSpace();
  const aboveKeyboard = { marginBottom: useKeyboardSpace() };
  // half of the gap on each side of a column; the page's margins are smaller by the same amount
  const side = columns > 1 ? gap / 2 : 0;
  const cell = { flexGrow: 1, paddingHorizontal: side, paddingBottom: gap };
  const rows = of.failed ? undefined : of.data;
  const { failure, sentence = typeof failure === 'string' ? failure : undefined } = props;
  const messages = opensAtEnd ? (rows?.length ?? 0) : 0;
  useEffect(() => {
    if (messages > 0) void list.current?.scrollToEnd({ animated: true });
  }, [messages]);
  const atEnd = loadsAtEnd && of.hasMore ? of.loadMore : undefined;
  return (
    <View style={[styles.page, { backgroundColor: background }, aboveKeyboard]}>
      <FlashList
        // a conversation can open at its end only when its messages are there
        key={opensAtEnd && rows ? 'read' : 'open'}
        CellRendererComponent={ListCell}
        ref={list}
        testID={props.testID}
        data={rows ?? []}
        keyExtractor={keyOf}
        renderItem={({ item }) => <View style={cell}>{renderItem(item)}</View>}
        numColumns={columns}
        ListHeaderComponent={
          <View style={{ gap, paddingHorizontal: side, paddingBottom: header ? gap : 0 }}>
            {header}
            {rows && rows.length > 0 && !!of.error && !of.moreFailed && <Failure text={sentence} onRetry={of.retry} />}
          </View>
        }
        ListEmptyComponent={
          <View style={{ paddingHorizontal: side }}>
            <Loaded {...props}>{() => null}</Loaded>
          </View>
        }
        ListFooterComponent={
          <>
            {rows && rows.length > 0 && <ListEnd of={of} failure={sentence} retryLabel={props.retryLabel} />}
            {props.footer}
          </>
        }
        refreshControl={
          refreshes ? <VelmoraRefresh refreshing={of.loading && !!rows} onRefresh={() => void of.reload()} /> : undefined
        }
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.y;
          noticeScroll(offset.current);
        }}
        onEndReached={atEnd}
        onEndReachedThreshold={0.3}
        maintainVisibleContentPosition={opensAtEnd ? OPENS_AT_END : NO_SCROLL_CORRECTION}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{
          paddingTop: isWholePage ? Math.max(top, velmoraSpacing[2]) : velmoraSpacing[2],
          paddingBottom: dock ? velmoraSpacing[2] : barRoom || bottomEdge + velmoraSpacing[4],
          paddingHorizontal: padding - side,
        }}
      />
      {dock && <VelmoraDock>{dock}</VelmoraDock>}
    </View>
  );
}

function ListEnd<T>({ of, failure, retryLabel }: Pick<Props<T>, 'of' | 'retryLabel'> & { failure?: string }) {
  const { more } = useTexts(TEXTS);
  if (of.loadingMore) return <ActivityIndicator color={velmoraColors.accentPressed} style={styles.end} />;
  if (of.moreFailed) return <Failure text={failure} onRetry={of.retry} retryLabel={retryLabel} />;
  if (!of.hasMore) return null;
  return (
    <View style={styles.end}>
      <VelmoraButton secondary onPress={() => of.loadMore?.()}>
        {more}
      </VelmoraButton>
    </View>
  );
}

function Failure({ text, onRetry, retryLabel }: { text?: string; onRetry(): void; retryLabel?: string }) {
  const { failed, retry } = useTexts(TEXTS);
  return (
    <View aria-live="polite" style={styles.end}>
      <Text style={styles.failed}>{text ?? failed}</Text>
      <VelmoraButton secondary onPress={onRetry}>
        {retryLabel ?? retry}
      </VelmoraButton>
    </View>
  );
}

const TEXTS = texts({
  more: ['Load more', '加载更多'],
  failed: ['Could not load the list.', '列表加载失败。'],
  retry: ['Try again', '重试'],
});

/** Otherwise the list would scroll down when a refresh adds new rows at the top. */
const NO_SCROLL_CORRECTION = { disabled: true };

const OPENS_AT_END = { startRenderingFromBottom: true, autoscrollToBottomThreshold: 0.2 };

const styles = StyleSheet.create({
  page: { flex: 1 },
  end: { padding: velmoraSpacing[4], gap: velmoraSpacing[2], alignItems: 'center' },
  failed: { fontSize: 13, lineHeight: 19, color: velmoraColors.secondary },
});
