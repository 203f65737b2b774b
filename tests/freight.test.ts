import { createShippingRepository } from '@/backend/repositories/shipping';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';
import { createBackend } from './support/backend';

const signIn = createBackend();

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
  declaredValue: '150.00',
  itemNotes: [],
  customsDeclaration: { mode: 'SYSTEM' as const, currency: 'USD', items: [] },
};

async function open() {
  const { client, steering } = await signIn();
  const [shipping, warehouse] = [createShippingRepository(client), createWarehouseRepository(client)];
  const [ready] = await warehouse.list({ status: 'ready_to_pack' });
  const items = [{ id: ready!.id, expectedVersion: ready!.version }];
  return {
    shipping,
    items,
    steering,
    balance: async () => (await createWalletRepository(client, () => 'USD').getSummary('USD')).availableMinor,
  };
}

test('the routes differ in everything that a customer compares', async () => {
  const { shipping } = await open();
  const routes = await shipping.estimate({ ...parcel, ...home });
  const quotes = routes.flatMap((route) => (route.eligible ? [route.quote] : []));
  const of = (value: (quote: (typeof quotes)[number]) => unknown) => [...new Set(quotes.map(value))];
  expect(of(({ channelDetails }) => channelDetails?.billing?.weightMode).sort()).toEqual(['ACTUAL', 'MAX', 'VOLUMETRIC']);
  expect(of(({ tax }) => tax?.mode).sort()).toEqual(['DAP', 'DDP', 'EXEMPT']);
  expect(of(({ tax }) => tax?.declarationCurrency)).toContain('CNY');
  expect(of(({ carrierName }) => carrierName).length).toBeGreaterThan(4);
  const reasons = routes.flatMap((route) => (route.eligible ? [] : [route.reasonDetail]));
  expect(reasons).toEqual(
    expect.arrayContaining(['POSTAL_CODE_UNSUPPORTED', 'GIRTH_OUT_OF_RANGE', 'PACKAGING_RESTRICTED', 'ROUTE_EXPIRED']),
  );
});

test('the parts of every recorded quote add up to its total', async () => {
  const { shipping, items } = await open();
  const estimates = await shipping.estimate({ ...parcel, ...home });
  for (const route of estimates) {
    if (!route.eligible) continue;
    const { services = [], insurance = [], packagingTypes = [], quoteVersion } = route.quote;
    const { consolidation } = await shipping.createConsolidation({
      ...plain,
      ...home,
      items,
      routeCode: route.routeId,
      expectedQuoteVersion: quoteVersion,
      destinationAddress: { ...address, packagingType: packagingTypes[0] ?? '' },
      serviceCodes: services.map(({ code }) => code),
      insuranceCode: insurance[0]?.code,
      insuredValue: '150.00',
      idempotencyKey: route.routeId,
    });
    const [recorded] = consolidation.routes;
    if (!recorded?.eligible) throw new Error('A recorded quote is always eligible');
    const { quote } = recorded;
    const parts = [quote.baseFreightMinor, quote.fuelSurchargeMinor, quote.operationFeeMinor, quote.serviceTotalMinor];
    const extras = [quote.storageTotalMinor, quote.insuranceTotalMinor, quote.taxTotalMinor];
    const sum = [...parts, ...extras].reduce<number>((total, part) => total + (part ?? 0), 0);
    expect([route.routeId, quote.payableMinor]).toEqual([route.routeId, sum]);
    expect(quote.insuranceTotalMinor).toBeGreaterThan(0);
  }
});

test('freight that turns out lower is refunded to the wallet while the parcel travels', async () => {
  const { shipping, steering, balance } = await open();
  const { lighter: id = '' } = (await steering.seed('shipments', { customerId: '1' })) as Record<string, string>;
  expect(await shipping.getConsolidation(id)).toMatchObject({
    freightSettlement: { status: 'REFUND_REVIEW', refundDue: '4.20' },
  });
  const before = await balance();
  await steering.seed('move-on', { customerId: '1', id, state: 'IN_TRANSIT' });
  expect(await shipping.getConsolidation(id)).toMatchObject({ freightSettlement: { status: 'SETTLED', refunded: '4.20' } });
  expect(await balance()).toBe(before + 420);
});
