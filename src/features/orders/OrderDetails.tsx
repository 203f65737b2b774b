/*
 * Draws the page of an order as one scrolling receipt: status, sums, items, progress, recipient
 * and actions. The amounts and items come straight from the order, while the progress of the items
 * comes from OrderItemExecutionList. It reports through onProgress, the two states here keep the
 * report, and from them it reaches the heading at the top and the refund parts in OrderActions at
 * the end. What the parent passes for the actions goes through unchanged.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { RetailItemExecution, RetailItemNote, RetailOrderDetail, RetailOrderRepository } from '@/core/contracts/retail';
import { writeDate } from '@/core/rules/dates';
import { ORDER_STATES } from '@/core/rules/retailStates';
import { texts } from '@/core/rules/texts';
import { AmountRow, TotalRow } from '@/features/orders/AmountRow';
import { OrderItemExecutionList } from '@/features/orders/items/OrderItemExecutionList';
import { OrderActions } from '@/features/orders/OrderActions';
import { OrderedItem } from '@/features/orders/OrderedItem';
import { piecesOf } from '@/features/orders/orderFacts';
import { retailStatusLabels } from '@/features/orders/orderStatus';
import { orderPageMoney, recipientOf } from '@/features/orders/orderView';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { writeClipboard } from '@/platform/clipboard';
import { Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

type Props = {
  detail: RetailOrderDetail;
  instructions: RetailItemNote[];
  /**
   * Only adds a notice with a retry below the items; the items are still drawn.
   */
  notesError: boolean;
  onRetryNotes: () => void;
  repository: RetailOrderRepository;
  busy: boolean;
  error: boolean;
  onPay: () => void;
  onCancel: () => void;
  /** Undefined if the repository has no refunds. */
  onRefund: (() => void) | undefined;
};

/** An order after its payment. */
export function OrderDetails({ instructions, notesError, onRetryNotes, repository, ...actions }: Props) {
  // detail stays inside actions because OrderActions needs it whole. A prop added above also
  // travels there unless it is taken out by name.
  const { order } = actions.detail;
  const text = useTexts(TEXTS);
  const statusLabels = useTexts(retailStatusLabels);
  // Replaces the status label in the heading, but only for statuses marked as in progress. With
  // null or an empty text the heading falls back to the label.
  const [progress, setProgress] = useState<string | null>(null);
  // Stays undefined until the list reports. While the order is being booked the list isn't drawn,
  // so no report arrives, and OrderActions judges a refund by allowedActions until one does.
  const [executions, setExecutions] = useState<RetailItemExecution[]>();
  // Added to the normal 16 of padding: a space of 34 gives 50 below the last line.
  const bottom = useFixedFooterSpace();
  const { status, currency, items, itemServices } = order;
  // The order's totals are in minor units of its one currency, so each sum in the summary has to
  // pass through here.
  const money = (minor: number) => orderPageMoney(minor, currency);
  // Name and place fall back separately: an order with a name but no place shows the name above
  // the general address text.
  const recipient = recipientOf(order);
  // Shared by the subtotal and the heading of the items, so both show the same count.
  const pieces = piecesOf(items);
  // Subtotal, service fee and payable total always appear, and the other sums only above zero. The
  // discount is stored as a positive number, so the minus sign is put in front here. The note on
  // fees needs a partial refund: with 1000 payable it shows at 900 refunded and goes at 1000.
  return (
    <ScrollView contentContainerStyle={[receiptLayout.content, { paddingBottom: 16 + bottom }]}>
      <View style={receiptLayout.status}>
        <Text role="heading" style={receiptLayout.statusTitle}>
          {(ORDER_STATES[status].isInProgress && progress) || statusLabels[status]}
        </Text>
        <View style={receiptLayout.orderRow}>
          <Text style={receiptLayout.orderNo}>{text.orderNo}</Text>
          <Text selectable style={receiptLayout.orderNo}>
            {order.orderNo}
          </Text>
          <Pressable
            role="button"
            aria-label={text.copyOrderNo}
            hitSlop={8}
            onPress={() => void writeClipboard(order.orderNo).catch(() => {})}
            style={receiptLayout.copy}
          >
            <MaterialIcon name="content-copy" size={16} color={commerceColors.muted} />
          </Pressable>
        </View>
      </View>

      <View style={receiptLayout.summary}>
        <Text role="heading" style={receiptLayout.title}>
          {text.summary}
        </Text>
        <AmountRow label={text.subtotal(pieces)} value={money(order.merchandiseTotalMinor)} />
        {order.discountTotalMinor > 0 && (
          <AmountRow discount label="Coupon discount" value={`-${money(order.discountTotalMinor)}`} />
        )}
        <AmountRow label={text.serviceFee} value={money(order.serviceFeeTotalMinor)} />
        {order.inspectionFeeTotalMinor > 0 && (
          <AmountRow label={text.inspectionFee} value={money(order.inspectionFeeTotalMinor)} />
        )}
        {order.shippingFeeTotalMinor > 0 && <AmountRow label={text.shippingFee} value={money(order.shippingFeeTotalMinor)} />}
        <Text style={receiptLayout.freight}>{text.freight}</Text>
        <TotalRow label={text.payableTotal} value={money(order.payableTotalMinor)} />
        {order.refundedTotalMinor > 0 && (
          <>
            <AmountRow label={text.refunded} value={money(order.refundedTotalMinor)} />
            {order.refundedTotalMinor < order.payableTotalMinor && <Text style={receiptLayout.freight}>{text.feesStay}</Text>}
          </>
        )}
      </View>

      <View style={receiptLayout.items}>
        <Text role="heading" style={receiptLayout.title}>
          {text.items(pieces)}
        </Text>
        {items.map((item) => (
          <OrderedItem key={item.id} item={item} services={itemServices} notes={instructions} currency={currency} />
        ))}
        {notesError && <Notice style={receiptLayout.notice} message={text.notesFailed} onRetry={onRetryNotes} />}
      </View>

      {!order.isBeingBooked && (
        <OrderItemExecutionList
          orderId={order.id}
          items={items}
          services={itemServices}
          repository={repository}
          warehouse={mobileRepositories.warehouse}
          orderVersion={order.version}
          isOver={!ORDER_STATES[order.status].changesByItself}
          onProgress={(label, known) => {
            // Both come from one report and are set together, so React draws the heading and the
            // actions from the same state of the items.
            setProgress(label);
            setExecutions(known);
          }}
        />
      )}

      <View style={receiptLayout.details}>
        <Text style={ui.muted}>{writeDate(order.createdAt, '7/6/2026, 4:05:09 PM', 'en')}</Text>
        <View style={styles.facets}>
          <Facet icon="person-outline" label={text.customer} value={recipient.name ?? text.defaultCustomer}>
            {recipient.place ?? text.address}
          </Facet>
          <Facet icon="flight" label={text.shippingMethod} value={text.shipping}>
            {text.shippingSub}
          </Facet>
        </View>
      </View>

      <OrderActions {...actions} executions={executions} />
    </ScrollView>
  );
}

/**
 * The children are placed inside a Text and take the muted style of that line; both uses above
 * pass plain strings.
 */
const Facet = ({
  icon,
  label,
  value,
  children,
}: {
  icon: MaterialIconName;
  label: string;
  value: string;
  children: ReactNode;
}) => (
  <View style={styles.facet}>
    <View style={styles.facetLabel}>
      <MaterialIcon name={icon} size={16} color={commerceColors.muted} />
      <Text style={[ui.muted, styles.grows]}>{label}</Text>
    </View>
    <Text style={styles.facetValue}>{value}</Text>
    <Text style={ui.muted}>{children}</Text>
  </View>
);

const TEXTS = texts({
  orderNo: ['Order No.', '订单号'],
  copyOrderNo: ['Copy order number', '复制订单号'],
  summary: ['Order Summary', '订单汇总'],
  subtotal: [(pieces: number) => `Subtotal (${pieces} items)`, (pieces) => `商品小计（${pieces} 件）`],
  serviceFee: ['Order service fee', '订单服务费'],
  inspectionFee: ['Extra services', '增值服务费'],
  shippingFee: ['Shipping fee', '运费'],
  freight: ['International shipping is paid separately after consolidation.', '国际运费在合箱后另行支付。'],
  payableTotal: ['Payable total', '应付总额'],
  refunded: ['Refunded to your wallet', '已退至钱包'],
  feesStay: ['The order service fee is not refunded for returned or canceled items.', '退货或取消的商品不退订单服务费。'],
  items: [(pieces: number) => `Items (${pieces})`, (pieces) => `商品（${pieces}）`],
  notesFailed: ['Order notes could not be loaded', '备注加载失败'],
  customer: ['Customer', '客户'],
  defaultCustomer: ['Velmora User', 'Velmora 用户'],
  address: ['Shipping address on file', '已保存配送地址'],
  shippingMethod: ['Shipping Method', '配送方式'],
  shipping: ['Warehouse consolidation', '仓库合箱'],
  shippingSub: ['Choose freight after arrival', '到仓后选择国际物流'],
});

/**
 * facet shares the width equally between the two columns, and grows lets a long label wrap beside
 * its icon instead of running out of the column.
 */
const styles = StyleSheet.create({
  facets: { gap: 16, flexDirection: 'row' },
  facet: { flex: 1, gap: 4 },
  facetLabel: { gap: 4, flexDirection: 'row', alignItems: 'center' },
  facetValue: { ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: commerceColors.ink },
  grows: { flex: 1 },
});
