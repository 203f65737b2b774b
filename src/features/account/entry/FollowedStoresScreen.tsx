/*
 * Shows the stores that a customer follows as a paged list of cards. usePagedList asks the
 * repository for a page by its number, VelmoraList draws the rows or the text for loading, failure
 * or an empty list, and a row becomes an ActivityCard that opens the store. Both get the same
 * keyOf, so they agree on which row is which.
 */
import { Text } from 'react-native';
import { mobileAccountHome } from '@/backend/app/accountHome';
import type { AccountHomeRepository, FollowedStoreRow } from '@/core/contracts/accountHome';
import { texts } from '@/core/rules/texts';
import { ActivityCard, activityText } from '@/features/account/entry/ActivityCard';
import { EntryHeader } from '@/features/account/entry/EntryHeader';
import { VelmoraEmpty } from '@/ui/brand/status';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { usePagedList } from '@/ui/hooks/usePagedList';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = { repository?: Pick<AccountHomeRepository, 'stores'> };

export function FollowedStoresScreen({ repository = mobileAccountHome }: Props) {
  const text = useTexts(TEXTS);
  const stores = usePagedList(['followed stores'], (page) => repository.stores(page), { keyOf });
  return (
    <VelmoraList
      isWholePage
      of={stores}
      keyOf={keyOf}
      header={<EntryHeader title={text.title} />}
      loading={text.loading}
      failure={text.failed}
      retryLabel={text.retry}
      empty={<VelmoraEmpty icon="storefront" title={text.empty} />}
      renderItem={({ productId, name, platform }) => (
        <ActivityCard path={`/store/${encodeURIComponent(productId)}`}>
          <Text style={activityText.title}>{name}</Text>
          <Text style={activityText.muted}>{platform}</Text>
        </ActivityCard>
      )}
    />
  );
}

/**
 * The same id goes into the path of the store, encoded so that a slash in it can't start a new
 * segment: "a/b" becomes "a%2Fb".
 */
const keyOf = ({ productId }: FollowedStoreRow) => productId;

const TEXTS = texts({
  title: ['Followed Stores', '关注店铺'],
  loading: ['Loading…', '加载中…'],
  failed: ['Could not load. Please try again.', '加载失败，请重试。'],
  retry: ['Retry', '重试'],
  empty: ['No followed stores yet. Follow a store from its page.', '还没有关注店铺，可在店铺页点击关注。'],
});
