/*
 * Checks when a parcel, or a single purchased item, may be shipped. Small builders make items,
 * parcels and shipments whose ids fit together: order 7, parcel 9, and items 1 and 2. The tests
 * hand the known goods to shippingRule, and then ask the result about one parcel or item.
 */
import type { RetailConsolidation, RetailFulfillmentDetail, RetailItemStatus } from '@/core/contracts/retail';
import type { Consolidation } from '@/core/contracts/shipping';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { type KnownGoods, shippingRule } from '@/core/rules/shippable';

/**
 * The casts in these builders let them leave out fields, so a rule that reads another field gets
 * undefined here.
 */
const item = (id: string, status: RetailItemStatus = 'ready_for_consolidation', storage?: object) =>
  ({ item: { id, quantity: 1 }, fulfillment: { orderId: '7', status }, storage }) as RetailFulfillmentDetail;

/** A parcel with these items of order 7. */
const parcel = (ids: string[], changes: object = {}) =>
  ({
    id: '9',
    sourceType: 'purchase',
    status: 'ready_to_pack',
    qc: { receivedQuantity: 1 },
    retailItemReferences: ids.map((orderItemId) => ({ orderId: '7', orderItemId })),
    ...changes,
  }) as WarehouseItem;

/**
 * Names its item by orderItemId alone, without the order.
 */
const shipment = (status: string, id: string) => ({ status, items: [{ orderItemId: id }] }) as RetailConsolidation;
/**
 * Refers to no purchased items, so it may be shipped even when neither items nor shipments are
 * known.
 */
const sent = parcel([], { sourceType: 'forwarding' });
const one = parcel(['1']);

// For a parcel with purchased items, a missing list means "unknown" and blocks it, while an empty
// list means that there are none. When item 1 isn't in a known list, the parcel is blocked only if
// "unreadable" names that item. In the case that was just paid, "9" is the id of the parcel
// itself.
test.each<[string, boolean, WarehouseItem, KnownGoods]>([
  ['sent by the customer', true, sent, {}],
  ['that has not arrived', false, { ...sent, status: 'qc_pending' }, {}],
  ['whose routes are unknown', false, { ...sent, attributeCodesResolved: false }, {}],
  ['with damaged goods', false, { ...sent, qc: { ...sent.qc, taskStatus: 'AWAITING_DECISION' } }, {}],
  ['with a ready item', true, one, { items: [item('1')], shipments: [] }],
  ['with an item that waits for the customer', false, one, { items: [item('1', 'awaiting_user_decision')], shipments: [] }],
  ['with one ready item of two', false, parcel(['1', '2']), { items: [item('1'), item('2', 'returning')], shipments: [] }],
  ['with an item in a shipment', false, one, { items: [item('1')], shipments: [shipment('packing', '1')] }],
  ['with an item of a cancelled shipment', true, one, { items: [item('1')], shipments: [shipment('cancelled', '1')] }],
  ['with an item at the storage limit', false, one, { items: [item('1', undefined, { limitReached: true })], shipments: [] }],
  ['in a shipment that was just paid', false, sent, { unbooked: [{ itemIds: ['9'] } as Consolidation] }],
  ['from a link', true, one, { items: [item('2')], shipments: [] }],
  ['with an item that can’t be read', false, one, { items: [item('2')], shipments: [], unreadable: ['1'] }],
  ['with goods, while another item has no id', true, one, { items: [item('1')], shipments: [], unreadable: [''] }],
  ['with goods, while the bought items are unknown', false, one, { shipments: [] }],
  ['with goods, while the shipments are unknown', false, one, { items: [item('1')] }],
])('a parcel %s may be shipped: %s', (_, may, asked, goods) => {
  expect(shippingRule(goods).mayShipParcel(asked)).toBe(may);
});

// With no parcel given, a ready item may go. The last parcel refers to the same item but is still
// "qc_pending", so it holds the item back.
test('an item may only be shipped if its parcel may', () => {
  const goods = { items: [item('1')], shipments: [] };
  const mayShip = (...parcels: WarehouseItem[]) => shippingRule({ ...goods, parcels }).mayShipItem(item('1'));
  expect([mayShip(), mayShip(one), mayShip({ ...one, status: 'qc_pending' })]).toEqual([true, true, false]);
});
