/*
 * Explains why a route can't carry the parcel and lets the customer take out items until it can.
 * The check is loaded under a key of route, item ids and destination, so removing an item, which
 * the parent does in its own state, changes `items` and leads to a new check. The answer gives
 * refused items, unverified items and a reason for the route as a whole; without an answer, the
 * reason stored with the route is used. Removed items are remembered here, because they are gone
 * from `items` but can still be restored.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { ShipmentRoute, ShipmentRouteDiagnosis } from '@/core/contracts/shipping';
import { type Language, texts } from '@/core/rules/texts';
import { routeNameOf } from '@/features/shipment/routes/routeTexts';
import { shipmentUnavailableReason } from '@/features/shipment/rules/failures';
import { Image } from '@/platform/image';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { ShipmentButton } from '@/ui/shipment/controls';
import { ShipmentErrorDialog } from '@/ui/shipment/ShipmentErrorDialog';
import { ShipmentFormPage } from '@/ui/shipment/ShipmentFormPage';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

/** An item of the shipment, as the warehouse shows it. */
export type RouteIssueItem = { id: string; title: string; spec?: string; image: string; quantity: number };

type Props = {
  /** A route that can't carry the parcel. */
  route: ShipmentRoute;
  /**
   * The items selected now. The parent must shrink and extend this list on onRemoveItem and
   * onRestoreItem, since both the check and the rows follow it.
   */
  items: readonly RouteIssueItem[];
  /**
   * Goes into the key of the check and nowhere else; `load` itself gets just the route id.
   */
  destination: string;
  /**
   * Without it no check runs, and the page keeps to the reason stored with the route.
   */
  load?(routeId: string): Promise<ShipmentRouteDiagnosis>;
  onClose(): void;
  onEditAddress(): void;
  onReviewItems(): void;
  onRemoveItem(itemId: string): void;
  onRestoreItem(itemId: string): void;
};

/** Checks a route again for the selected items, and lets the customer take out what it refuses. */
export function ShipmentRouteIssues({ route, items, destination, load, ...props }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // Whole items and not just ids, as the title and the quantity are still shown after the parent
  // has dropped them. The list is lost when the page closes.
  const [removed, setRemoved] = useState<RouteIssueItem[]>([]);
  const ids = items.map(({ id }) => id);
  // The key names what the answer depends on. Without the ids, removing an item would leave the
  // old answer in place. The check is disabled while `load` is missing, which is what the `!`
  // relies on, and when no items are left. In the latter case `keepOnNewKey` is off too, so the
  // former answer isn't asked to stay.
  const check = useLoad(['route issues', route.routeId, ids, destination], () => load!(route.routeId), {
    enabled: load !== undefined && ids.length > 0,
    keepOnNewKey: ids.length > 0,
  });
  const { loading: busy, failed, error } = check;
  const hasFailed = failed || Boolean(error);
  // After a failure, data that is still held is ignored, because it may belong to an earlier
  // check. The rows then disappear, and the explanation comes from the route's own reason.
  const diagnosis = hasFailed ? undefined : check.data;
  const issues = diagnosis?.parcelIssues ?? [];
  // False as well while there is no answer, so by itself it doesn't mean that the check refused
  // the route.
  const isEligible = diagnosis?.eligible ?? false;
  const { reason, isAddress, explanation } = explain(route, diagnosis, language);
  // No check is running, no single item is to blame, and the route isn't known to be free. This is
  // also true after a failure, therefore the hint to choose another route asks for `hasFailed` as
  // well.
  const isSettled = !busy && issues.length === 0 && !isEligible;

  // Remembers the item before the parent drops it. The update starts from the latest list and
  // looks for the id, so two quick presses don't list the item twice.
  const remove = (item: RouteIssueItem) => {
    setRemoved((list) => (list.some(({ id }) => id === item.id) ? list : [...list, item]));
    props.onRemoveItem(item.id);
  };
  // The reverse of `remove`. The parent selects the item again, its id returns to the key, and the
  // route is checked with it.
  const restore = (item: RouteIssueItem) => {
    props.onRestoreItem(item.id);
    setRemoved((list) => list.filter(({ id }) => id !== item.id));
  };
  // Turns issues into items: the unverified ones for true, the refused ones for false, so an issue
  // lands in one group or the other. An issue with parcelId 'p2' gives the item with id 'p2'. If
  // there is none, `?? []` makes flatMap drop it, so the row of a removed item goes away even
  // while the old answer is still shown.
  const rowsFor = (isVerification: boolean) =>
    issues
      .filter((issue) => (issue.reason === 'ATTRIBUTES_UNAVAILABLE') === isVerification)
      .flatMap(({ parcelId }) => items.find(({ id }) => id === parcelId) ?? []);
  // An empty group gives false, and so no heading. The remove links are disabled during a check,
  // as the rows may still come from the answer before it.
  const group = (title: string, rows: RouteIssueItem[], note?: string) =>
    rows.length > 0 && (
      <View style={styles.group}>
        <Text role="heading" style={s.title}>
          {title}
        </Text>
        {rows.map((item) => (
          <IssueRow key={item.id} item={item} note={note} disabled={busy} onRemove={() => remove(item)} />
        ))}
      </View>
    );

  // The link to retry waits until no check is running, so it can't start a second one over the
  // first. The button for reviewing items appears when the reason contains ATTRIBUTE, CATEGORY or
  // RESTRICT and there are no issues of single items, because those would have rows with their own
  // links.
  return (
    <ShipmentFormPage
      title={text.title}
      backLabel={text.close}
      headerDivider={false}
      onBack={props.onClose}
      footer={<ShipmentButton onPress={props.onClose}>{text.others}</ShipmentButton>}
    >
      <View style={styles.page}>
        <View style={s.summary}>
          <Text style={s.strong}>{routeNameOf(route)}</Text>
          <Text style={s.muted}>{text.count(countIssues(diagnosis))}</Text>
        </View>
        <Text style={s.muted}>{text.explanation}</Text>
        {busy && <ActivityIndicator accessibilityLabel={text.checking} color={colors.ink} />}
        <View style={[s.notice, styles.notice]}>
          <Text style={s.body}>{isEligible ? text.eligible : explanation}</Text>
          {isSettled && !isAddress && !hasFailed && <Text style={s.muted}>{text.chooseAnother}</Text>}
          {isAddress && <TextLink text={text.address} label={text.addressLabel} onPress={props.onEditAddress} />}
        </View>
        {group(text.refused, rowsFor(false))}
        {group(text.unverified, rowsFor(true), text.verification)}
        {removed.length > 0 && (
          <View style={styles.group}>
            <Text role="heading" style={s.title}>
              {text.removed}
            </Text>
            <Text style={s.muted}>{text.kept}</Text>
            {removed.map((item) => (
              <View key={item.id} style={styles.removed}>
                <Text style={[s.body, s.grow]}>{`${item.title} × ${item.quantity}`}</Text>
                <TextLink text={text.undo} label={text.undoLabel(item.title)} onPress={() => restore(item)} />
              </View>
            ))}
            {items.length === 0 && <Text style={s.body}>{text.nothingLeft}</Text>}
          </View>
        )}
        <ShipmentErrorDialog message={hasFailed ? text.failed : ''} />
        {hasFailed && !busy && <TextLink text={text.retry} label={text.retryLabel} onPress={check.retry} />}
        {isSettled && /ATTRIBUTE|CATEGORY|RESTRICT/.test(reason) && (
          <ShipmentButton secondary onPress={props.onReviewItems}>
            {text.reviewItems}
          </ShipmentButton>
        )}
      </View>
    </ShipmentFormPage>
  );
}

/** The reason of the check counts. The route's own detail helps only as long as it is about the same thing. */
function explain(route: ShipmentRoute, diagnosis: ShipmentRouteDiagnosis | undefined, language: Language) {
  // Narrows the route to the refused kind, since an eligible one has no reason to read.
  const own = route.eligible ? undefined : route;
  // An empty reason is skipped like a missing one. If the check says 'A' and the route 'B', the
  // result is 'A'; without an answer it is 'B'; with neither it is an empty text, which matches no
  // pattern.
  const reason = diagnosis?.reason || own?.reason || '';
  const isAddress = /DESTINATION|POSTAL|ADDRESS/.test(reason);
  // Decides whether the stored detail has to be dropped. If the check says 'POSTAL_CODE' and the
  // route was stored with 'WEIGHT', this is true and the detail about weight isn't shown next to
  // an address problem. With 'DESTINATION_UNAVAILABLE' stored, the detail stays.
  const isOther = reason === 'ATTRIBUTES_UNAVAILABLE' || (isAddress && own?.reason !== 'DESTINATION_UNAVAILABLE');
  const detail = isOther ? undefined : own?.reasonDetail;
  return { reason, isAddress, explanation: shipmentUnavailableReason(reason, detail, language) };
}

/**
 * Counts different reasons and not items: three items with two reasons between them make 2.
 * Without any issues the result is 0 for an eligible route and otherwise 1, for the refusal of the
 * route as a whole. A missing answer counts as 1 too.
 */
function countIssues(diagnosis?: ShipmentRouteDiagnosis): number {
  // Without a diagnosis the set is built from undefined, which gives an empty set and no error.
  const reasons = new Set(diagnosis?.parcelIssues.map(({ reason }) => reason));
  return reasons.size || (diagnosis?.eligible ? 0 : 1);
}

/**
 * `note` is set for items that await verification and is missing for refused ones.
 */
type RowProps = { item: RouteIssueItem; note?: string; disabled: boolean; onRemove(): void };

function IssueRow({ item, note, disabled, onRemove }: RowProps) {
  const text = useTexts(TEXTS);
  const { title, spec, image, quantity } = item;
  // A missing `spec` is filtered out together with its separator: 'Red · Qty 2' becomes 'Qty 2'.
  return (
    <View style={styles.row}>
      <Image aria-hidden source={resolveMediaSource(image)} contentFit="cover" style={styles.picture} />
      <View style={s.grow}>
        <Text style={s.strong}>{title}</Text>
        <Text style={s.muted}>{[spec, `${text.quantity} ${quantity}`].filter(Boolean).join(' · ')}</Text>
        {note && <Text style={s.muted}>{note}</Text>}
        <TextLink
          text={text.remove}
          label={text.removeLabel(title)}
          disabled={disabled}
          color={colors.overdue}
          onPress={onRemove}
        />
      </View>
    </View>
  );
}

/**
 * `label` is what a screen reader says. It can name the item, which `text` doesn't: several links
 * on the page may all read 'Undo'.
 */
type LinkProps = { text: string; label: string; disabled?: boolean; color?: string; onPress(): void };

/**
 * A text that acts as a button. Without `color` the last style entry is false, which React Native
 * skips, so the text keeps the look of the styles before it.
 */
const TextLink = ({ text, label, disabled = false, color, onPress }: LinkProps) => (
  <Pressable role="button" aria-label={label} disabled={disabled} onPress={onPress} style={styles.link}>
    <Text style={[s.body, styles.underlined, color !== undefined && { color }]}>{text}</Text>
  </Pressable>
);

/**
 * `failed` says that the selection is unchanged. This holds because a failed check calls neither
 * onRemoveItem nor onRestoreItem; just a press on a link does.
 */
const TEXTS = texts({
  title: ['Route Availability', '线路可用性'],
  close: ['Close route issues', '关闭线路问题'],
  others: ['View other routes', '查看其他线路'],
  count: [(count: number) => `${count} ${count === 1 ? 'issue' : 'issues'} to resolve`, (count) => `${count} 个问题待处理`],
  explanation: [
    'Availability is recalculated for this shipment using published route coverage and limits.',
    '根据本次运单和已发布的线路覆盖范围及限制重新核对可用性。',
  ],
  checking: ['Checking route restrictions', '正在核对线路限制'],
  eligible: [
    'No restrictions were found in this check. Review the current shipping options for a confirmed quotation.',
    '本次核对未发现限制，请返回运输方案核对当前报价。',
  ],
  chooseAnother: ['Choose another quoted route or contact Velmora support.', '请选择其他已有报价的线路或联系 Velmora 客服。'],
  address: ['Change address →', '更改地址 →'],
  addressLabel: ['Change shipping address', '修改收货地址'],
  refused: ['Items not accepted on this route', '此线路不接受的商品'],
  unverified: ['Items requiring verification', '需要核实的商品'],
  verification: [
    'Logistics attributes are awaiting warehouse verification. Contact support to request a review, then refresh the available routes.',
    '物流属性待仓库核验。请联系客服安排核验，完成后刷新即可重新选择线路。',
  ],
  quantity: ['Qty', '数量'],
  remove: ['Remove from shipment', '从本次运单移除'],
  removeLabel: [(title: string) => `Remove ${title} from shipment`, (title) => `从本次运单移除 ${title}`],
  removed: ['Removed from this shipment', '已从本次运单移除'],
  kept: ['These items remain in your warehouse.', '这些商品仍保留在仓库中。'],
  undo: ['Undo', '撤销'],
  undoLabel: [(title: string) => `Undo removing ${title}`, (title) => `撤销移除 ${title}`],
  nothingLeft: [
    'No items are selected. Undo a removal or return to choose items.',
    '当前未选择商品，请撤销移除或返回重新选择商品。',
  ],
  failed: [
    'The current item restrictions could not be verified. Your shipment selection is unchanged.',
    '暂时无法核实当前商品限制，本次发货选择未改变。',
  ],
  retry: ['Try again', '重试'],
  retryLabel: ['Retry route check', '重试线路核对'],
  reviewItems: ['Review selected items', '核对所选商品'],
});

/**
 * `alignSelf` keeps a link as wide as its text, so the empty rest of the line doesn't react to a
 * press, and `minHeight` gives it a height of 44 to touch.
 */
const styles = StyleSheet.create({
  page: { padding: 16, gap: 16 },
  notice: { borderRadius: 10 },
  group: { gap: 12 },
  row: { gap: 12, flexDirection: 'row' },
  picture: { width: 64, height: 64, borderRadius: 8, backgroundColor: colors.canvas },
  removed: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  link: { minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start' },
  underlined: { textDecorationLine: 'underline' },
});
