/*
 * Loads one parcel and chooses what to show for it. A failure and the loading state come first;
 * after that, inspection reports go before the item's status, and the ready view is what remains.
 * The state computed from the item and its contents feeds the status block and the next step,
 * which are shared by the ready view and the inspection questions. Answers, uploads and reloads go
 * through the page object, while the screen itself keeps the open confirmation and the chosen
 * photo.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { freeStorageDaysRemaining } from '@/core/rules/warehouse';
import { QcConfirmationContent } from '@/features/warehouse/inspection/QcConfirmationContent';
import { ReviewContent } from '@/features/warehouse/inspection/ReviewContent';
import { parcelState } from '@/features/warehouse/parcel/parcelState';
import { ParcelStatus } from '@/features/warehouse/parcel/ParcelStatus';
import { ReadyContent } from '@/features/warehouse/parcel/ReadyContent';
import { useParcel } from '@/features/warehouse/parcel/useParcel';
import { warehouseItemCopy } from '@/features/warehouse/parcel/warehouseItemCopy';
import { WarehouseSubPage } from '@/features/warehouse/parcel/WarehouseSubPage';
import { ownPicture } from '@/features/warehouse/records';
import { managePage, shippingPage } from '@/features/warehouse/selection';
import { WarehouseInboundConfirmationSheet } from '@/features/warehouse/sheets/WarehouseInboundConfirmationSheet';
import { VelmoraButton } from '@/ui/brand/controls';
import { VelmoraError } from '@/ui/brand/status';
import { useMessageBar } from '@/ui/commerce/useMessageBar';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { useClock } from '@/ui/hooks/useClock';
import { useParams } from '@/ui/hooks/useParams';
import { useTexts } from '@/ui/hooks/useTexts';
import { useMediaViewer } from '@/ui/media/useMediaViewer';
import { leaveTo, openPage } from '@/ui/navigation/openPage';
import { resolveProductImageSource } from '@/ui/productImages';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

type Props = {
  itemId?: string;
  /**
   * Fixes the moment from which the days of free storage are counted. Without it, the screen's
   * clock is used.
   */
  nowIso?: string;
  repository?: WarehouseRepository;
  retailRepository?: RetailOrderRepository;
};

/** One parcel in the warehouse. It shows the questions of the inspection, a problem, or how to ship the parcel. */
export function WarehouseItemDetailScreen({
  itemId,
  nowIso,
  repository = mobileRepositories.warehouse,
  retailRepository = mobileRepositories.retail,
}: Props) {
  const { id = '' } = useParams('id');
  const text = useTexts(warehouseItemCopy);
  // The itemId prop wins over the id in the route. If both are missing, an empty id is asked for.
  const page = useParcel(itemId ?? id, repository, retailRepository);
  // Holds the order detail that the open sheet confirms; undefined means that the sheet is closed.
  const [confirming, setConfirming] = useState<RetailFulfillmentDetail>();
  const [activePhoto, setActivePhoto] = useState(0);
  const photos = useMediaViewer();
  const { say, bar } = useMessageBar(6000);
  const below = useFixedFooterSpace();
  const now = useClock(true, 60_000);

  // Checked before the parcel, so a failure replaces the page even when a parcel is present. The
  // hooks all stand above these early returns, as React requires.
  if (page.failed) {
    return (
      <View style={styles.centred}>
        <VelmoraError description={text.unavailable} onRetry={page.reload} />
        <VelmoraButton secondary onPress={toWarehouse}>
          {text.back}
        </VelmoraButton>
      </View>
    );
  }
  if (!page.parcel) {
    return (
      <View style={styles.centred}>
        <ActivityIndicator size="large" accessibilityLabel={text.loading} color={warehouseColors.ink} />
      </View>
    );
  }

  const { item, review, contents } = page.parcel;
  const state = parcelState(item, contents);
  // The props that the review view and the ready view have in common. The message from the page is
  // a key, and its sentence is looked up here.
  const view = {
    item,
    days: freeStorageDaysRemaining(nowIso ?? new Date(now).toISOString(), item.storageFreeUntil),
    imageSource: resolveProductImageSource(ownPicture(item), 'generic'),
    message: page.message && text[page.message],
  };
  // The first step that applies wins: ship, confirm, refresh, then manage. A parcel that may not
  // ship but has something to confirm gets the button that opens the sheet, even if it could also
  // be managed. A parcel with a disposition is never offered the manage step, and without any step
  // there is no button.
  const nextStep = () => {
    if (state.mayShip) return { label: text.select, onPress: () => openPage(shippingPage('parcel', [item.id])) };
    if (state.toConfirm) return { label: text.confirm, onPress: () => setConfirming(state.toConfirm) };
    if (state.isUnknown) return { label: text.refresh, onPress: page.reload };
    const toManage = item.disposition ? undefined : state.toManage?.item.id;
    return toManage ? { label: text.manage, onPress: () => openPage(managePage(toManage)) } : undefined;
  };
  const viewPhoto = (index: number) => photos.view(item.qc.photoPaths, index);

  const content = () => {
    // A review without reports has nothing to ask, so the status decides below. A parcel in
    // qc_issue that has one report gets the questions here, not the review view. The key is the
    // task's id, so a new task mounts the content afresh and no local state of the previous one
    // remains.
    if (review && review.workflow.reports.length > 0) {
      return (
        <QcConfirmationContent
          key={review.task.id}
          item={item}
          review={review}
          drafts={page.drafts}
          onAction={page.answer}
          onUpload={page.upload}
          onReload={page.reload}
          status={<ParcelStatus item={item} state={state} />}
          next={nextStep()}
        />
      );
    }
    if (item.status === 'qc_issue' || item.status === 'restricted_item') {
      return <ReviewContent {...view} busy={page.isAccepting} onAccept={page.accept} onPhoto={viewPhoto} />;
    }
    if (item.status === 'removed') {
      return (
        <View style={styles.centred}>
          <Text style={styles.removed}>{text.removed}</Text>
          <VelmoraButton onPress={toWarehouse}>{text.back}</VelmoraButton>
        </View>
      );
    }
    return (
      <ReadyContent
        {...view}
        state={state}
        next={nextStep()}
        activePhoto={activePhoto}
        onPhoto={(index) => {
          // Remembered as well as opened, so the large picture on the page matches the photo that
          // was tapped once the viewer is closed.
          setActivePhoto(index);
          viewPhoto(index);
        }}
        onSupport={() => openPage('/warehouse/support')}
      />
    );
  };

  // Reloads also when the sheet is closed without a confirmation, so the page shows the parcel's
  // current state either way.
  const closeConfirmation = () => {
    setConfirming(undefined);
    page.reload();
  };

  return (
    <WarehouseSubPage title={text.pageTitle}>
      {content()}
      {bar && <View style={{ paddingBottom: below }}>{bar}</View>}
      {photos.viewer}
      {confirming && (
        <WarehouseInboundConfirmationSheet
          detail={confirming}
          repository={retailRepository}
          onClose={closeConfirmation}
          onConfirmed={() => {
            // The message bar belongs to this screen and not to the sheet, so the sentence stays
            // visible after the sheet is gone.
            say(text.confirmed);
            closeConfirmation();
          }}
        />
      )}
    </WarehouseSubPage>
  );
}

const toWarehouse = () => leaveTo('/warehouse');

const styles = StyleSheet.create({
  centred: {
    flex: 1,
    padding: 24,
    gap: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: warehouseColors.canvas,
  },
  removed: { ...warehouseFonts.regular, fontSize: 15, lineHeight: 22, color: warehouseColors.ink, textAlign: 'center' },
});
