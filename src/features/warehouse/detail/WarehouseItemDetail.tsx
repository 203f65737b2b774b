/*
 * Renders a full-page modal for one warehouse row and decides from the fields of that row which
 * parts appear. One load fetches the photos and the shop name together, and its result feeds both
 * the product section and the quality section. The note sheet, the service sheet and the photo
 * viewer are siblings of the modal surface, opened through local state and the gallery hook.
 * Actions that lead to another page call onClose first and navigate after it.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileRepositories } from '@/backend/app/repositories';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { openSupport } from '@/features/help/helpParts';
import { DestroyedNotice } from '@/features/warehouse/DestroyedNotice';
import { loadEvidence } from '@/features/warehouse/detail/evidence';
import { ItemLinks, ProductSection, QcSection } from '@/features/warehouse/detail/detailParts';
import { warehouseGalleryEntries } from '@/features/warehouse/gallery/entries';
import { useGallery } from '@/features/warehouse/gallery/useGallery';
import { WarehouseGalleryViewer } from '@/features/warehouse/gallery/WarehouseGalleryViewer';
import { rowStatusLabels } from '@/features/warehouse/home/rowStatus';
import { loadNote } from '@/features/warehouse/media';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { managePage } from '@/features/warehouse/selection';
import { WarehouseServiceSheet } from '@/features/warehouse/services/WarehouseServiceSheet';
import { SheetLink, sheet } from '@/features/warehouse/sheets/sheetParts';
import { WarehouseNoteSheet } from '@/features/warehouse/sheets/WarehouseNoteSheet';
import { useLoad } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { ModalSurface } from '@/ui/ModalSurface';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { warehouseCopy } from '@/ui/warehouse/copy';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * getCheckoutContext is what loadEvidence needs for the shop name, and listServiceDeliveries adds
 * the service results to the gallery. The same object also goes to the note loader and to both
 * uses of the service sheet.
 */
type Retail = Pick<RetailOrderRepository, 'getCheckoutContext' | 'listServiceDeliveries' | 'listInstructions'>;

type Props = {
  /** For a bought item, `id` must be the id of the order item. */
  row: WarehouseRecord;
  /**
   * Without this prop the page uses the app's own retail repository. A replacement reaches every
   * part below, because nothing here reads the default directly.
   */
  repository?: Retail;
  loadPhotos(row: WarehouseRecord): Promise<string[]>;
  onClose(): void;
};

/** All details of one item or parcel, on a page above the list. */
export function WarehouseItemDetail({ row, repository = mobileRepositories.retail, loadPhotos, onClose }: Props) {
  const text = useTexts(TEXTS);
  const labels = useTexts(rowStatusLabels);
  const { support } = useTexts(warehouseCopy);
  // The page fills the whole screen, so it has to keep clear of the insets itself. The top inset
  // pads the page, and the bottom one is added to the scroll content: an inset of 34 gives 58
  // below the last section.
  const { top, bottom } = useSafeAreaInsets();
  // Undefined means that no sheet is open. One value for both sheets means that they can't be open
  // at the same time.
  const [openSheet, setOpenSheet] = useState<'services' | 'note'>();
  const closeSheet = () => setOpenSheet(undefined);
  const gallery = useGallery();
  // The key contains row.key, so each row has its own evidence. Photos and shop name share this
  // one load, so a retry in the quality section requests both again.
  const evidence = useLoad(['warehouse evidence', row.key], () => loadEvidence(row, repository, loadPhotos), {
    clearOnReload: true,
  });
  const { retail, disposition, orderId, parcelId, status } = row;

  // Opens the viewer at the pressed photo. The known entries are built at once from the photos
  // that are on the screen, while the full list has to wait for the service deliveries of the
  // order.
  const openPhoto = (photos: string[], index: number) =>
    void gallery.open({
      // Compares the URL and not the position, because the list with the deliveries can have its
      // entries in other places than the photo grid.
      isPressed: ({ url }) => url === photos[index],
      known: warehouseGalleryEntries(photos, row, []),
      // A row without an order, or a repository without listServiceDeliveries, makes no request
      // and falls back to an empty list. The viewer then gets the same entries as the known ones.
      all: async () => {
        const deliveries = orderId && (await repository.listServiceDeliveries?.(orderId));
        return warehouseGalleryEntries(photos, row, deliveries || []);
      },
    });

  // Takes the id as a parameter because parcelId of the row can be undefined. The button that
  // calls this exists only if needsReview is true, which includes the check that the id is set.
  const review = (parcelId: string) => {
    onClose();
    openPage({ pathname: '/warehouse/[id]', params: { id: parcelId } });
  };
  const manage = () => {
    onClose();
    openPage(managePage(row.id));
  };
  // Both conditions matter: the backend must allow a return, and the item must not have been
  // disposed of. If this is false, ItemLinks gets no onManage and leaves out that link.
  const canManage = retail?.allowedActions.includes('request_return') && !disposition;
  // Only a row without retail data counts as a parcel that is still on its way. A bought item with
  // the same status doesn't get this text.
  const isExpected = !retail && status === 'to_warehouse';
  // The text for an expected parcel wins over the one for a pending review. A disposed item
  // doesn't get the review text, because the destroyed notice already explains its state. If
  // neither applies, the value is falsy and the whole block disappears, together with its support
  // link.
  const reason = isExpected ? text.expected : row.logisticsReviewPending && !disposition && labels.review;
  const askSupport = () => {
    onClose();
    openSupport();
  };
  // The check for undefined has to stay in this constant: TypeScript uses it to narrow parcelId to
  // a string where needsReview is tested below. A parcel with the status qc_issue gets the button,
  // but a row with that status and no parcelId doesn't, as there would be no page to open.
  const needsReview = parcelId !== undefined && (status === 'qc_issue' || status === 'restricted_item');

  return (
    <>
      <ModalSurface label={text.title} visible onClose={onClose} enter="slide" place="full" backdrop="transparent">
        <View testID="warehouse-item-detail" style={[styles.page, { paddingTop: top }]}>
          <View style={styles.header}>
            <Pressable role="button" aria-label={text.back} onPress={onClose} style={styles.back}>
              <MaterialIcon name="chevron-left" size={28} color={warehouseColors.ink} />
            </Pressable>
            <Text role="heading" numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.title}>
              {text.title}
            </Text>
            <View style={styles.back} />
          </View>
          <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
            <Text role="heading" style={styles.heading}>
              {text.heading}
            </Text>
            {disposition && <DestroyedNotice>{`${disposition.reason} ${text.cannotShip}`}</DestroyedNotice>}
            <ProductSection row={row} shopName={evidence.data?.shopName} />
            {reason && (
              <View style={styles.reason}>
                <Text style={sheet.quiet}>{reason}</Text>
                <SheetLink label={support} onPress={askSupport} />
              </View>
            )}
            {retail && <ItemLinks row={row} onOpen={setOpenSheet} onManage={canManage ? manage : undefined} />}
            <QcSection evidence={evidence} onPhoto={openPhoto} onReview={needsReview ? () => review(parcelId) : undefined} />
            {retail && (
              <View style={styles.section}>
                <Text role="heading" style={styles.heading}>
                  {text.records}
                </Text>
                <WarehouseServiceSheet inline row={row} repository={repository} loadPhotos={loadPhotos} />
              </View>
            )}
          </ScrollView>
        </View>
      </ModalSurface>
      {openSheet === 'note' && <WarehouseNoteSheet row={row} loadNote={() => loadNote(row, repository)} onClose={closeSheet} />}
      {openSheet === 'services' && (
        <WarehouseServiceSheet row={row} repository={repository} loadPhotos={loadPhotos} onClose={closeSheet} />
      )}
      <WarehouseGalleryViewer {...gallery.viewer} />
    </>
  );
}

/**
 * Stands below the component that uses it. This works because the component reads it only while
 * rendering, when the module has already run to its end.
 */
const TEXTS = texts({
  back: ['Back to warehouse', '返回仓库'],
  title: ['Item Details', '商品详情'],
  heading: ['Warehouse Item', '仓库商品'],
  cannotShip: ['This item cannot be consolidated or shipped.', '该商品无法合箱或发货。'],
  expected: [
    'The parcel has not reached our warehouse yet. If it takes too long, send its number to support.',
    '包裹尚未到达仓库。如长时间未到，请将单号发给客服。',
  ],
  records: ['Extra Service Records', '增值服务记录'],
});

const { ink, surface } = warehouseColors;

/**
 * The header uses the back style twice, for the button and for an empty view on the right. The two
 * equal widths keep the title in the centre, so a change to one side needs the same change on the
 * other.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: surface },
  header: { paddingHorizontal: 8, flexDirection: 'row', alignItems: 'center' },
  back: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, ...warehouseFonts.medium, fontSize: 18, lineHeight: 24, color: ink, textAlign: 'center' },
  content: { paddingHorizontal: 16, paddingTop: 8, gap: 16 },
  heading: { ...warehouseFonts.semibold, fontSize: 16, lineHeight: 24, color: ink },
  reason: { gap: 8, alignItems: 'flex-start' },
  section: { gap: 12 },
});
