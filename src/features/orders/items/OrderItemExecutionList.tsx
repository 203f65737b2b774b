/*
 * Joins the items of an order with their fulfillment records, warehouse evidence and service
 * deliveries, and draws one block per item that has any of these. The records come from one hook,
 * and its refresh is called again after an intake or a service purchase so that the blocks show
 * the new state. Two sheets are opened from here, one to confirm intake and one to buy services,
 * and each is open as long as its state holds a value. A summary of the progress is also reported
 * to the parent. Nothing is drawn if the repository can't list executions.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';
import type {
  RetailFulfillmentDetail,
  RetailItemExecution,
  RetailItemService,
  RetailOrderRepository,
} from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { texts } from '@/core/rules/texts';
import { progressLabel } from '@/features/orders/items/executionStatus';
import { ItemProgress } from '@/features/orders/items/ItemProgress';
import { itemStyles } from '@/features/orders/items/itemStyles';
import { OrderServiceResults } from '@/features/orders/items/OrderServiceResults';
import { OrderWarehouseEvidenceView } from '@/features/orders/items/OrderWarehouseEvidenceView';
import { ServicePurchaseSheet } from '@/features/orders/items/ServicePurchaseSheet';
import { useItemRecords } from '@/features/orders/items/useItemRecords';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { WarehouseInboundConfirmationSheet } from '@/features/warehouse/sheets/WarehouseInboundConfirmationSheet';
import { LinkButton, Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLanguage } from '@/ui/hooks/useTexts';

/**
 * The id is the order item id, by which executions, evidence, deliveries and services are all
 * matched. The title is used for display.
 */
type Item = { id: string; title: string };

type Props = {
  /**
   * Also serves as the key of the inner component. Switching to another order therefore remounts
   * it, and open sheets or a paid notice of the previous order can't carry over.
   */
  orderId: string;
  /**
   * Sets the order of the blocks within each of the two groups below. Records whose order item id
   * isn't in this list are not shown.
   */
  items: Item[];
  repository: RetailOrderRepository;
  /** Leave it out to hide the records of the warehouse. */
  warehouse?: WarehouseRepository;
  /**
   * The ordered services of all items together. They are filtered per item further down and give
   * the deliveries their names and quantities. Leaving them out counts as an empty list.
   */
  services?: RetailItemService[];
  /** When it changes, the items have changed with the order, and are read again at once. */
  orderVersion?: number;
  /** The order is completed or cancelled. */
  isOver: boolean;
  /** Called with one label for all items, or null if there is none, and with what is known about each. */
  onProgress?: (label: string | null, executions: RetailItemExecution[] | undefined) => void;
};

/** Shows how far each item of an order is, and what the customer can do now. */
export const OrderItemExecutionList = (props: Props) =>
  props.repository.listItemExecutions ? <Items key={props.orderId} {...props} /> : null;

function Items({ orderId, items, repository, warehouse, services = [], orderVersion, isOver, onProgress }: Props) {
  const language = useLanguage();
  const text = TEXTS[language];
  // The executions are kept apart from the rest because they have their own loading and error
  // state. Evidence and deliveries stay in results, and isPartial tells that some of them are
  // missing, so a failure there doesn't replace the progress with an error.
  const { executions, refresh, ...results } = useItemRecords({ orderId, orderVersion, isOver, repository, warehouse });
  const { loading, error } = executions;
  // Empty until data has arrived, so everything below can work with a list. The callback still
  // receives the raw data, where undefined differs from an empty list.
  const rows = executions.data ?? [];

  // After an error the label is null even if older rows are still present, so that the parent
  // doesn't present an outdated summary as current.
  const progress = error ? null : progressLabel(rows, items, language);
  // As an effect event, this sees the latest onProgress without making it a dependency. A parent
  // that passes a new inline function on each render therefore doesn't trigger a new report, which
  // could otherwise end in a loop if the report sets state there.
  const report = useEffectEvent(() => onProgress?.(progress, executions.data));
  // Reports on mount and again when the label or the data changes. The data must be listed too,
  // because it can change while the label stays the same.
  useEffect(() => report(), [progress, executions.data]);

  // The details that passed the check in lookup. Setting it opens the intake sheet, and undefined
  // closes it.
  const [intake, setIntake] = useState<RetailFulfillmentDetail>();
  const [serviceItem, setServiceItem] = useState<Item>();
  /** The item for which a service was just paid. */
  const [servedId, setServedId] = useState<string>();
  // Clears the paid notice of an earlier purchase first, so that it isn't mistaken for the result
  // of the purchase that is about to start.
  const addServices = (item: Item) => {
    setServedId(undefined);
    setServiceItem(item);
  };
  // Reads the item again before opening the intake sheet, since the status in the list may be
  // outdated by the time the button is pressed. If the item can't be confirmed, the list is
  // refreshed and the error makes the command fail, which shows the unavailable notice. One
  // command serves all items, so its busy state disables the intake button of every block.
  const lookup = useCommand(async (itemId: string) => {
    const detail = await repository.getFulfillmentItem(itemId);
    // Both ids must match, so that a sheet is never opened for a different item or for an item of
    // another order.
    const isSameItem = detail.item.id === itemId && detail.fulfillment.orderId === orderId;
    // Returning here skips the refresh and the error below, which are meant for the refused case.
    if (isSameItem && detail.allowedActions.includes('choose_consolidation')) return setIntake(detail);
    refresh();
    throw new Error('INTAKE_UNAVAILABLE');
  });

  // Finds at most one execution per item but keeps all evidence and deliveries, as an item can
  // have several of each. The execution is undefined if no row matches.
  const blocks = items.map((item) => ({
    item,
    execution: rows.find(({ orderItemId }) => orderItemId === item.id),
    evidence: results.evidence.filter(({ orderItemId }) => orderItemId === item.id),
    deliveries: results.deliveries.filter(({ orderItemId }) => orderItemId === item.id),
  }));
  // Items with progress come first, followed by those that have other records only. If B has just
  // one evidence entry, A has an execution and C has nothing, the order B, A, C is shown as A, B,
  // and C is left out.
  const withProgress = blocks.filter(({ execution }) => execution);
  // Without an execution the status is unknown, but evidence or results that exist are still worth
  // showing. These blocks get a text in place of the progress, and hence no buttons for intake or
  // services.
  const withoutProgress = blocks.filter(
    ({ execution, evidence, deliveries }) => !execution && evidence.length + deliveries.length > 0,
  );
  // Both methods are optional in the repository. Buying needs the options as well as the purchase
  // itself, so with one of them missing the button isn't offered at all.
  const canBuyServices = Boolean(repository.getServicePurchaseOptions && repository.purchaseService);

  return (
    <View style={itemStyles.section}>
      <View style={itemStyles.titleRow}>
        <Text role="heading" style={ui.heading}>
          {text.title}
        </Text>
        <LinkButton label={text.refresh} disabled={loading} onPress={refresh} />
      </View>
      {error ? <Notice style={receiptLayout.notice} message={text.failed} /> : null}
      {results.isPartial && <Notice style={receiptLayout.notice} message={text.partial} />}
      {withProgress.length === 0 && loading && <Text style={ui.muted}>{text.loading}</Text>}
      {withProgress.length === 0 && !loading && !error && <Text style={ui.muted}>{text.none}</Text>}
      {lookup.failure && <Notice style={receiptLayout.notice} message={text.unavailable} />}

      {[...withProgress, ...withoutProgress].map(({ item, execution, evidence, deliveries }) => (
        <View key={item.id} testID={`fulfillment-item-${item.id}`} style={itemStyles.block}>
          <Text style={itemStyles.title}>{item.title}</Text>
          {execution ? (
            <ItemProgress
              execution={execution}
              busy={lookup.busy}
              onIntake={() => void lookup.run(item.id)}
              onServices={canBuyServices ? () => addServices(item) : undefined}
            />
          ) : (
            <Text style={ui.muted}>{text.unknown}</Text>
          )}
          {item.id === servedId && <Notice style={receiptLayout.notice} message={text.paid} />}
          <OrderWarehouseEvidenceView rows={evidence} />
          {deliveries.length > 0 && (
            <OrderServiceResults
              services={services.filter(({ orderItemId }) => orderItemId === item.id)}
              deliveries={deliveries}
              onRefresh={refresh}
            />
          )}
        </View>
      ))}

      {intake && (
        <WarehouseInboundConfirmationSheet
          key={intake.item.id}
          detail={intake}
          repository={repository}
          onClose={() => setIntake(undefined)}
          onConfirmed={() => {
            // Closes the sheet before reading again, because the details it was opened with are
            // outdated once the intake is confirmed.
            setIntake(undefined);
            refresh();
          }}
        />
      )}
      {serviceItem && (
        <ServicePurchaseSheet
          key={serviceItem.id}
          orderId={orderId}
          item={serviceItem}
          repository={repository}
          onClose={() => setServiceItem(undefined)}
          onPurchased={() => {
            // Remembers the item so that its block shows the paid notice. The id can still be read
            // here, since clearing serviceItem takes effect with the next render.
            setServedId(serviceItem.id);
            setServiceItem(undefined);
            refresh();
          }}
        />
      )}
    </View>
  );
}

const TEXTS = texts({
  title: ['Item fulfillment', '商品履约进度'],
  refresh: ['Refresh fulfillment', '刷新履约'],
  failed: ['Item fulfillment could not be loaded. Refresh to retry.', '商品履约暂时无法读取，请刷新重试。'],
  partial: [
    'Some warehouse evidence or service results could not be loaded. Refresh fulfillment to retry.',
    '部分仓库证据或服务结果读取失败，请刷新履约重试。',
  ],
  loading: ['Loading fulfillment…', '正在读取履约记录…'],
  none: ['Fulfillment records are not available yet.', '暂未生成商品履约记录。'],
  unavailable: [
    'Confirmation is unavailable or the item changed. Refresh fulfillment and retry.',
    '确认入口暂不可用或状态已变化，请刷新履约后重试。',
  ],
  paid: [
    'Your service is paid. Its result will appear here when the warehouse has finished.',
    '增值服务已付款，仓库完成后结果会显示在这里。',
  ],
  unknown: [
    'Fulfillment progress is unavailable. Existing warehouse and service results are shown below.',
    '履约进度暂不可用，已交付的仓库和服务结果如下。',
  ],
});
