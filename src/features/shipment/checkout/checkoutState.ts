import type { CustomerAddress } from '@/core/contracts/account';
import type { Consolidation, ShipmentCouponPreview, ShipmentQuote, ShipmentRoute } from '@/core/contracts/shipping';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import type { Message } from '@/features/shipment/checkout/checkoutMessages';
import type { CheckoutSheet, DetailSheet } from '@/features/shipment/checkout/checkoutSheets';
import type { BoughtGoods } from '@/features/shipment/checkout/loadShipment';
import type { Unfinished } from '@/features/shipment/checkout/unfinished';
import {
  type CustomsDeclaration,
  type CustomsDeclarationLine,
  SYSTEM_DECLARATION,
  validCustoms,
} from '@/features/shipment/customs/customsDeclaration';
import { EMPTY_CHOICE, NO_WISHES, type ShipmentChoice } from '@/features/shipment/rules/choice';
import { declarationCurrencyOf, isDeclared, type ShipmentFault } from '@/features/shipment/rules/validation';
import type { WarehouseRecord } from '@/features/warehouse/records';

/** Items, packaging, carrier, insurance, review. */
export type CheckoutStep = 0 | 1 | 2 | 3 | 4;

export type ShipmentCheckoutState = Unfinished & {
  loading: boolean;
  loadFailed: boolean;
  parcels: WarehouseItem[];
  rows: WarehouseRecord[];
  bought: BoughtGoods;
  selectedIds: ReadonlySet<string>;
  addresses: CustomerAddress[];
  addressId: string;
  /** Suggested for a new address, also after the last one was deleted. */
  lastCountry: string;

  step: CheckoutStep;
  busy: boolean;
  /** The packaging step lists the items. */
  areItemsOpen: boolean;
  message?: Message;
  /** What was refused last, until the customer changes something. */
  fault?: ShipmentFault;
  sheet?: CheckoutSheet;
  /** Can lie over `sheet`. */
  detail?: DetailSheet;

  routes: ShipmentRoute[];
  /** Packaging and services without a destination, and therefore without freight. */
  offers: ShipmentQuote[];
  routeId: string;
  quoting: boolean;
  quoteFailed: boolean;
  /** Increases when the same routes must be priced again. */
  quoteAttempt: number;

  choice: ShipmentChoice;
  customs: CustomsDeclaration;
  restoring: boolean;
  restoreFailed: boolean;

  /** It is unknown whether the shipment was created. Only the same request can find out. */
  unconfirmed: boolean;
  draft?: Consolidation;
  coupons: { preview?: ShipmentCouponPreview; loading: boolean; failed: boolean };
};

export const INITIAL_STATE: ShipmentCheckoutState = {
  loading: true,
  loadFailed: false,
  parcels: [],
  rows: [],
  bought: {},
  selectedIds: new Set(),
  addresses: [],
  addressId: '',
  lastCountry: '',
  step: 0,
  busy: false,
  areItemsOpen: false,
  routes: [],
  offers: [],
  routeId: '',
  quoting: false,
  quoteFailed: false,
  quoteAttempt: 0,
  choice: EMPTY_CHOICE,
  wishes: NO_WISHES,
  customs: SYSTEM_DECLARATION,
  restoring: true,
  restoreFailed: false,
  instructions: '',
  itemNotes: new Map(),
  unconfirmed: false,
  coupons: { loading: false, failed: false },
};

type State = ShipmentCheckoutState;

/** The customer has read that one of these was refused. Now the page goes there. */
export const mustCorrect = ({ fault, message }: State, ...faults: ShipmentFault[]): boolean =>
  fault !== undefined && !message && faults.includes(fault);

export const selectedParcels = ({ parcels, selectedIds }: Pick<State, 'parcels' | 'selectedIds'>): WarehouseItem[] =>
  parcels.filter(({ id }) => selectedIds.has(id));

export const selectedRows = ({ rows, selectedIds }: Pick<State, 'rows' | 'selectedIds'>): WarehouseRecord[] =>
  rows.filter(({ id }) => selectedIds.has(id));

export const chosenAddress = ({ addresses, addressId }: State): CustomerAddress | undefined =>
  addresses.find(({ id }) => id === addressId);

export const quoteOf = (routes: readonly ShipmentRoute[], routeId: string | undefined): ShipmentQuote | undefined => {
  const route = routeId ? routes.find((each) => each.routeId === routeId) : undefined;
  return route?.eligible ? route.quote : undefined;
};

export const chosenQuote = ({ routes, routeId }: State): ShipmentQuote | undefined => quoteOf(routes, routeId);

/** The price that the backend has stored with the shipment. */
export const draftQuoteOf = ({ draft }: State): ShipmentQuote | undefined =>
  draft && quoteOf(draft.routes, draft.selectedRouteId);

/** A shipment exists, or may exist. Nothing that belongs to it can be changed. */
export const isSubmitted = ({ draft, unconfirmed }: State): boolean => draft !== undefined || unconfirmed;

export const isLocked = (state: State): boolean => state.busy || isSubmitted(state);

/** The declaration of the selected parcels. The saved one keeps the lines of others, which can come back. */
export const chosenCustoms = ({ customs, selectedIds }: State): CustomsDeclaration => ({
  ...customs,
  items: customs.items.filter(({ parcelId }) => selectedIds.has(parcelId)),
});

/** What the selected goods are worth, in the currency in which the route declares them. Empty if that is unknown. */
export function declaredValue(state: State): string {
  const quote = chosenQuote(state);
  if (!quote) return '';
  const currency = declarationCurrencyOf(quote);
  const customs = chosenCustoms(state);
  const isOwn = customs.mode === 'SELF' && customs.currency === currency && validCustoms(selectedParcels(state), customs);
  return isOwn ? valueOfLines(customs.items) : purchaseValue(state, currency);
}

/** Such as "120.5". */
const valueOfLines = (lines: readonly CustomsDeclarationLine[]): string =>
  String(Number(lines.reduce((sum, { quantity, unitValue }) => sum + quantity * Number(unitValue), 0).toFixed(4)));

/** What the selected goods cost. Empty if the price of one is unknown, or in another currency. */
function purchaseValue(state: State, currency: string): string {
  const rows = selectedRows(state);
  const amounts = rows.map(({ retail, parcel }) => {
    const received = parcel?.qc.receivedQuantity ?? 0;
    const isKnown = retail && retail.item.currency === currency && isPositive(retail.item.unitPriceMinor) && isPositive(received);
    return isKnown ? retail.item.unitPriceMinor * received : NaN;
  });
  const total = amounts.reduce((sum, amount) => sum + amount, 0);
  return rows.length > 0 && Number.isSafeInteger(total) ? (total / 100).toFixed(2) : '';
}

const isPositive = (number: number) => Number.isInteger(number) && number > 0;

/** Whether the customer's own declaration still fits the shipment. Undefined until they have confirmed one. */
export function customsStatus(state: State): 'confirmed' | 'stale' | undefined {
  const customs = chosenCustoms(state);
  const quote = chosenQuote(state);
  if (customs.mode !== 'SELF' || !customs.confirmedKey) return undefined;
  return quote && isDeclared(selectedParcels(state), quote, customs) ? 'confirmed' : 'stale';
}
