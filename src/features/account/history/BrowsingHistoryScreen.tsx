/*
 * Lists the products that the customer has viewed and lets single entries or the whole history be
 * removed. A view gets a row if it is in the loaded history, wasn't removed on this page and its
 * product didn't fail to load. The rows receive the shared saved products, whose store also tells
 * the page which ones failed. Failed removals and a failed clearing are reported in a message bar
 * that lies over the list.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileRepositories } from '@/backend/app/repositories';
import type { CatalogRepository } from '@/core/contracts/catalog';
import type { MemberActivityRepository } from '@/core/contracts/memberActivity';
import { HistoryHead } from '@/features/account/history/HistoryHead';
import { HistoryRow } from '@/features/account/history/HistoryRow';
import { createSavedProducts } from '@/features/catalog/wishlist/savedProducts';
import { VelmoraEmpty, VelmoraError } from '@/ui/brand/status';
import { velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { VelmoraSearch } from '@/ui/brand/VelmoraSearch';
import { Notice } from '@/ui/commerce/controls';
import { useMessageBar } from '@/ui/commerce/useMessageBar';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage } from '@/ui/hooks/useTexts';

type Props = {
  activity?: Pick<MemberActivityRepository, 'listViews' | 'removeView' | 'clearViews'>;
  catalog?: Pick<CatalogRepository, 'getBySlug'>;
};

/** The products that the customer has looked at. The page exists only in English. */
export function BrowsingHistoryScreen({
  activity = mobileRepositories.memberActivity,
  catalog = mobileRepositories.catalog,
}: Props) {
  // Loaded on opening and not on a return to the app, so the rows keep their places while the
  // customer is away.
  const history = useLoad(['browsing history'], () => activity.listViews(), { on: 'open' });
  const language = useLanguage();
  // The initial function runs once, so the products live as long as the page. Creating them on
  // each render would throw away what was loaded.
  const [saved] = useState(() => createSavedProducts(catalog, language));
  // Selecting only the failed products spares the page a render when something else in the store
  // changes.
  const failed = useStore(saved.store, (known) => known.failed);
  // An id stays in here after a successful removal too, because the loaded history still contains
  // the entry.
  const [removed, setRemoved] = useState<string[]>([]);
  const { say, bar } = useMessageBar(5000);
  const bottom = useFixedFooterSpace();

  // A row disappears at once, so that nobody presses its button twice. After a failure it comes back.
  const remove = async (id: string) => {
    setRemoved((before) => [...before, id]);
    try {
      await activity.removeView(id);
    } catch {
      // Takes out this id alone: if a and b are being removed and only b fails, b comes back and a
      // stays hidden.
      setRemoved((before) => before.filter((other) => other !== id));
      say('The history item could not be removed. Try again.');
    }
  };
  const clearing = useCommand(async () => {
    try {
      await activity.clearViews();
      // Comes after the backend's answer, so a failed clearing leaves the rows in place. The empty
      // list is set directly, without loading again.
      history.replace([]);
    } catch {
      say('History could not be cleared. Try again.');
    }
  });

  // Stays undefined until the history has loaded, which differs from an empty list. With view a of
  // product 1 and view b of a failed product 404, only a is left.
  const shown = history.data?.filter(({ id, productId }) => !removed.includes(id) && !failed.has(productId));
  const hasRows = !!shown?.length;
  // Asks the whole history, because shown has already lost the views of failed products.
  const isPartial = !!history.data?.some(({ productId }) => failed.has(productId));
  // Clearing is offered even if no product could be loaded, since the entries still exist. The
  // notice needs rows below it; without them, the list shows the same message in place of its
  // empty state.
  const header = (
    <View style={styles.header}>
      <VelmoraSearch large extraLarge />
      <HistoryHead onClear={hasRows || isPartial ? () => void clearing.run() : undefined} />
      {hasRows && isPartial && <Notice message={PARTIAL} retryLabel="Retry" onRetry={saved.retry} />}
      {hasRows && <Text style={styles.group}>Earlier</Text>}
    </View>
  );
  // The list gets the state of the history with only its data replaced, so loading and failure
  // still come from the request.
  return (
    <View style={styles.page}>
      <VelmoraList
        isWholePage
        of={{ ...history, data: shown }}
        keyOf={({ id, productId }) => id || productId}
        header={header}
        loading="Loading history…"
        failure="Unable to load browsing history."
        empty={isPartial ? <VelmoraError description={PARTIAL} onRetry={saved.retry} /> : EMPTY}
        renderItem={(view) => <HistoryRow view={view} saved={saved} onRemove={() => void remove(view.id)} />}
      />
      <View style={[styles.message, { bottom }]}>{bar}</View>
    </View>
  );
}

const PARTIAL = 'Some viewed products could not be loaded. Your history has been kept; try again.';

const EMPTY = (
  <VelmoraEmpty icon="history" title="No browsing history" description="Products you view will be saved here for quick access." />
);

/**
 * With box-none, touches beside the message bar reach the list under it, while the bar itself can
 * still be pressed.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { gap: 12 },
  group: velmoraTypography.label,
  message: { position: 'absolute', left: 0, right: 0, pointerEvents: 'box-none' },
});
