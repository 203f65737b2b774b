// What customers do in the app, one function for each action. Scenarios use them.
import { checkoutServicesIn } from '@/backend/mock/retailCheckout';

import { announce } from './domains/forwarding';
import { findPurchase, openPurchasePayment, place as placePurchase } from './domains/purchasing';
import { type Payment, payFromWallet } from './domains/payments';
import { pack, payParcel } from './domains/retailConsolidations';
import { itemsOf, sendBack } from './domains/retailItems';
import { cancel, openOrderPayment, place, type PlacedOrder } from './domains/retailOrders';
import { pictureOf } from './drawings';
import { minor } from './freight';
import { goodOf } from './goods';
import { both } from './languages';
import { moveOn } from './lifeCycle';
import {
  isUnderpaid,
  openFreightPayment,
  openShipmentPayment,
  createShipment,
  findShipment,
  setStatus,
  settle,
} from './shipments';
import { nextId } from './state';
import { balanceOf, book } from './wallet';

const HOME = {
  recipient: 'Demo Customer',
  line1: '100 Example Avenue',
  city: 'Los Angeles',
  region: 'California',
  postalCode: '90001',
  country: 'US',
  phone: '+12025550101',
};

/** Orders products by slug. Repeat a slug to order more than one. */
export const order = (customerId: string, ...slugs: string[]): PlacedOrder =>
  placeItems(
    customerId,
    [...new Set(slugs)].map((slug) => line(slug, slugs.filter((other) => other === slug).length)),
  );

/**
 * A cancelled order without a total, which the app can't read. While it is in the list, the app can't conclude from the list
 * that an order doesn't exist.
 */
export function orderWithoutTotal(customerId: string): void {
  const placed = order(customerId, 'minimal-wall-clock');
  cancel(placed, '');
  Object.assign(placed.order, { payableTotal: null });
}

export const buy = (customerId: string, ...slugs: string[]): PlacedOrder => payFor(order(customerId, ...slugs));

/** Buys one product with these checkout services and a note for the warehouse. */
export function buyWithServices(customerId: string, slug: string, codes: string[], note: string): PlacedOrder {
  const services = checkoutServicesIn('USD').filter(({ code }) => codes.includes(code));
  return payFor(
    placeItems(customerId, [{ ...line(slug, 1), note, services: services.map(({ id }) => ({ serviceId: id, quantity: 1 })) }]),
  );
}

function line(slug: string, quantity: number) {
  const good = goodOf(slug);
  return { snapshotId: good.id, skuId: good.variants[0]?.catalogSkuId, quantity };
}

const placeItems = (customerId: string, items: object[]) =>
  place(customerId, { currency: 'USD', shippingAddressJson: JSON.stringify(HOME), items });

function payFor(placed: PlacedOrder): PlacedOrder {
  placed.payment = openOrderPayment(placed);
  pay(placed.payment);
  return placed;
}

/** Pays a part of an order, so that the customer owes the rest. */
export function payPart(placed: PlacedOrder, amountMinor: number): PlacedOrder {
  pay(openOrderPayment(placed, amountMinor));
  return placed;
}

const LINKS = { TAOBAO: 'https://item.taobao.com/item.htm?id=', 1688: 'https://detail.1688.com/offer/' };

interface Linked {
  title: string;
  /** Without it, the picture is chosen by the title. */
  slug?: string;
  unitPrice: number;
  quantity?: number;
  platform?: 'TAOBAO' | '1688';
  specification?: string;
}

/** Orders products from links to marketplaces. The price is in yuan. */
export const orderFromLink = (customerId: string, ...products: Linked[]): string =>
  placePurchase(
    customerId,
    { currency: 'CNY', remark: both('Please check the color.', '请核对颜色。') },
    products.map(({ slug, platform = 'TAOBAO', quantity = 1, specification: text, ...product }) => ({
      ...product,
      quantity,
      platform,
      sourceUrl: `${LINKS[platform]}6800${nextId()}`,
      specificationJson: text && JSON.stringify({ text }),
      imageUrl: slug && pictureOf(slug),
    })),
  ).order.id;

export function buyFromLink(customerId: string, ...products: Linked[]): string {
  const id = orderFromLink(customerId, ...products);
  const purchase = findPurchase(customerId, id)!;
  purchase.payment = openPurchasePayment(purchase);
  pay(purchase.payment);
  return id;
}

/** Adds money to the wallet first if it has too little. */
function pay(payment: Payment): void {
  recharge(payment);
  payFromWallet(payment);
}

function recharge({ customerId, currency, amountMinor, id }: Pick<Payment, 'customerId' | 'currency' | 'amountMinor' | 'id'>) {
  if (balanceOf(customerId, currency) >= amountMinor) return;
  const wanted = { businessType: 'WALLET_RECHARGE', businessReference: `WR${id}`, currency };
  book(customerId, { ...wanted, amountMinor: Math.ceil(amountMinor / 10_000) * 10_000 });
}

/** Moves all items of the order to this state. */
export function moveItems(placed: PlacedOrder, state: string): void {
  for (const { id } of placed.order.items) moveOn(placed.customerId, id, state);
}

export function returnItems(placed: PlacedOrder, reason: string): void {
  for (const bought of itemsIn(placed)) sendBack(bought, reason);
}

const itemsIn = ({ customerId, order: { id } }: PlacedOrder) =>
  itemsOf(customerId).filter(({ fulfillment }) => fulfillment.orderId === id);

export const parcelsIn = (placed: PlacedOrder): string[] => itemsIn(placed).flatMap(({ parcel }) => (parcel ? [parcel.id] : []));

export function sendParcel(customerId: string, parcelName: string, state?: string): string {
  const trackingNo = `YT${nextId()}0017`;
  const { id } = announce(customerId, {
    trackingNo,
    parcelName,
    declaredValueCnyMinor: 12_000,
    category: 'general',
    note: '',
  }).parcel;
  if (state) moveOn(customerId, id, state);
  return id;
}

/** Creates a shipment with a price, but doesn't pay it. */
export function quoteShipment(customerId: string, parcels: string[], routeCode = 'standard', extras = {}): string {
  const address = { ...HOME, recipientName: HOME.recipient, state: HOME.region };
  return createShipment(customerId, { parcels, address, category: 'general', routeCode, ...extras }).order.id;
}

/** The extras can be services and insurance. */
export function ship(customerId: string, parcels: string[], routeCode?: string, extras?: object): string {
  const id = quoteShipment(customerId, parcels, routeCode, extras);
  const shipment = findShipment(customerId, id);
  setStatus(shipment, 'UNPAID');
  shipment.payment = openShipmentPayment(shipment);
  pay(shipment.payment);
  return id;
}

/** Ships bought items with the shop's own service, which has no routes. */
export function shipByShop(customerId: string, placed: PlacedOrder, state: string): string {
  const orderItemIds = placed.order.items.map(({ id }) => id);
  const packed = pack(customerId, { orderItemIds, packagingServiceIds: [], shippingAddressJson: JSON.stringify(HOME) });
  const { id, currency, payableTotal } = packed.parcel;
  recharge({ customerId, currency, amountMinor: minor(payableTotal), id });
  payParcel(customerId, packed);
  moveOn(customerId, id, state);
  return id;
}

/** Moves a shipment to this state, and pays the additional freight if there is any. */
export function moveShipment(customerId: string, id: string, state: string): void {
  const shipment = findShipment(customerId, id);
  moveOn(customerId, id, state);
  const { freightSettlement } = shipment;
  if (!freightSettlement || !isUnderpaid(shipment)) return;
  shipment.supplement = openFreightPayment(shipment, freightSettlement.amountDue, () => settle(shipment), ':payment:2');
  pay(shipment.supplement);
  moveOn(customerId, id, state);
}
