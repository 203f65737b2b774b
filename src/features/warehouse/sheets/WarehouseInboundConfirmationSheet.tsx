/*
 * Lets a customer confirm an inspected item after looking at its photos and notes. The results
 * load first; then the checkbox opens, and only a ticked box before the deadline enables the
 * confirm button. Confirming sends the version of the shown detail and hands the updated detail to
 * `onConfirmed`. A failed load and a refused confirmation share one message, whose retry resets
 * the review and loads the results again. While a confirmation is running, the sheet refuses to
 * close.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { RetailFulfillmentDetail, RetailOrderRepository, ServiceDelivery } from '@/core/contracts/retail';
import { readDate, writeDate } from '@/core/rules/dates';
import { texts } from '@/core/rules/texts';
import { photoUrls } from '@/features/warehouse/media';
import { managePage } from '@/features/warehouse/selection';
import { Failure, SheetBody, sheet } from '@/features/warehouse/sheets/sheetParts';
import { Image } from '@/platform/image';
import { Choice } from '@/ui/Choice';
import { useClock } from '@/ui/hooks/useClock';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLatest } from '@/ui/hooks/useLatest';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { NOTICE_BACKGROUND } from '@/ui/shipment/styles';
import { WarehouseCheckbox } from '@/ui/warehouse/controls';
import { warehouseColors } from '@/ui/warehouse/tokens';
import { WarehouseDetailSheet } from '@/ui/warehouse/WarehouseDetailSheet';

type Props = {
  /** The item that waits for a decision. */
  detail: RetailFulfillmentDetail;
  /**
   * The sheet needs just these three methods, so a test can pass a small object instead of the
   * whole repository.
   */
  repository?: Pick<RetailOrderRepository, 'listServiceDeliveries' | 'chooseItemConsolidation' | 'getFulfillmentItem'>;
  onClose(): void;
  /** Opens the page with the other choices, unless the sheet is above it already. */
  onOthers?: () => void;
  /** The caller closes the sheet. */
  onConfirmed(detail: RetailFulfillmentDetail): void;
};

/** The customer reviews the inspection results and confirms the item. Then it can be shipped. */
export function WarehouseInboundConfirmationSheet({
  detail,
  repository = mobileRepositories.retail,
  onClose,
  onOthers = () => openPage(managePage(detail.item.id)),
  onConfirmed,
}: Props) {
  const language = useLanguage();
  // Indexed directly because `language` is also needed to write the deadline.
  const text = TEXTS[language];
  const { item, fulfillment } = detail;
  const { orderId, version, decisionDeadlineAt } = fulfillment;
  // Belongs to the results on screen, so `reload` takes it back.
  const [isReviewed, setReviewed] = useState(false);

  const results = useLoad(['intake results', orderId, item.id], async () => {
    // Turns a repository without this method into a failed load, which keeps the confirmation
    // locked.
    if (!repository.listServiceDeliveries) throw new Error('INSPECTION_RESULTS_UNAVAILABLE');
    return resultsOf(await repository.listServiceDeliveries(orderId), item.id);
  });

  const latest = useLatest();
  /** Maybe only the answer was lost. */
  const confirmedAnyway = async () => {
    // A failed lookup counts as no proof of success. It must not reject, or its error would
    // replace that of the confirmation.
    const current = await repository.getFulfillmentItem(item.id).catch(() => undefined);
    // Only this status shows that the confirmation took effect. An item in another state gives
    // undefined, and the first error stands.
    return current?.fulfillment.status === 'ready_for_consolidation' ? current : undefined;
  };
  const confirmation = useCommand(async () => {
    const ticket = latest.begin();
    // If the request fails, the item is looked up once more. When it is already confirmed, the
    // looked-up detail takes the place of the lost answer; otherwise the original error is thrown
    // again and becomes `confirmation.failure`.
    const confirmed = await repository
      .chooseItemConsolidation({ orderItemId: item.id, expectedVersion: version })
      .catch(async (error: unknown) => (await confirmedAnyway()) ?? Promise.reject(error));
    // The caller is told only while the ticket of this attempt is still current.
    if (ticket.isCurrent()) onConfirmed(confirmed);
  });
  const { busy } = confirmation;

  // The comparison is strict, so the item can no longer be confirmed at the very moment of the
  // deadline.
  const isInTime = readDate(decisionDeadlineAt ?? '') > useClock(true, 30_000);
  // Tells a repository that cannot list deliveries apart from a request that went wrong.
  const unread = repository.listServiceDeliveries ? text.unread : text.unavailable;
  // A refused confirmation outranks a load error. The load error is held back during loading, so a
  // retry does not leave the old message standing.
  const error = confirmation.failure ? text.refused : !results.loading && results.error ? unread : '';
  // An error locks the checkbox as well as the button. After a refusal, `reload` is therefore the
  // way back to a review.
  const canReview = !busy && !results.loading && !error;
  // The deadline is checked here and not in `canReview`: a late customer may still tick the box,
  // but cannot confirm.
  const canConfirm = canReview && isReviewed && isInTime;

  // Keeps the sheet open until the running confirmation is answered, so that its result or failure
  // has a place to appear.
  const close = () => {
    if (!busy) onClose();
  };
  // The sheet is asked to close before the other page opens. The button is disabled while busy, so
  // `close` does not refuse at that point.
  const showOthers = () => {
    close();
    onOthers();
  };
  // Unticks the box because the new results may differ from those that were reviewed. Dismissing
  // the refusal is needed too, as `error` would otherwise keep the checkbox locked after a
  // successful load.
  const reload = () => {
    setReviewed(false);
    confirmation.dismiss();
    results.retry();
  };

  // The error and the notice about the deadline are independent, so both can stand above the
  // buttons at once.
  const footer = (
    <View style={styles.footer}>
      {error !== '' && <Failure message={error} retry={text.reload} onRetry={reload} />}
      {!isInTime && <Text style={[sheet.text, styles.late]}>{text.late}</Text>}
      <Choice
        role="checkbox"
        label={text.reviewed}
        chosen={isReviewed}
        disabled={!canReview}
        onPress={() => setReviewed(!isReviewed)}
        style={[styles.review, !canReview && styles.faded]}
      >
        <WarehouseCheckbox checked={isReviewed} />
        <Text style={[sheet.text, styles.reviewed]}>{text.reviewed}</Text>
      </Choice>
      <Pressable
        role="button"
        disabled={!canConfirm}
        onPress={() => void confirmation.run()}
        style={[styles.confirm, !canConfirm && styles.faded]}
      >
        <Text style={[sheet.strong, styles.label]}>{busy ? text.confirming : text.confirm}</Text>
      </Pressable>
      <Pressable role="button" disabled={busy} onPress={showOthers} style={styles.later}>
        <Text style={[sheet.text, styles.label]}>{text.later}</Text>
      </Pressable>
    </View>
  );
  // Results that are present stay in view, and the loading text appears only when there are none.
  // A failure is shown in the footer, next to the buttons that it locks.
  return (
    <WarehouseDetailSheet title={text.title} closeLabel={text.close} onClose={close} footer={footer}>
      <SheetBody>
        <View>
          <Text style={sheet.strong}>{item.title}</Text>
          <Text style={sheet.quiet}>{`${item.spec} · ${text.quantity} ${item.quantity}`}</Text>
        </View>
        <View style={styles.notice}>
          <Text style={sheet.strong}>{text.complete}</Text>
          <Text style={sheet.quiet}>{text.advice}</Text>
          <Text style={sheet.text}>
            {text.deadline + (writeDate(decisionDeadlineAt ?? '', '7/6/2026, 4:05:09 PM', language) || text.noDeadline)}
          </Text>
          <Text style={sheet.quiet}>{text.afterwards}</Text>
        </View>
        {results.data ? <Results {...results.data} /> : results.loading && <Text style={sheet.quiet}>{text.loading}</Text>}
      </SheetBody>
    </WarehouseDetailSheet>
  );
}

type InspectionResults = { photos: string[]; notes: string[] };

/** The photos and notes of an item's completed services. */
function resultsOf(deliveries: ServiceDelivery[], itemId: string): InspectionResults {
  // Both conditions must hold. A service of this item that is still `PROCESSING` is left out, and
  // so is a `COMPLETED` one of another item in the same order.
  const completed = deliveries.filter(({ orderItemId, status }) => orderItemId === itemId && status === 'COMPLETED');
  // The set shows a photo once even if several deliveries refer to it, and `Results` relies on
  // that because the URL is its React key. Empty notes are dropped, but equal notes are kept.
  return {
    photos: [...new Set(completed.flatMap(photoUrls))],
    notes: completed.map(({ resultNote }) => resultNote).filter(Boolean),
  };
}

/**
 * The keys of the notes include the index, since two services may carry the same words.
 */
function Results({ photos, notes }: InspectionResults) {
  const { photo } = TEXTS[useLanguage()];
  return (
    <>
      {photos.length > 0 && (
        <View style={styles.photos}>
          {photos.map((url) => (
            <Image
              key={url}
              source={resolveMediaSource(url)}
              accessibilityLabel={photo}
              contentFit="cover"
              style={styles.photo}
            />
          ))}
        </View>
      )}
      {notes.map((note, index) => (
        <Text key={`${index}:${note}`} style={sheet.text}>
          {note}
        </Text>
      ))}
    </>
  );
}

const TEXTS = texts({
  title: ['Confirm warehouse intake', '确认入库'],
  close: ['Close confirmation', '关闭确认窗口'],
  quantity: ['Qty', '数量'],
  complete: ['Inspection and required services complete', '质检与必要服务已完成'],
  advice: [
    'Review the results and choose shipping, storage or return before the deadline. After confirmation you can select this item to submit a parcel; freight is confirmed separately.',
    '请核对质检结果，并在截止时间前选择发货、存仓或退货。确认后即可勾选商品提交包裹，运费将在提交时单独确认。',
  ],
  deadline: ['Decision deadline: ', '确认截止：'],
  noDeadline: ['Unavailable', '待核对'],
  afterwards: [
    'Items without a decision enter the automatic return process after the deadline.',
    '逾期未选择会进入自动退货流程。',
  ],
  loading: ['Loading inspection results…', '正在读取质检结果…'],
  photo: ['Inspection photo', '质检照片'],
  unavailable: ['Inspection results are unavailable. Please retry.', '暂时无法读取质检结果，请刷新重试。'],
  unread: ['Could not load inspection results. Retry before confirming.', '质检结果读取失败，请重试后确认。'],
  refused: [
    'Confirmation failed or the item changed. Close this window and refresh the order.',
    '订单状态已变化或确认未完成。请关闭窗口，刷新订单后重试。',
  ],
  reload: ['Retry loading', '重试读取'],
  late: ['The decision period has ended. Refresh the order status.', '确认时间已到，请返回并刷新订单状态。'],
  reviewed: ['I have reviewed the item and inspection results', '我已核对商品及质检结果'],
  confirm: ['Confirm and prepare shipment', '确认入库，准备发货'],
  confirming: ['Confirming…', '确认中…'],
  later: ['Decide later / other options', '稍后决定 / 查看其他选项'],
});

/**
 * Shared by the confirm button and the one below it. `as const` keeps 'center' a literal type,
 * which the style types require.
 */
const control = { minHeight: 48, paddingHorizontal: 16, alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  notice: { padding: 12, gap: 8, borderRadius: 10, backgroundColor: NOTICE_BACKGROUND },
  photos: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  photo: { width: 96, height: 96, borderRadius: 6, backgroundColor: warehouseColors.canvas },
  late: { color: warehouseColors.overdue },
  review: { minHeight: 44, gap: 10, flexDirection: 'row', alignItems: 'center' },
  reviewed: { flex: 1 },
  footer: { gap: 8 },
  confirm: { ...control, borderRadius: 8, backgroundColor: warehouseColors.accent },
  faded: { opacity: 0.45 },
  later: control,
  label: { paddingVertical: 8, textAlign: 'center' },
});
