import { isRetailBackedConsolidation } from '@/backend/repositories/retailParcel';
import type { Consolidation, ShipmentPackaging, ShipmentQuote } from '@/core/contracts/shipping';
import { CURRENCY_SIGNS } from '@/core/rules/currencySigns';
import { signedAmount, moneyText } from '@/core/rules/moneyText';
import { kilograms } from '@/core/rules/weight';
import { longCurrencySign } from '@/ui/warehouse/money';

/** How far the warehouse is. A code that the app doesn't know yet is shown as it is. */
export const warehouseProgress = (stage: string): string => PROGRESS.get(stage) ?? stage;

const PROGRESS = new Map([
  ['PICKING', 'Awaiting picking'],
  ['READY_TO_PACK', 'Picked, awaiting packing'],
  ['PACKING', 'Packing'],
  ['DECLARED', 'Packed, awaiting dispatch'],
  ['HANDED_OVER', 'Dispatched'],
  ['IN_TRANSIT', 'In transit'],
  ['ARRIVED', 'Arrived in your country'],
  ['DELIVERING', 'Out for delivery'],
  ['DELIVERED', 'Delivered'],
  ['EXCEPTION', 'Exception'],
  ['CANCELLED', 'Canceled'],
  ['DRAFT', 'Draft'],
  ['QUOTED', 'Quoted'],
  ['UNPAID', 'Awaiting payment'],
  ['PENDING_PAYMENT', 'Awaiting payment'],
  ['PAID', 'Awaiting picking'],
]);

/** The state of the final freight account, or of one of its payments. */
export const freightStatus = (code: string): string => FREIGHT_STATES.get(code) ?? code;

const FREIGHT_STATES = new Map([
  ['SUPPLEMENT_REQUIRED', 'Additional payment required'],
  ['PAYMENT_PROCESSING', 'Payment processing'],
  ['REFUND_REVIEW', 'Refund awaiting finance approval'],
  ['REFUND_PROCESSING', 'Refund processing'],
  ['REFUND_REQUIRED', 'Refund requires review'],
  ['SETTLED', 'Settled'],
  ['NOT_PAID', 'Awaiting payment'],
  ['REVIEW_REQUIRED', 'Finance review required'],
  ['PENDING_REVIEW', 'Awaiting approval'],
  ['SUCCEEDED', 'Completed'],
  ['CANCELLED', 'Cancelled'],
  ['EXPIRED', 'Replaced or expired'],
  ['APPROVED', 'Approved'],
  ['PROCESSING', 'Processing'],
  ['FAILED', 'Failed'],
  ['REJECTED', 'Rejected'],
  ['CREATED', 'Awaiting payment'],
  ['PENDING', 'Processing'],
  ['REFUNDED', 'Refunded'],
  ['PARTIALLY_REFUNDED', 'Partially refunded'],
]);

/** The packed parcel costs more than the customer has paid. */
export const needsSupplement = ({ freightSettlement }: Consolidation): boolean =>
  freightSettlement?.status === 'SUPPLEMENT_REQUIRED';

/** The price of the route that the customer chose, if the route can still be used. */
export function selectedQuote({ routes, selectedRouteId }: Consolidation): ShipmentQuote | undefined {
  const route = routes.find(({ routeId }) => routeId === selectedRouteId);
  return route?.eligible ? route.quote : undefined;
}

/** Whether another shipment has items of this one. */
export const sharesItems = (shipment: Consolidation, other: Consolidation): boolean =>
  shipment.id !== other.id && shipment.itemIds.some((itemId) => other.itemIds.includes(itemId));

export const parcelWeight = (shipment: Consolidation): string =>
  isRetailBackedConsolidation(shipment) ? 'Warehouse measured' : `${kilograms(shipment.actualWeightGrams)} kg`;

/** How the parcel is packed. Empty when the backend doesn't say it. */
export function packagingOf(shipment: Consolidation): string[] {
  const { packaging, customerSnapshot } = shipment;
  const services = PACKAGING.filter(([flag]) => packaging[flag]).map(([, label]) => label);
  const chosen = [customerSnapshot?.packagingType ?? [], services].flat();
  return chosen.length === 0 && isRetailBackedConsolidation(shipment) ? ['Standard packaging'] : chosen;
}

const PACKAGING: [keyof ShipmentPackaging, string][] = [
  ['removeOuterPackaging', 'Outer packaging removed'],
  ['waterproofBag', 'Waterproof bag'],
  ['cornerProtection', 'Corner protection'],
  ['reinforcedBox', 'Reinforced box'],
];

/** The price of a route, such as "$1,234.56" or "CN¥1,234.56". */
export function routePrice(minor: number, currency: string): string {
  if (currency === 'USD') return moneyText(minor, currency);
  const [, decimals] = CURRENCY_SIGNS.get(currency) ?? [currency, 2];
  return signedAmount(minor, longCurrencySign(currency, 'en'), decimals);
}

/** Where the customer pays the freight, or what the packed parcel costs more. */
export const freightPayment = (shipment: Consolidation, isSupplement = needsSupplement(shipment)) =>
  ({
    pathname: '/payments/transport',
    params: { id: shipment.id, ...(isSupplement && { purpose: 'supplement' }) },
  }) as const;
