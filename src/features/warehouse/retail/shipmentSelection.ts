import type {
  RetailConsolidation,
  RetailFulfillmentDetail,
  RetailServiceDefinition,
  ShipmentContents,
} from '@/core/contracts/retail';
import { itemsInShipments, shippingRule } from '@/core/rules/shippable';

type Known = {
  items?: RetailFulfillmentDetail[];
  shipments: RetailConsolidation[];
  contents: ShipmentContents[];
  packaging: RetailServiceDefinition[];
  selection: ReadonlySet<string>;
};

/** Everything that the page calculates from the items, the shipments and the selection. */
export function overviewOf({ items = [], shipments, contents, packaging, selection }: Known) {
  // the page can know a shipment that was created since
  const all = [...shipments, ...contents];
  const { mayShipItem } = shippingRule({ items, shipments: all });
  const eligible = items.filter(mayShipItem);
  const selected = eligible.filter(({ item }) => selection.has(item.id));
  const currency = selected[0]?.item.currency;
  const count = (...statuses: string[]) => items.filter(({ fulfillment }) => statuses.includes(fulfillment.status)).length;
  return {
    /** The ids of the items in a shipment. */
    reserved: itemsInShipments(all),
    /** The ids of the items that may be shipped. */
    eligible: new Set(eligible.map(({ item }) => item.id)),
    selected,
    /** One shipment has one currency: that of the first selected item. */
    currency,
    offers: packaging.filter((service) => !currency || service.currency === currency),
    awaitingPayment: shipments.find(({ status }) => status === 'awaiting_freight_payment'),
    metrics: {
      decision: count('awaiting_user_decision'),
      stored: items.filter(owesStorage).length,
      ready: eligible.length,
      shipping: count('international_shipping', 'delivered'),
    },
  };
}

const owesStorage = ({ fulfillment, storage }: RetailFulfillmentDetail): boolean =>
  fulfillment.status === 'storage_active' || (storage?.payableFeeMinor ?? 0) > 0;

/** An item in another currency can't be selected. A selected item can always be deselected. */
export const isOtherCurrency = (
  { item }: Pick<RetailFulfillmentDetail, 'item'>,
  selection: ReadonlySet<string>,
  currency: string | undefined,
): boolean => currency !== undefined && item.currency !== currency && !selection.has(item.id);
