/*
 * Draws the list of warehouse rows with its bars, its loading and empty states, and one photo
 * gallery for the whole list. Each row reads its selection from the page store, loads its note and
 * question when it has settled, and merges them into the record that the card and the sheets
 * receive. Presses leave a row as a toggle in `page`, as a sheet to open, or as a preview that
 * opens the gallery.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { BuyForMeLink } from '@/features/procurement/BuyForMeLink';
import { warehouseGalleryEntries } from '@/features/warehouse/gallery/entries';
import { useGallery } from '@/features/warehouse/gallery/useGallery';
import { WarehouseGalleryViewer } from '@/features/warehouse/gallery/WarehouseGalleryViewer';
import { ListBars, type ListBarsProps } from '@/features/warehouse/home/ListBars';
import type { OpenSheet } from '@/features/warehouse/home/OpenSheets';
import { isInspected } from '@/features/warehouse/home/rowStatus';
import { useRowLoad } from '@/features/warehouse/home/useRowLoad';
import { WarehouseHomeCard } from '@/features/warehouse/home/WarehouseHomeCard';
import type { WarehousePage } from '@/features/warehouse/home/warehousePage';
import type { RowMedia } from '@/features/warehouse/media';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { sheet } from '@/features/warehouse/sheets/sheetParts';
import { VelmoraList } from '@/ui/brand/VelmoraList';
import { Action } from '@/ui/commerce/controls';
import { useFastScroll } from '@/ui/hooks/useFastScroll';
import type { Loadable } from '@/ui/hooks/useLoad';
import { useSettled } from '@/ui/hooks/useSettled';
import { useTexts } from '@/ui/hooks/useTexts';
import { warehouseCopy } from '@/ui/warehouse/copy';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type Shared = {
  revision: number;
  nowIso: string;
  measurementCaption?: string;
  page: WarehousePage;
  media: RowMedia;
  onOpen(sheet: OpenSheet): void;
};

/**
 * The list supplies the two omitted handlers itself: the retry comes from `of`, and the guide is a
 * sheet opened through `onOpen`.
 */
type Props = Shared & Omit<ListBarsProps, 'onRetry' | 'onGuide'> & { of: Loadable<WarehouseRecord[]>; onDeclare(): void };

export function WarehouseList(props: Props) {
  // What remains in `shared` is spread into each row and from there partly into its card. A new
  // prop meant only for the list has to be taken out here.
  const { of, onDeclare, query, stage, failed, isItemMissing, onClearSearch, onClearStage, ...shared } = props;
  const { page, media, onOpen } = shared;
  const { loading } = of;
  const gallery = useGallery();

  // Opens the gallery with the entries known at once, while `all` fetches the deliveries for the
  // full set. Both are built from the same photos and row, and differ only in the deliveries.
  const preview = (row: WarehouseRecord, photos: string[], index: number) => {
    // The photos count as QC photos only if the row has a parcel.
    const qcPhotos = row.parcel ? photos : [];
    void gallery.open({
      // Finds the pressed photo by its address, because its place in `photos` needn't be its place
      // among the gallery entries.
      isPressed: ({ url }) => url === photos[index],
      known: warehouseGalleryEntries(qcPhotos, row, []),
      all: async () => warehouseGalleryEntries(qcPhotos, row, await media.deliveriesOf(row)),
      onFailed: () => page.showNotice('mediaMissing'),
    });
  };

  const bars = { query, stage, failed, onClearSearch, onClearStage, onRetry: of.retry, onGuide: () => onOpen({ name: 'guide' }) };
  return (
    <>
      <VelmoraList
        testID="warehouse-list"
        of={of}
        keyOf={keyOf}
        renderItem={(row) => <Row {...shared} row={row} loading={loading} onPreview={preview} />}
        header={<ListBars {...bars} isItemMissing={isItemMissing} />}
        look={LOOK}
        loading={<Loading />}
        empty={
          <Empty
            loading={loading}
            failed={failed}
            query={query}
            stage={stage}
            onClearStage={onClearStage}
            onDeclare={onDeclare}
          />
        }
      />
      <WarehouseGalleryViewer {...gallery.viewer} />
    </>
  );
}

/**
 * `keyOf` and `LOOK` stand outside the component, so the list gets the same function and object on
 * each draw.
 */
const keyOf = ({ key }: WarehouseRecord) => key;
const LOOK = { background: warehouseColors.surface, padding: 16, gap: 0 };

type RowProps = Shared & {
  row: WarehouseRecord;
  loading: boolean;
  onPreview(row: WarehouseRecord, photos: string[], index: number): void;
};

/** Reads the selection itself, so that selecting a row redraws only this row. */
function Row({ row, loading, page, media, onOpen, onPreview, ...card }: RowProps) {
  // This selector and the next return a boolean, so a row is redrawn only when its own answer
  // changes. Selecting the whole set of keys would redraw the rows on each change of the
  // selection.
  const selected = useStore(page.store, ({ selectedKeys }) => selectedKeys.has(row.key));
  const isShipping = useStore(page.store, (state) => state.isShipping);
  const { retail } = row;
  const { revision } = card;
  // The loads of the note, the question and the photos all wait for this, so that a fast scroll
  // doesn't start them for rows that only pass by.
  const isSettled = useSettled(row.key, { startsSettled: true, waits: useFastScroll() });
  // Only a row with `retail` asks for a note. The same test decides below whether the card gets
  // `onNote` and `onServices`; without them it opens its detail page.
  const note = useRowLoad('warehouse row note', row.key, () => media.noteOf(row), {
    revision,
    enabled: isSettled && retail !== undefined,
  });
  const question = useRowLoad('warehouse question', row.key, () => media.questionOf(row), {
    revision,
    enabled: isSettled && isInspected(row),
  });
  // An open question turns the row into a QC issue. If the question has no deadline, the row keeps
  // its own. Without an open question this is false or undefined, and spreading it adds nothing.
  const asked = question.data?.isOpen && ({ status: 'qc_issue', deadline: question.data.deadline ?? row.deadline } as const);
  // `asked` comes last so that its status and deadline win over those of the row. `note` is
  // replaced as well, and is undefined as long as none is loaded.
  const known: WarehouseRecord = { ...row, note: note.data, ...asked };
  // Returns a handler for the named sheet. The sheets get `known` with the note and question,
  // while the toggle, the preview and the loads work with the plain `row`.
  const open = (name: 'details' | 'note' | 'services' | 'storage') => () => onOpen({ name, row: known });
  return (
    <WarehouseHomeCard
      {...card}
      row={known}
      isSettled={isSettled}
      selected={selected}
      disabled={loading || isShipping}
      loadPhotos={media.photosOf}
      onToggle={() => page.toggle(row)}
      onPreview={(photos, index) => onPreview(row, photos, index)}
      onStorage={open('storage')}
      onDetails={open('details')}
      onNote={retail && open('note')}
      onServices={retail && open('services')}
      onConfirmInbound={
        retail?.fulfillment.status === 'awaiting_user_decision' ? () => onOpen({ name: 'confirm', detail: retail }) : undefined
      }
    />
  );
}

/**
 * Serves both as the loading state of the list and within `Empty`.
 */
function Loading() {
  const copy = useTexts(warehouseCopy);
  return (
    <View role="progressbar" style={styles.block}>
      <ActivityIndicator color={warehouseColors.ink} />
      <Text style={sheet.quiet}>{copy.loading}</Text>
    </View>
  );
}

type EmptyProps = Pick<Props, 'failed' | 'query' | 'stage' | 'onClearStage' | 'onDeclare'> & { loading: boolean };

/**
 * The order of the cases matters: loading, failure, search, stage, then a warehouse with nothing
 * in it. With a search and a stage together only the title shows. With a stage alone the button
 * clears it, and with neither it leads to declaring a parcel.
 */
function Empty({ loading, failed, query, stage, onClearStage, onDeclare }: EmptyProps) {
  const copy = useTexts(warehouseCopy);
  // Comes first, so that the page doesn't call the warehouse empty while a load is still running.
  if (loading) return <Loading />;
  // `ListBars` shows the error
  if (failed) return null;
  const title = (
    <Text role="heading" style={styles.heading}>
      {query || stage ? copy.noResults : copy.empty}
    </Text>
  );
  // the bar above the list removes the search
  if (query) return <View style={styles.block}>{title}</View>;
  return (
    <View style={styles.block}>
      {title}
      {!stage && <Text style={[sheet.quiet, styles.centred]}>{copy.emptyBody}</Text>}
      <Action label={stage ? copy.clear : copy.declare} onPress={stage ? onClearStage : onDeclare} />
      {!stage && <BuyForMeLink />}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { minHeight: 280, padding: 24, gap: 12, alignItems: 'center', justifyContent: 'center' },
  heading: { ...warehouseFonts.semibold, fontSize: 18, lineHeight: 26, color: warehouseColors.ink },
  centred: { textAlign: 'center' },
});
