/*
 * Checks how storage fees enter the price of a route: counted once for each shipped item, rounded,
 * and left out in a foreign currency.
 */
import type { RetailItemReference } from '@/core/contracts/warehouse';
import type { ShipmentRoute } from '@/core/contracts/shipping';
import { withStorage } from '@/features/shipment/checkout/charges';
import { shipmentFees } from '@/features/shipment/rules/fees';
import { EMPTY_CHOICE } from '@/features/shipment/rules/choice';
import { routeQuote } from '@/features/shipment/samples';
import { boughtItem, parcelWith } from '@/features/warehouse/samples';

test('the estimate contains the storage that is due for all bought goods in the parcels, in the currency of the freight', () => {
  const stored = (id: string, currency: string) => {
    const detail = boughtItem({}, { currency, payableFeeMinor: 89.1 });
    return { ...detail, item: { ...detail.item, id } };
  };
  // Item 2 lies in both parcels but counts once, item 3 has another currency, and item 4 is in no
  // parcel. That leaves items 1 and 2: 89.1 is rounded to 89 for each, which gives 178, and 500 +
  // 178 = 678.
  const items = [stored('1', 'USD'), stored('2', 'USD'), stored('3', 'CNY'), stored('4', 'USD')];
  const bought = (...ids: string[]) =>
    parcelWith({
      sourceType: 'purchase',
      retailItemReferences: ids.map((orderItemId) => ({ orderId: '7', orderItemId }) as RetailItemReference),
    });
  const route: ShipmentRoute = { routeId: 'air', eligible: true, quote: routeQuote() };
  const [priced] = withStorage([route], [bought('1', '2'), bought('2', '3'), parcelWith()], { items });
  expect(priced?.eligible && shipmentFees(priced.quote, EMPTY_CHOICE)).toMatchObject({ freight: 500, storage: 178, total: 678 });
});
