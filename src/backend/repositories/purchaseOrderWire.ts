/*
 * These functions translate the loose fields of a purchase order into the app's own statuses,
 * actions, platforms and texts. They keep no state and mostly fall back to a default for unknown
 * input. An order is first taken out of its wrapper with `pickOrder`, and its fields are then read
 * one by one.
 */
import { isRecord, parseJsonBody } from '@/backend/client/json';
import { pick, record, records, text, type Wire } from '@/backend/client/wire';
import type { PurchaseOrderAction, PurchaseOrderStatus, PurchasePlatform } from '@/core/contracts/purchasing';
import { purchaseAllowedActionsFor } from '@/core/rules/purchaseOrders';

/**
 * Several backend statuses share one status in the app, so the translation can't be reversed. A
 * status that isn't listed here reads as a draft.
 */
const PURCHASE_ORDER_STATUS_MAP: Readonly<Record<string, PurchaseOrderStatus>> = {
  DRAFT: 'draft',
  REVIEW: 'draft',
  UNPAID: 'awaiting_payment',
  PAID: 'purchasing',
  PURCHASING: 'purchasing',
  PURCHASED: 'purchasing',
  ABNORMAL: 'out_of_stock',
  PENDING_INBOUND: 'domestic_shipping',
  INBOUND: 'arrived',
  INTERNATIONAL_TRANSIT: 'arrived',
  COMPLETED: 'arrived',
  CANCELLED: 'cancelled',
};

/**
 * An action that isn't listed here is dropped from the backend's list.
 */
const ACTIONS: Readonly<Record<string, PurchaseOrderAction>> = {
  SUBMIT: 'submit',
  CANCEL: 'cancel',
  MARK_PAID: 'pay',
  MARK_PENDING_INBOUND: 'ship_domestic',
  MARK_INBOUND: 'arrive',
  MARK_ABNORMAL: 'mark_out_of_stock',
};

export const mapPurchaseOrderStatus = (value: unknown): PurchaseOrderStatus => pick(value, PURCHASE_ORDER_STATUS_MAP, 'draft');

/** The actions that the backend allows. If it doesn't say, those that the status allows. */
export function purchaseAllowedActions(answer: unknown, status: PurchaseOrderStatus): PurchaseOrderAction[] {
  const { allowedActions } = record(answer);
  // An empty list is an answer too and means that nothing is allowed. The rules for the status
  // apply just when there is no list.
  if (!Array.isArray(allowedActions)) return purchaseAllowedActionsFor(status);
  const known = allowedActions.map((name) => pick(name, ACTIONS, undefined)).filter((action) => action !== undefined);
  // The set removes repetitions and keeps the first position: CANCEL, SUBMIT, CANCEL gives cancel,
  // submit.
  return [...new Set(known)];
}

/**
 * The number may stand anywhere in the text, so "Shop-1688" counts. Other input, a missing
 * platform included, becomes taobao.
 */
export const mapPurchasePlatform = (value: unknown): PurchasePlatform =>
  text(value).toLowerCase().includes('1688') ? '1688' : 'taobao';

/** The options of a product as one line, such as "Red / L". */
export function decodeSpecification(value: unknown): string {
  const json = text(value);
  const specification = parseJsonBody(json);
  // A JSON number is shown by its original text, because parsing would round a long one.
  if (!isRecord(specification)) return typeof specification === 'string' ? specification : json.trim();
  // This is the form in which `create` sends a specification, so the customer's words come back
  // unchanged.
  if (typeof specification.text === 'string') return specification.text;
  // Values that aren't text are left out: {"colour":"Red","stock":4,"size":"L"} gives "Red / L",
  // and {"stock":4} an empty line.
  return Object.values(specification)
    .filter((part) => typeof part === 'string')
    .join(' / ');
}

/** Some answers contain the order in a field, others are the order. */
export const pickOrder = (answer: unknown): Wire => {
  const { order } = record(answer);
  return isRecord(order) ? order : record(answer);
};

export const orderItems = ({ items }: Wire): Wire[] => records(items);

/**
 * Without items this gives an empty record, whose missing id then makes `purchaseOrder` refuse the
 * order.
 */
export const firstItem = (order: Wire): Wire => orderItems(order)[0] ?? {};
