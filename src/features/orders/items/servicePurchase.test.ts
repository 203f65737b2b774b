/*
 * Runs createServicePurchase against a small backend in memory that can lose requests or answers.
 * Each openSheet stands for one visit by the same customer: the sheet is new, but the backend and
 * the phone storage remain, so notes about unsettled requests carry over. The tests compare what
 * the customer is told with what was really bought.
 */
import type { ServicePurchaseOffer, ServicePurchaseOptions, ServicePurchaseRequest } from '@/core/contracts/retail';
import { createMemoryStorage } from '@/core/state/storage';
import { createUnsettled } from '@/features/payments/unsettled';
import { createServicePurchase } from '@/features/orders/items/servicePurchase';

const photos = { id: 's1', version: 1, unitPriceMinor: 29, maximumQuantity: 9 } as ServicePurchaseOffer;
/**
 * Without instructions this offer is incomplete, and pay returns before it sends anything.
 */
const notes = { ...photos, id: 's2', instructionsRequired: true };

/** The backend buys every service once for each key. `lost` loses the answer. */
function backend() {
  // Keyed by request key, so a repeated request replaces its entry and the size is the number of
  // purchases.
  const bought = new Map<string, ServicePurchaseRequest>();
  const state = { arrives: true, isAnswerLost: false, isRefused: false };
  // The purchase "old" was there before, and must never be reported as news.
  const options = () => ({
    eligible: true,
    currency: 'USD',
    version: 1,
    offers: [photos, notes],
    purchases: [{ id: 'old' }, ...[...bought.keys()].map((id) => ({ id }))],
  });
  // Records before it throws: a lost answer leaves a purchase behind, while a request that doesn't
  // arrive leaves none.
  const send = async (_order: string, _item: string, request: ServicePurchaseRequest) => {
    if (state.arrives) bought.set(request.requestKey, request);
    if (state.isAnswerLost || !state.arrives) throw new Error('offline');
  };
  const purchaseService = jest.fn(send);
  const repository = { getServicePurchaseOptions: async () => options() as ServicePurchaseOptions, purchaseService };
  const phone = createMemoryStorage();
  const openSheet = async () => {
    const onPurchased = jest.fn();
    const unsettled = createUnsettled('services i1', '1', phone);
    const sheet = createServicePurchase('o1', 'i1', { repository, onPurchased, unsettled });
    await sheet.load();
    const buy = async (offer = photos) => {
      sheet.chooseOffer(offer);
      await sheet.pay(async () => {});
    };
    return { ...sheet, buy, onPurchased, state: sheet.store.getState };
  };
  return { bought, state, openSheet, purchaseService, send };
}

test('the same choice is sent again with the same key', async () => {
  const { state, openSheet, bought, purchaseService } = backend();
  const sheet = await openSheet();
  state.isAnswerLost = true;
  // The second press finds the first one busy, so it neither changes the choice nor sends a
  // request.
  await Promise.all([sheet.buy(), sheet.buy()]);
  expect(sheet.state().message).toBe('unconfirmed');
  state.isAnswerLost = false;
  await sheet.pay(async () => {});
  expect(sheet.onPurchased).toHaveBeenCalledTimes(1);
  expect([bought.size, purchaseService.mock.calls.length]).toEqual([1, 2]);
});

test('some minutes after a refusal whose answer was lost, the service can be bought, although the backend repeats it', async () => {
  const { openSheet, bought, purchaseService, send } = backend();
  const sheet = await openSheet();
  purchaseService.mockRejectedValueOnce(new Error('offline'));
  await sheet.buy();
  const [, , { requestKey: refused }] = purchaseService.mock.calls[0]!;
  // Refuses the first key for good, so only a new key can lead to a purchase.
  purchaseService.mockImplementation(async (...request) => {
    if (request[2].requestKey === refused) throw Object.assign(new Error('refused'), { details: { status: 402 } });
    return send(...request);
  });
  await sheet.pay(async () => {});
  // the first request could still be running
  expect([sheet.state().message, bought.size]).toEqual(['unconfirmed', 0]);
  // With the clock 121 seconds ahead the refusal counts. The same call of pay then gives up the
  // old key and sends again with a new one.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 121_000);
  await sheet.pay(async () => {});
  clock.mockRestore();
  expect([sheet.onPurchased.mock.calls.length, bought.size]).toEqual([1, 1]);
});

test('the same service is not paid twice when it is chosen again, and another one waits for the result', async () => {
  const { state, openSheet, bought } = backend();
  const sheet = await openSheet();
  state.isAnswerLost = true;
  await sheet.buy();
  await sheet.buy();
  expect(bought.size).toBe(1);
  // Paying for something else first looks up the earlier request. It did work, so the customer is
  // told and the new choice is dropped without being sent.
  sheet.chooseOffer(notes);
  sheet.edit({ instructions: 'The inside, please' });
  await sheet.pay(async () => {});
  expect(sheet.state()).toMatchObject({ message: 'paid', choice: undefined, busy: false });
  expect(bought.size).toBe(1);
});

test('a service that is paid after the customer has left is told on the next visit, once', async () => {
  const { openSheet, purchaseService, send } = backend();
  const sheet = await openSheet();
  // Closing before the answer makes the ticket outdated, so the purchase succeeds but its note
  // stays on the phone.
  purchaseService.mockImplementationOnce((...request) => {
    sheet.close();
    return send(...request);
  });
  await sheet.buy();
  expect(sheet.onPurchased).not.toHaveBeenCalled();
  expect((await openSheet()).state().message).toBe('paid');
  expect((await openSheet()).state().message).toBeUndefined();
});

// After both requests the note says two sent and one told. The next visit finds the told one and
// leaves one sent and none told, so the late arrival counts as news.
test('a request that arrives after the next purchase is told too', async () => {
  const { state, openSheet, bought, purchaseService } = backend();
  const sheet = await openSheet();
  state.arrives = false;
  await sheet.buy();
  const [, , late] = purchaseService.mock.calls.at(-1)!;
  state.arrives = true;
  sheet.chooseOffer(notes);
  sheet.edit({ instructions: 'The inside, please' });
  await sheet.pay(async () => {});
  expect(sheet.onPurchased).toHaveBeenCalledTimes(1);
  expect((await openSheet()).state().message).toBeUndefined();
  bought.set(late.requestKey, late);
  expect((await openSheet()).state().message).toBe('paid');
});

test('each press buys one more of the same service, while the result of an earlier request is still unknown', async () => {
  const { state, openSheet, bought } = backend();
  const sheet = await openSheet();
  state.arrives = false;
  await sheet.buy();
  state.arrives = true;
  // Has its own id, so it is a different wish from the request that got lost.
  const wanted = { ...photos, id: 's3' };
  await sheet.buy(wanted);
  await sheet.buy(wanted);
  expect([sheet.onPurchased.mock.calls.length, bought.size]).toEqual([2, 2]);
  state.isAnswerLost = true;
  await sheet.buy(wanted);
  state.isAnswerLost = false;
  const next = await openSheet();
  expect(next.state().message).toBe('paid');
  // The last visit's purchase has been told and its wish erased, so this is a fourth purchase and
  // not a repetition.
  await next.buy(wanted);
  expect([next.onPurchased.mock.calls.length, bought.size]).toEqual([1, 4]);
});

test('another service can be bought after a request that never arrived', async () => {
  const { state, openSheet, bought } = backend();
  const sheet = await openSheet();
  state.arrives = false;
  await sheet.buy();
  state.arrives = true;
  // Sends nothing yet, because the instructions are missing.
  await sheet.buy(notes);
  expect(bought.size).toBe(0);
  sheet.edit({ instructions: 'The inside, please' });
  await sheet.pay(async () => {});
  expect([...bought.values()]).toMatchObject([{ serviceId: 's2', instructions: 'The inside, please' }]);
  expect(sheet.onPurchased).toHaveBeenCalledTimes(1);
});
