/*
 * Loads the customer's after-sale requests once and narrows them on the device: the chosen tab and
 * the search text are local state, and a request is listed only if it passes both tests. The
 * filtered data goes back into the load result, so the list component still gets the rest of that
 * result unchanged. The tabs and the search box sit in the list's header, and a tapped card is
 * handled by RequestCard.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { AfterSaleRepository, AfterSaleRequest, AfterSaleStatus } from '@/core/contracts/afterSale';
import { asShown, NewRequestButton } from '@/features/account/afterSales/afterSaleParts';
import { RequestCard } from '@/features/account/afterSales/RequestCard';
import { FittedText } from '@/platform/fittedText';
import { VelmoraEmpty } from '@/ui/brand/status';
import { velmoraColors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { useLoad } from '@/ui/hooks/useLoad';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { SearchInput } from '@/ui/SearchInput';

type Props = { repository?: Pick<AfterSaleRepository, 'list'> };

/** The customer's refunds and returns. The page exists only in English. */
export function AfterSaleListScreen({ repository = mobileRepositories.afterSale }: Props) {
  // a new request is there when the customer comes back
  const requests = useLoad(['after-sales'], async () => (await repository.list()).map(asShown));
  // Neither the tab nor the search text is part of the load key, so changing them filters the data
  // already loaded and asks the repository for nothing.
  const [status, setStatus] = useState<'all' | AfterSaleStatus>('all');
  const [search, setSearch] = useState('');
  // Both tests must pass: with the tab on 'approved' and the search "cup", an approved request
  // titled "Cup" is listed, a refunded one is not.
  const isShown = (request: AfterSaleRequest) => (status === 'all' || request.status === status) && hasWords(request, search);
  // An element, not a component declared in here: a component type created anew in each render
  // would remount the search input, and the field would lose its focus after every letter.
  const header = (
    <View style={styles.header}>
      <VelmoraHeader />
      <View style={styles.heading}>
        <FittedText role="heading" style={styles.title}>
          After-sales
        </FittedText>
        <NewRequestButton />
      </View>
      <View style={styles.search}>
        <MaterialIcon name="search" size={20} color={velmoraColors.muted} />
        <SearchInput
          aria-label="Search after-sales requests"
          placeholder="Search by request number, order number"
          placeholderTextColor={velmoraColors.muted}
          value={search}
          onChangeText={setSearch}
          style={styles.input}
        />
        <MaterialIcon name="photo-camera" size={20} color={velmoraColors.muted} />
      </View>
      <ChoiceRow
        role="tab"
        options={FILTERS}
        chosen={status}
        onChoose={setStatus}
        look={tabs}
        mark={<View style={styles.mark} />}
      />
    </View>
  );
  // Before there is data, the optional call leaves `data` undefined and doesn't turn it into an
  // empty list, which would mean that the customer has no requests.
  return (
    <VelmoraList
      isWholePage
      of={{ ...requests, data: requests.data?.filter(isShown) }}
      keyOf={({ id }) => id}
      header={header}
      loading="Loading requests…"
      failure="Unable to load after-sales requests."
      empty={NONE}
      renderItem={(request) => <RequestCard request={request} />}
    />
  );
}

/**
 * Apart from `all`, the keys are compared with `request.status` as they are, so a key must be
 * spelled exactly like the status it selects.
 */
const FILTERS = {
  all: 'All',
  requested: 'Requested',
  approved: 'Approved',
  refunded: 'Refunded',
  rejected: 'Rejected',
  closed: 'Closed',
};

/**
 * The search text is one phrase, not separate words: it has to occur in a single field. "ro1 cup"
 * doesn't find order RO1 with the title "Cup", though "ro1" and "cup" each do.
 */
function hasWords({ requestNo, orderNo, lineTitle }: AfterSaleRequest, search: string): boolean {
  // Trimmed, so that a search of nothing but spaces counts as no search: every text includes the
  // empty string, and all requests pass.
  const wanted = search.trim().toLowerCase();
  return [requestNo, orderNo, lineTitle].some((text) => text.toLowerCase().includes(wanted));
}

const styles = StyleSheet.create({
  header: { gap: 12 },
  heading: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  title: { ...velmoraTypography.heading, flex: 1, color: velmoraColors.ink },
  search: {
    minHeight: 44,
    paddingHorizontal: 14,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.surface,
  },
  input: { fontSize: 13, color: velmoraColors.ink },
  mark: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    height: 3,
    borderRadius: velmoraRadius.sm,
    backgroundColor: velmoraColors.accent,
  },
  none: {
    paddingBottom: 28,
    alignItems: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.card,
    backgroundColor: velmoraColors.surface,
  },
});

const tabs = StyleSheet.create({
  row: { gap: 20 },
  option: { minHeight: 40, justifyContent: 'center' },
  text: { fontSize: 13, lineHeight: 18, color: velmoraColors.secondary },
  chosenText: { fontWeight: '800', color: velmoraColors.ink },
});

/**
 * Built once, when the module loads, and it reads `styles` at that moment, so it must stay below
 * that constant.
 */
const NONE = (
  <View style={styles.none}>
    <VelmoraEmpty
      icon="history"
      title="No after-sale requests"
      description="When you request a return or refund, you can follow its progress here."
    />
    <NewRequestButton />
  </View>
);
