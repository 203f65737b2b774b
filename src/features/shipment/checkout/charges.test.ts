import type { ShipmentRoute } from '@/core/contracts/shipping';
import { withStorage } from '@/features/shipment/checkout/charges';
import { shipmentFees } from '@/features/shipment/rules/fees';
import { EMPTY_CHOICE } from '@/features/shipment/rules/choice';
import { routeQuote } from '@/features/shipment/samples';
import type { WarehouseRecord } from '@/features/warehouse/records';

test('the estimate contains the storage that is due for bought goods, in the currency of the freight', () => {
  const stored = (currency: string) => ({ retail: { storage: { currency, payableFeeMinor: 89.1 } } }) as WarehouseRecord;
  const route: ShipmentRoute = { routeId: 'air', eligible: true, quote: routeQuote() };
  const [priced] = withStorage([route], [stored('USD'), stored('CNY'), {} as WarehouseRecord]);
  expect(priced?.eligible && shipmentFees(priced.quote, EMPTY_CHOICE)).toMatchObject({ freight: 500, storage: 89, total: 589 });
});
