/*
 * Compares freight prices and shipments from the repositories with what the app calculates and
 * promises. The setup takes one item that is ready to pack and offers its measures, its version
 * and a reader for the wallet balance. Estimates give quotes, quotes give the choices for a
 * shipment, and the recorded shipment is compared with shipmentFees. The last test follows a
 * refund from its review into the wallet.
 */
import { createShippingRepository } from '@/backend/repositories/shipping';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';
import { shipmentFees } from '@/features/shipment/rules/fees';
import { createBackend } from './support/backend';

const signIn = createBackend();

/**
 * A parcel for estimates alone. The test that creates shipments overrides its weight and size with
 * those of the real item, as both prices must be for the same goods.
 */
const parcel = { originWarehouse: '', actualWeightGrams: 2400, lengthCm: 34, widthCm: 22, heightCm: 12, category: 'general' };
const home = { destinationCountry: 'US', postalCode: '90001' };
const plain = {
  packaging: { removeOuterPackaging: false, waterproofBag: false, cornerProtection: false, reinforcedBox: false },
  remoteArea: false,
};
const address = {
  recipient: 'Ann',
  phone: '+12025550101',
  line1: '1 Example Road',
  city: 'Los Angeles',
  region: 'California',
  district: '',
  postalCode: '90001',
  country: 'US',
  email: '',
  taxNo: '12-3',
  passportNo: '',
  itemNotes: [],
  customsDeclaration: { mode: 'SYSTEM' as const, currency: 'USD', items: [] },
};

async function open() {
  const { client, steering } = await signIn();
  const [shipping, warehouse] = [createShippingRepository(client), createWarehouseRepository(client)];
  const [ready] = await warehouse.list({ status: 'ready_to_pack' });
  const items = [{ id: ready!.id, expectedVersion: ready!.version }];
  const { weightGrams: actualWeightGrams, lengthCm, widthCm, heightCm } = ready!;
  return {
    shipping,
    items,
    measures: { actualWeightGrams, lengthCm, widthCm, heightCm },
    steering,
    // Asks the backend at each call, so two calls can show a change. The amount is in minor units
    // of USD.
    balance: async () => (await createWalletRepository(client, () => 'USD').getSummary('USD')).availableMinor,
  };
}

test('the routes differ in everything that a customer compares', async () => {
  const { shipping } = await open();
  const routes = await shipping.estimate({ ...parcel, ...home });
  const quotes = routes.flatMap((route) => (route.eligible ? [route.quote] : []));
  // Collects the different values of one property over all quotes, so repeated values count once.
  const of = (value: (quote: (typeof quotes)[number]) => unknown) => [...new Set(quotes.map(value))];
  expect(of(({ channelDetails }) => channelDetails?.billing?.weightMode).sort()).toEqual(['ACTUAL', 'MAX', 'VOLUMETRIC']);
  expect(of(({ tax }) => tax?.mode).sort()).toEqual(['DAP', 'DDP', 'EXEMPT']);
  expect(of(({ tax }) => tax?.declarationCurrency)).toContain('CNY');
  // At least five different carriers.
  expect(of(({ carrierName }) => carrierName).length).toBeGreaterThan(4);
  // Refused routes stay in the answer with a reason, and these four have to be among them.
  const reasons = routes.flatMap((route) => (route.eligible ? [] : [route.reasonDetail]));
  expect(reasons).toEqual(
    expect.arrayContaining(['POSTAL_CODE_UNSUPPORTED', 'GIRTH_OUT_OF_RANGE', 'PACKAGING_RESTRICTED', 'ROUTE_EXPIRED']),
  );
});

/** Otherwise customers see another total on the last page than on those before. */
test.each([
  ['US', '90001'],
  ['DE', '10115'],
])('the shipment costs what the app has calculated, for every route to %s and every insurance', async (country, postalCode) => {
  const { shipping, items, measures } = await open();
  const to = { destinationCountry: country, postalCode };
  const routes = await shipping.estimate({ ...parcel, ...measures, ...to });
  const quotes = routes.flatMap((route) => (route.eligible ? [route.quote] : []));
  // Keeps the loop below from passing with too few quotes to check.
  expect(quotes.length).toBeGreaterThan(5);
  for (const quote of quotes) {
    // A quote may come without these lists. The first packaging type is used, or an empty text if
    // there is none.
    const { routeId, services = [], insurance = [], packagingTypes: [packagingType = ''] = [] } = quote;
    // Insurance in another currency is left out, as its fee could not be added to the quote. A
    // quote without a matching offer creates no shipment here.
    for (const offer of insurance.filter(({ currency }) => currency === quote.currency)) {
      const values = { insuredValue: '150.00', declaredValue: '140.00' };
      const serviceCodes = services.map(({ code }) => code);
      const choice = { ...values, packagingType, serviceCodes, insuranceCode: offer.code };
      // The same item and version are used for all shipments, which works as long as creating one
      // leaves the item unchanged. The key contains the route and the insurance, so another choice
      // is not answered with an earlier shipment.
      const { consolidation } = await shipping.createConsolidation({
        ...plain,
        ...to,
        ...choice,
        items,
        routeCode: routeId,
        expectedQuoteVersion: quote.quoteVersion,
        destinationAddress: { ...address, country, postalCode, packagingType, declaredValue: values.declaredValue },
        idempotencyKey: `${routeId} ${offer.code}`,
      });
      const [recorded] = consolidation.routes;
      // Storage is part of the recorded amount but not of this comparison: 5000 payable with 200
      // for storage counts as 4800. A route that is missing or refused gives 0.
      const total = recorded?.eligible ? recorded.quote.payableMinor - (recorded.quote.storageTotalMinor ?? 0) : 0;
      // The route and the insurance are repeated on both sides so that a failure shows which
      // combination differs.
      expect([routeId, offer.code, total]).toEqual([routeId, offer.code, shipmentFees(quote, choice).total]);
    }
  }
});

test('freight that turns out lower and was paid from the wallet is refunded there while the parcel travels', async () => {
  const { shipping, steering, balance } = await open();
  // The seed returns ids by name, and this one belongs to the shipment that weighed less than was
  // paid for.
  const { lighter: id = '' } = (await steering.seed('shipments', { customerId: '1' })) as Record<string, string>;
  expect(await shipping.getConsolidation(id)).toMatchObject({
    freightSettlement: { status: 'REFUND_REVIEW', refundDue: '3.89' },
  });
  // Read before the parcel moves on, because that step triggers the refund.
  const before = await balance();
  await steering.seed('move-on', { customerId: '1', id, state: 'IN_TRANSIT' });
  expect(await shipping.getConsolidation(id)).toMatchObject({ freightSettlement: { status: 'SETTLED', refunded: '3.89' } });
  // The shipment states 3.89 as a decimal text, while the balance counts in minor units, hence
  // 389.
  expect(await balance()).toBe(before + 389);
});
