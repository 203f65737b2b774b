/*
 * Runs `preparePayment` against a fake checkout service and address book and checks three things:
 * which steps were called, in which order, and what outcome came back. `submit` builds the fakes,
 * makes chosen steps fail, and joins the recorded step names into one string that the tests
 * compare. The cases cover the successful path, a failure at each step, an order that was sent
 * before, and a customer who leaves halfway.
 */
import { mapHttpFailure } from '@/backend/client/errors';
import type { CustomerAddress } from '@/core/contracts/account';
import { preparePayment } from '@/features/checkout/preparePayment';

const address = {
  recipient: 'Ann Lee',
  line1: '12 Harbour Road',
  city: 'Boston',
  region: 'MA',
  postalCode: '02110',
  country: 'United States',
  phone: '(617) 555-0123',
  email: ' ann@example.com ',
};
const request = { address, currency: 'USD', expectedPayableMinor: 1000 };

/**
 * `again` is the second call of `start`, made after `confirm` reports a changed amount. The fake
 * recognises it by the missing `expectedPayableMinor`.
 */
type Fault = 'start' | 'again' | 'list' | 'write' | 'confirm';

/** Returns the steps in their order. A step in `faults` fails with the given message. */
async function submit(
  faults: Partial<Record<Fault, string>> = {},
  { book = [] as CustomerAddress[], leavesAfter = '', wasSent = false } = {},
) {
  const steps: string[] = [];
  // The name is recorded before the fault is thrown, so a failing step is still the last entry in
  // the list.
  const step = async (name: Fault) => {
    steps.push(name);
    // Only this fault is built as a network failure, which leads to `unanswered` at `confirm`. The
    // others are plain errors told apart by their message.
    if (faults[name] === 'OFFLINE') throw mapHttpFailure({ kind: 'network' });
    if (faults[name]) throw new Error(faults[name]);
  };
  const sent: unknown[] = [];
  const outcome = await preparePayment(request, {
    service: {
      async start(options) {
        sent.push(options);
        await step(options.expectedPayableMinor === undefined ? 'again' : 'start');
        // True stands for an order that was sent earlier, which makes `preparePayment` skip the
        // address book.
        return wasSent;
      },
      async confirm() {
        await step('confirm');
        return { orderId: '7', priceChanged: false };
      },
    },
    addressBook: {
      async listAddresses() {
        await step('list');
        return book;
      },
      async createAddress() {
        await step('write');
        return { id: '1', version: 1, status: 'active', defaultAddress: true };
      },
      // With an empty book the address has to be created, so an update would make the test fail.
      updateAddress: () => Promise.reject(new Error('not expected')),
    },
    onAddressSaved: ({ id }) => steps.push(`address ${id}`),
    refreshCart: async () => {},
    // Turns false as soon as the named step is recorded, so the customer is gone before that step
    // returns.
    isCurrent: () => !leavesAfter || !steps.includes(leavesAfter),
  });
  return { steps: steps.join(', '), outcome, sent };
}

test('calculates the price, then saves the address, then places the order', async () => {
  const { steps, outcome, sent } = await submit();
  expect(steps).toBe('start, list, write, address 1, confirm');
  expect(outcome).toEqual({ kind: 'placed', orderId: '7', priceChanged: false });
  // in the form that the address book returns, so that the backend recognises a second try
  expect(sent).toMatchObject([{ address: { country: 'US', phone: '+16175550123', email: 'ann@example.com' } }]);
});

// Each row gives the title, the faults, the expected steps and the outcome kind.
test.each<[string, Partial<Record<Fault, string>>, string, string]>([
  ['a field is empty', { start: 'INVALID_ADDRESS' }, 'start', 'invalid-address'],
  ['the amount has changed', { start: 'CHECKOUT_AMOUNT_CHANGED' }, 'start', 'amount-changed'],
  ['the address book cannot be loaded', { list: 'OFFLINE' }, 'start, list', 'address-unsaved'],
  ['the address is refused', { write: 'CONFLICT' }, 'start, list, write', 'address-unsaved'],
  ['the phone is full', { confirm: 'NOT_STORED' }, 'start, list, write, address 1, confirm', 'not-stored'],
  ['the order is refused', { confirm: 'CONFLICT' }, 'start, list, write, address 1, confirm', 'failed'],
  ['no answer comes', { confirm: 'OFFLINE' }, 'start, list, write, address 1, confirm', 'unanswered'],
  [
    'the amount changes just before the order',
    { confirm: 'CHECKOUT_AMOUNT_CHANGED' },
    'start, list, write, address 1, confirm, again',
    'amount-changed',
  ],
  [
    'the new amount cannot be loaded',
    { confirm: 'CHECKOUT_AMOUNT_CHANGED', again: 'OFFLINE' },
    'start, list, write, address 1, confirm, again',
    'amount-unknown',
  ],
])('stops when %s', async (_, faults, steps, kind) => {
  expect(await submit(faults)).toMatchObject({ steps, outcome: { kind } });
});

// The `list` fault proves the skip: touching the address book would end in `address-unsaved`.
test('an order that may exist is sent again without its address book, which could fail', async () => {
  const { steps, outcome } = await submit({ list: 'OFFLINE' }, { wasSent: true });
  expect([steps, outcome?.kind]).toEqual(['start, confirm', 'placed']);
});

// In the second case the address is written, but `address 1` is missing because the check after
// the write throws before `onAddressSaved` runs.
test('places no order and shows nothing after the customer has left', async () => {
  expect(await submit({}, { leavesAfter: 'start' })).toMatchObject({ steps: 'start', outcome: undefined });
  expect(await submit({}, { leavesAfter: 'write' })).toMatchObject({ steps: 'start, list, write', outcome: undefined });
});
