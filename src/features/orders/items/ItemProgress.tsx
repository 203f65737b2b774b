/*
 * Shows how far one item of an order has come and offers the step that fits its status. The status
 * picks the label, the explanation and the button, so an item without a matching branch shows just
 * its label and references. Confirming intake and buying services are handed to the parent through
 * callbacks, while the warehouse and receipt steps open a page directly. The component keeps no
 * state of its own.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RetailItemExecution } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { itemExecutionStatusLabels, canGetServices } from '@/features/orders/items/executionStatus';
import { managePage } from '@/features/warehouse/selection';
import { Action } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useLanguage } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Props = {
  /**
   * The shop name and external order number are left out when empty. An empty list of shipments
   * simply adds no delivery references.
   */
  execution: RetailItemExecution;
  /**
   * Disables the intake button while the parent looks up the item, so that a second press doesn't
   * start another lookup. The buttons that just open a page ignore it.
   */
  busy: boolean;
  onIntake: () => void;
  /**
   * Undefined means that services can't be bought here, and the button is hidden. A callback alone
   * isn't enough to show it: canGetServices must also accept the current status.
   */
  onServices: (() => void) | undefined;
};

export function ItemProgress({ execution, busy, onIntake, onServices }: Props) {
  const { status, shopName, lineNo, externalOrderNo, shipments } = execution;
  const language = useLanguage();
  // The language itself is needed here, not just the texts, because the status labels are looked
  // up by the same language. A status that has no label in that map falls back to the text for an
  // unknown status, so the line is never blank for a new status.
  const text = TEXTS[language];
  return (
    <>
      {shopName ? <Text style={ui.muted}>{shopName}</Text> : null}
      <Text selectable style={ui.muted}>
        {lineNo}
      </Text>
      <Text style={styles.status}>{itemExecutionStatusLabels[language].get(status) ?? text.unknown}</Text>
      {status === 'INSPECTING' && <Text style={ui.muted}>{text.inspecting}</Text>}
      {status === 'AWAITING_USER_DECISION' && (
        <>
          {/* the order doesn't contain the date */}
          <Text style={ui.muted}>{text.deadline}</Text>
          <Action label={text.intake} disabled={busy} onPress={onIntake} textStyle={styles.actionText} />
        </>
      )}
      {(status === 'READY_FOR_CONSOLIDATION' || status === 'STORAGE_ACTIVE') && (
        <Action label={text.warehouse} onPress={() => openPage('/warehouse')} textStyle={styles.actionText} />
      )}
      {status === 'DELIVERED' && (
        <Action label={text.receipt} onPress={() => openPage(managePage(execution.orderItemId))} textStyle={styles.actionText} />
      )}
      {onServices && canGetServices(status) && (
        <Pressable role="button" onPress={onServices} style={styles.services}>
          <Text style={styles.servicesText}>{text.services}</Text>
        </Pressable>
      )}
      {externalOrderNo ? <Reference caption={text.order}>{externalOrderNo}</Reference> : null}
      {shipments.map(({ shipmentId, carrierCode, trackingNo }) => (
        <Reference key={shipmentId} caption={`${text.delivery} · ${carrierCode}`}>
          {trackingNo}
        </Reference>
      ))}
    </>
  );
}

/**
 * A caption with a number below it. The number is selectable so that the customer can copy it, for
 * example to look up a delivery. Children are typed as a string, so the caller must check an
 * optional number before using this, as is done for the external order number.
 */
const Reference = ({ caption, children }: { caption: string; children: string }) => (
  <View>
    <Text style={ui.muted}>{caption}</Text>
    <Text selectable style={ui.body}>
      {children}
    </Text>
  </View>
);

/**
 * English comes first and Chinese second. The inspecting text explains when the confirmation
 * period starts, whereas the deadline text sends the customer to the inspection, as the exact date
 * isn't available here.
 */
const TEXTS = texts({
  unknown: ['Status pending verification', '状态待核对'],
  inspecting: [
    'Review this item’s inspection photos and service results. The 7-day intake confirmation period starts after required services are complete.',
    '请查看本商品的质检照片及服务结果。必要服务完成后开启 7 天确认入库窗口。',
  ],
  intake: ['Review inspection and confirm intake', '查看质检并确认入库'],
  deadline: [
    'The deadline is shown with the inspection. After that, we return the item to the seller.',
    '截止时间见质检页面，逾期将自动退货。',
  ],
  warehouse: ['Select items and submit a parcel', '去仓库选择商品并提交包裹'],
  receipt: ['Confirm receipt / other options', '确认收货 / 其他选项'],
  services: ['Add services', '补购增值服务'],
  order: ['Platform order', '三方订单号'],
  delivery: ['Domestic delivery', '国内快递'],
});

/**
 * The services button is outlined, unlike the main actions above it, and its minimum height of 44
 * keeps it easy to press when the label is short.
 */
const styles = StyleSheet.create({
  status: { ...commerceFonts.semibold, fontSize: 14, lineHeight: 20, color: commerceColors.ink },
  actionText: { fontSize: 15, lineHeight: 22 },
  services: {
    minHeight: 44,
    paddingVertical: 8,
    paddingHorizontal: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: commerceColors.ink,
    borderRadius: 8,
  },
  servicesText: { ...commerceFonts.medium, fontSize: 15, lineHeight: 22, color: commerceColors.ink },
});
