import type { ServicePurchaseOffer, ServicePurchaseOptions, ServicePurchaseRequest } from '@/core/contracts/retail';
import { createServicePurchase } from '@/features/orders/items/servicePurchase';

const photos = { id: 's1', version: 1, unitPriceMinor: 29, maximumQuantity: 9 } as ServicePurchaseOffer;
const notes = { ...photos, id: 's2', instructionsRequired: true };

/** The backend buys every service once for each key. `lost` loses the answer. */
function backend() {
  const bought = new Map<string, ServicePurchaseRequest>();
  const state = { arrives: true, isAnswerLost: false, isRefused: false };
  const options = () => ({
    eligible: true,
    currency: 'USD',
    version: 1,
    offers: [photos, notes],
    purchases: [{ id: 'old' }, ...[...bought.keys()].map((id) => ({ id }))],
  });
  const purchaseService = jest.fn(async (_order: string, _item: string, request: ServicePurchaseRequest) => {
    if (state.arrives) bought.set(request.requestKey, request);
    if (state.isAnswerLost || !state.arrives) throw new Error('offline');
  });
  const repository = { getServicePurchaseOptions: async () => options() as ServicePurchaseOptions, purchaseService };
  const unclear = new Map();
  const openSheet = async () => {
    const onPurchased = jest.fn();
    const sheet = createServicePurchase('o1', 'i1', { repository, onPurchased, unclear });
    await sheet.load();
    const buy = async (offer = photos) => {
      sheet.chooseOffer(offer);
      await sheet.pay(async () => {});
    };
    return { ...sheet, buy, onPurchased, state: sheet.store.getState };
  };
  return { bought, state, openSheet, purchaseService };
}

test('the same choice is sent again with the same key', async () => {
  const { state, openSheet, bought, purchaseService } = backend();
  const sheet = await openSheet();
  state.isAnswerLost = true;
  await sheet.buy();
  expect(sheet.state().message).toBe('unconfirmed');
  state.isAnswerLost = false;
  await sheet.pay(async () => {});
  expect(sheet.onPurchased).toHaveBeenCalledTimes(1);
  expect([bought.size, purchaseService.mock.calls.length]).toEqual([1, 2]);
});

test.each([
  ['chosen again', false],
  ['chosen again in a new sheet', true],
])('a service that was paid without an answer is not paid twice when it is %s', async (_, isReopened) => {
  const { state, openSheet, bought } = backend();
  let sheet = await openSheet();
  state.isAnswerLost = true;
  await sheet.buy();
  state.isAnswerLost = false;
  if (isReopened) sheet = await openSheet();
  else await sheet.buy();
  expect(sheet.state()).toMatchObject({ message: 'paid', choice: undefined, busy: false });
  expect(bought.size).toBe(1);
});

test('another service can be bought after a request that never arrived', async () => {
  const { state, openSheet, bought } = backend();
  const sheet = await openSheet();
  state.arrives = false;
  await sheet.buy();
  state.arrives = true;
  await sheet.buy(notes);
  expect(bought.size).toBe(0);
  sheet.edit({ instructions: 'The inside, please' });
  await sheet.pay(async () => {});
  expect([...bought.values()]).toMatchObject([{ serviceId: 's2', instructions: 'The inside, please' }]);
  expect(sheet.onPurchased).toHaveBeenCalledTimes(1);
});
