/*
 * Checks the sums that join several items into one parcel, then drives the whole screen to see
 * which key each attempt sends. The fake repository records a request before it fails, so the
 * screen stays open and the same button can be pressed again.
 */
import { renderRouter, screen } from 'expo-router/testing-library';
import type { ConsolidationRequest, ShipmentRoute, ShippingRepository } from '@/core/contracts/shipping';
import { ConsolidationScreen } from '@/features/parcels/builder/ConsolidationScreen';
import { combinedParcel } from '@/features/parcels/builder/combinedParcel';
import { readyItem, routeQuote } from '@/features/shipment/samples';
import { press, settle } from '@/ui/testing';

test('the items travel on top of each other', () => {
  const items = [
    readyItem({ weightGrams: 400, lengthCm: 10, widthCm: 20, heightCm: 5 }),
    readyItem({ weightGrams: 600, lengthCm: 30, widthCm: 10, heightCm: 8 }),
  ];
  // Weights add up, 400 + 600 = 1000, and so do heights, 5 + 8 = 13. Length and width take the
  // larger item: 30 and 20.
  expect(combinedParcel(items, ' gb', false)).toMatchObject({
    destinationCountry: 'GB',
    actualWeightGrams: 1000,
    lengthCm: 30,
    widthCm: 20,
    heightCm: 13,
  });
  expect(combinedParcel([readyItem({ heightCm: 0 })], 'US', false).heightCm).toBe(1);
});

test('a second try sends the same key, a changed shipment another one', async () => {
  const route: ShipmentRoute = { routeId: 'air', eligible: true, quote: routeQuote() };
  const sent: ConsolidationRequest[] = [];
  const shipping = {
    estimate: async () => [route],
    // The throw is needed: a success would leave the page, and there would be no second attempt to
    // compare.
    createConsolidation: async (request) => {
      sent.push(request);
      throw new Error('offline');
    },
  } satisfies Pick<ShippingRepository, 'estimate' | 'createConsolidation'>;
  const items = [readyItem()];
  const warehouse = { list: async () => items, prepareSelection: async () => items };
  const Page = () => <ConsolidationScreen shipping={shipping} warehouse={warehouse} />;
  await renderRouter({ index: Page });
  await settle();
  await press('Mug', 'checkbox');
  await settle();
  await press('Create consolidation');
  expect(screen.getByText('Warehouse state changed. Refresh and select the items again.')).toBeTruthy();
  await press('Create consolidation');
  await press('Waterproof bag', 'checkbox');
  await press('Create consolidation');
  const keys = sent.map(({ idempotencyKey }) => idempotencyKey);
  // The first two requests are equal and share a key; the waterproof bag changes the third.
  expect([keys[0] === keys[1], keys[1] === keys[2]]).toEqual([true, false]);
});
