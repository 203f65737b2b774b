/*
 * Drives the checkout page with a real session store and a delivery address in memory, while the
 * order service is a stub whose answer each test releases by hand. A test presses, waits until the
 * request has reached the stub, answers it, and then checks the returned reason and the page's
 * store. The last test needs no order and calls the checks before it directly.
 */
import { createSessionStore } from '@/core/state/session';
import { createMemoryStorage } from '@/core/state/storage';
import { createCheckoutPage } from '@/features/checkout/checkoutPage';
import { createDeliveryAddress } from '@/features/checkout/deliveryAddress';

type Placed = { orderId: string; priceChanged: boolean };

/** A page whose order the test lets arrive or fail. */
function open() {
  const sessionStore = createSessionStore();
  sessionStore.setState({ customerId: 'ann' });
  const delivery = createDeliveryAddress(createMemoryStorage(), 'ann');
  const openOrder = jest.fn();
  let answer: (order: Promise<Placed>) => void = () => {};
  // Each call to confirm puts its own resolver into answer, so answer does nothing until the page
  // has asked for the order.
  const confirm = jest.fn(() => new Promise<Placed>((resolve) => (answer = resolve)));
  const service = { start: async () => false, confirm };
  const sources = { service, sessionStore, delivery, openOrder, addressBook: undefined, refreshCart: async () => {} };
  const page = createCheckoutPage({ ...sources, customerId: 'ann' });
  const place = () => page.placeOrder({ currency: 'USD', expectedPayableMinor: 100 });
  return {
    page,
    delivery,
    sessionStore,
    openOrder,
    confirm,
    place,
    // The wrapper looks up answer when it is called. Returning the variable itself would hand out
    // the empty function from before confirm ran.
    answer: (...given: Parameters<typeof answer>) => answer(...given),
  };
}

const placed = Promise.resolve({ orderId: '7', priceChanged: true });
/**
 * Lets the promise steps that are already queued finish, so that confirm has been called. A test
 * that answers sooner reaches the empty function, and its press never settles.
 */
const arrive = () => new Promise(process.nextTick);

test('two presses place one order, and the page stays busy until the order has opened', async () => {
  const { page, place, confirm, answer, openOrder } = open();
  // The first call sets busy before its first await, so the second one returns at once.
  const presses = [place(), place()];
  await arrive();
  answer(placed);
  await Promise.all(presses);
  expect(confirm).toHaveBeenCalledTimes(1);
  // The paymentReview flag is there because the placed order says priceChanged.
  expect(openOrder.mock.calls).toEqual([[{ id: '7', confirmed: '1', paymentReview: '1' }]]);
  expect(page.store.getState().busy).toBe(true);
});

test('after a failure, the page says so and can try again', async () => {
  const { page, place, answer } = open();
  const press = place();
  await arrive();
  // Resolving confirm's promise with a rejected one makes it reject, as a failed request would.
  answer(Promise.reject(new Error('OFFLINE')));
  expect(await press).toBe('failed');
  expect(page.store.getState()).toMatchObject({ busy: false, error: 'submitFailed', message: 'failed' });
  page.typeAddress({ city: 'Boston' });
  expect(page.store.getState().error).toBeUndefined();
});

test.each(['the page has closed', 'another customer has signed in'])('opens no order when %s', async (reason) => {
  const { page, place, answer, openOrder, sessionStore } = open();
  const press = place();
  await arrive();
  // Either change makes isCurrent false: close ends the run, and the other branch makes the
  // session's customer differ from the page's.
  if (reason === 'the page has closed') page.close();
  else sessionStore.setState({ customerId: 'ben' });
  answer(placed);
  expect(await press).toBeUndefined();
  expect(openOrder).not.toHaveBeenCalled();
  expect(page.store.getState().message).toBeUndefined();
});

test('says what is missing: first the consent, then the most important field', () => {
  const { page, delivery } = open();
  const { getState } = page.store;
  page.show({ showsConsent: false });
  const ready = { isAccepted: true, needsReview: false, isComplete: true };
  // The refused call comes first and the accepted one leaves the store alone, so its message is
  // still there below.
  expect([page.isReady({ ...ready, isAccepted: false }), page.isReady(ready)]).toEqual([false, true]);
  expect(getState()).toMatchObject({ message: 'unaccepted', showsConsent: true });

  page.refuseAddress({ region: 'Required', email: 'Required' });
  expect(getState()).toMatchObject({ error: 'invalidAddress', message: 'invalidAddress', isEditing: true });
  // Typing through delivery fills the region without clearing the page's error. The region then
  // counts as wrong, no longer as missing.
  delivery.type({ region: 'Bavaria' });
  page.refuseAddress({ region: 'Select' });
  expect(getState().error).toBe('invalidRegion');
  page.refuseAddress({ region: 'Select', email: 'Required' });
  expect(getState().error).toBe('invalidEmail');
});
