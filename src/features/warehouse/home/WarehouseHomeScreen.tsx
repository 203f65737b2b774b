/*
 * Builds the warehouse page and connects its parts. It loads the goods, turns them into rows,
 * filters these by the `stage` and `q` of the link, and hands the result to the list and the dock.
 * The selection lives in the store of `page`, which gets the unfiltered rows, while the open sheet
 * and the search are state of this component. A confirmed intake is kept here too, and goes into
 * the rows beside the loaded data.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { checkSelection } from '@/features/warehouse/home/checkSelection';
import { createWarehouseLoader, isInStage, warehouseRows } from '@/features/warehouse/home/loadWarehouse';
import { type OpenSheet, OpenSheets } from '@/features/warehouse/home/OpenSheets';
import { WarehouseDock } from '@/features/warehouse/home/WarehouseDock';
import { WarehouseHeader } from '@/features/warehouse/home/WarehouseHeader';
import { WarehouseList } from '@/features/warehouse/home/WarehouseList';
import { createWarehousePage } from '@/features/warehouse/home/warehousePage';
import { WarehouseSearchSheet } from '@/features/warehouse/home/WarehouseSearchSheet';
import { createRowMedia } from '@/features/warehouse/media';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { warehouseMatchesSearch } from '@/features/warehouse/search';
import { shippingPage } from '@/features/warehouse/selection';
import { useClock } from '@/ui/hooks/useClock';
import { useFocused } from '@/ui/hooks/useFocused';
import { useLoad } from '@/ui/hooks/useLoad';
import { useOnFocus } from '@/ui/hooks/useOnFocus';
import { useParams, useSetParams } from '@/ui/hooks/useParams';
import { openPage } from '@/ui/navigation/openPage';
import { warehouseColors } from '@/ui/warehouse/tokens';

type Props = {
  /** Replaces the time of the phone. */
  nowIso?: string;
  repository?: WarehouseRepository;
  retailRepository?: RetailOrderRepository;
  initialSelectedKeys?: readonly string[];
  measurementCaption?: string;
};

/** Everything that the customer has in the warehouse. They select here what to ship. */
export function WarehouseHomeScreen({
  nowIso,
  repository = mobileRepositories.warehouse,
  retailRepository = mobileRepositories.retail,
  initialSelectedKeys,
  measurementCaption,
}: Props) {
  // each link to this page ends the search, so that the list holds as many items as the link has promised
  const { stage, search, q: query = '' } = useParams('stage', 'search', 'q');
  const setParams = useSetParams();
  const [isSearching, setSearching] = useState(false);
  const [sheet, setSheet] = useState<OpenSheet>();
  const [confirmed, setConfirmed] = useState<RetailFulfillmentDetail>();
  // The page, the loader and the media are made once and survive redraws; a new `page` would start
  // from the initial selection again. Later changes to `initialSelectedKeys` or to the
  // repositories therefore don't reach them.
  const [page] = useState(() => createWarehousePage(initialSelectedKeys));
  const [loadGoods] = useState(() => createWarehouseLoader(repository, retailRepository, mobileRepositories.shipping));
  const [media] = useState(() => createRowMedia({ warehouse: repository, retail: retailRepository }));
  const isInView = useFocused();
  const clock = useClock(isInView, 60_000);

  // The media is told to forget before the goods load, so that what it keeps for the rows doesn't
  // stay behind the new goods.
  const load = () => {
    media.forget();
    return loadGoods();
  };
  const lists = useLoad(['warehouse'], load);
  const { data } = lists;
  // The clock stops on other pages. An item that arrived in the meantime would have 31 of its 30 days left.
  const now = nowIso ?? new Date(Math.max(clock, data?.loadedAt ?? 0)).toISOString();
  // `rows` and `shown` are undefined until there is data. The effect below then leaves the store
  // alone, and the dock gets an empty list.
  const rows = data && warehouseRows(data, confirmed);
  const shown = rows?.filter((row) => isInStage(row, stage) && warehouseMatchesSearch(row, query));

  // The store gets `rows` and not `shown`, otherwise the dock couldn't find selected rows that a
  // filter hides. This component doesn't subscribe to the store, so the update doesn't redraw it
  // and start the effect again.
  useEffect(() => {
    if (rows) page.setRows(rows);
  }, [page, rows]);
  // Losing the focus calls `leave` twice, once from the cleanup and once from the effect, and
  // coming back calls it again from the cleanup. It has to bear repeated calls.
  useEffect(() => {
    if (!isInView) page.leave();
    return () => page.leave();
  }, [page, isInView]);
  // A sheet that was open when the customer went to another page is gone when they return.
  useOnFocus(() => setSheet(undefined));

  const open = (next: OpenSheet) => {
    page.forgetConfirmed();
    setSheet(next);
  };
  const reload = () => void lists.reload();
  // The search sheet shows if either the state or the link asks for it, so both have to be reset.
  // Clearing only the state would leave it open for a link with `search=1`.
  const closeSearch = () => {
    setSearching(false);
    if (search === '1') setParams({ search: undefined });
  };
  // Hands `page` the check, the step to the next page and the reload. The kind for the next page
  // comes from the first record alone, so the selection has to be of one kind: parcels with the
  // ids 7 and 9 give 'parcel' and both ids. 'parcel' is also the fallback for an empty selection.
  const ship = () =>
    page.ship(
      (selected) => checkSelection(selected, repository, retailRepository),
      (selected) =>
        openPage(
          shippingPage(
            selected[0]?.kind ?? 'parcel',
            selected.map(({ id }) => id),
          ),
        ),
      reload,
    );
  // The detail is stored before the reload, so the rows can use it without waiting for the new
  // data. The notice stays until something replaces or clears it; `open` calls `forgetConfirmed`
  // before it shows another sheet.
  const showConfirmed = (detail: RetailFulfillmentDetail) => {
    setConfirmed(detail);
    setSheet(undefined);
    page.showNotice('confirmed');
    reload();
  };

  return (
    <View testID="warehouse-home" style={styles.page}>
      <WarehouseHeader onSearch={() => setSearching(true)} onNotifications={() => openPage('/warehouse/notifications')} />
      <WarehouseList
        // a new list for each search, so that it starts at the top
        key={query}
        of={{ ...lists, data: shown }}
        failed={data?.isIncomplete ?? false}
        isItemMissing={data?.isItemMissing ?? false}
        revision={data?.revision ?? 0}
        nowIso={now}
        measurementCaption={measurementCaption}
        stage={stage}
        query={query}
        page={page}
        media={media}
        onClearSearch={() => setParams({ q: undefined })}
        onClearStage={() => setParams({ stage: undefined })}
        onDeclare={() => openPage('/forwarding/new')}
        onOpen={open}
      />
      <WarehouseDock
        shown={shown ?? NOTHING}
        loading={lists.loading}
        page={page}
        onEstimate={(selected) => open({ name: 'estimate', rows: selected })}
        onShip={() => void ship()}
      />
      {sheet && (
        <OpenSheets
          sheet={sheet}
          nowIso={now}
          media={media}
          page={page}
          repository={repository}
          retailRepository={retailRepository}
          onClose={() => setSheet(undefined)}
          onReload={reload}
          onConfirmed={showConfirmed}
        />
      )}
      {(isSearching || search === '1') && (
        <WarehouseSearchSheet
          query={query}
          onClose={closeSearch}
          onSearch={(typed) => {
            // An empty text removes `q` from the link instead of leaving an empty search there.
            // `search` is cleared in the same call, or the sheet would stay open.
            setSearching(false);
            setParams({ q: typed || undefined, search: undefined });
          }}
        />
      )}
    </View>
  );
}

/**
 * One shared array, so the dock doesn't get a new `shown` on each draw before the data is there.
 */
const NOTHING: WarehouseRecord[] = [];

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: warehouseColors.surface } });
