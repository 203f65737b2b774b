/*
 * Translates the status of an order item for the customer, sums up a whole order in one label, and
 * decides whether an item can still get services. The names are kept in one table, from which a
 * map for each language is built.
 */
import type { RetailItemExecution } from '@/core/contracts/retail';
import { type Language, texts } from '@/core/rules/texts';

/**
 * A status must be listed once: in the maps built from this, a later row would replace an earlier
 * one.
 */
const NAMES: readonly [status: string, en: string, zh: string][] = [
  ['PENDING', 'Awaiting purchase', '待采购'],
  ['PURCHASING', 'Purchasing', '采购处理中'],
  ['PURCHASED', 'Purchased', '已采购'],
  ['PARTIAL', 'Partially purchased', '部分采购，待核实'],
  ['OUT_OF_STOCK', 'Out of stock', '缺货'],
  ['CANCELLED', 'Cancelled', '已取消'],
  ['PAYMENT_PENDING', 'Awaiting payment', '待付款'],
  ['SOURCE_UNAVAILABLE', 'Product source pending verification', '商品来源待核实'],
  ['PROCUREMENT_PENDING', 'Awaiting purchase', '待采购'],
  ['PROCURED', 'Purchased', '已采购'],
  ['TO_WAREHOUSE', 'Shipping to warehouse', '已发往国内仓'],
  ['DOMESTIC_SHIPPING', 'Shipping to warehouse', '已发往国内仓'],
  ['WAREHOUSE_RECEIVED', 'Received at warehouse', '国内仓已收货'],
  ['INSPECTING', 'Inspection / required services', '质检 / 必要服务处理中'],
  ['AWAITING_USER_DECISION', 'Awaiting your decision', '待您确认'],
  ['READY_FOR_CONSOLIDATION', 'Ready to consolidate', '可合箱'],
  ['STORAGE_ACTIVE', 'In storage', '仓储中'],
  ['RETURNING', 'Returning', '退货中'],
  ['RETURNED', 'Returned', '已退货'],
  ['WALLET_REFUNDED', 'Refunded', '已退款'],
  ['INTERNATIONAL_SHIPPING', 'International shipping', '国际运输中'],
  ['DELIVERED', 'Delivered', '已送达'],
  ['COMPLETED', 'Completed', '已完成'],
];

/** The backend can also send a status that is missing here. */
export const itemExecutionStatusLabels: Record<Language, ReadonlyMap<string, string>> = {
  en: new Map(NAMES.map(([status, en]) => [status, en])),
  zh: new Map(NAMES.map(([status, , zh]) => [status, zh])),
};

const TEXTS = texts({
  intake: ['Confirm warehouse intake', '待确认入库'],
  mixed: ['Items progressing separately', '商品分批履约中'],
});

/** One label for all items of an order. */
export function progressLabel(
  executions: readonly RetailItemExecution[],
  items: readonly { id: string }[],
  language: Language,
): string | null {
  // Leaves out executions whose item isn't in the list, so a caller can pass a part of an order.
  const own = executions.filter(({ orderItemId }) => items.some(({ id }) => id === orderItemId));
  // The set removes repeated statuses: three items in storage leave one status and no others.
  const [first, ...others] = new Set(own.map(({ status }) => status));
  if (first === undefined) return null;
  // Comes before the check for mixed statuses, so one item that waits for the customer decides the
  // label of the whole order.
  if ([first, ...others].includes('AWAITING_USER_DECISION')) return TEXTS[language].intake;
  // two statuses count as different even if they have the same label
  return others.length > 0 ? TEXTS[language].mixed : (itemExecutionStatusLabels[language].get(first) ?? null);
}

/**
 * Lists the exclusions, so a status that is unknown here does allow services.
 */
const WITHOUT_SERVICES = new Set([
  'PAYMENT_PENDING',
  'OUT_OF_STOCK',
  'CANCELLED',
  'RETURNING',
  'RETURNED',
  'WALLET_REFUNDED',
  'INTERNATIONAL_SHIPPING',
  'DELIVERED',
  'COMPLETED',
]);

export const canGetServices = (status: string): boolean => !WITHOUT_SERVICES.has(status);
