/*
 * Renders the payment options inside a small host that keeps the choice, as a form would, and
 * checks the status that the host is told. `open` builds the repositories around a mock of the
 * payment methods, renders the host and returns helpers to press rows, read the latest status and
 * choice, or change the amount. The balance and the addresses are shared with the rendered
 * component, so a test can change them after the first load. Loads are asynchronous, so a test has
 * to wait for them before it reads a status.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { mobileSessionStore } from '@/backend/app/session';
import type { PaymentMethodOption } from '@/core/contracts/payments';
import type { RepositorySet } from '@/backend/repositories/httpRepositories';
import { MobilePaymentOptions, type PaymentOptionsAvailability } from '@/features/payments/MobilePaymentOptions';
import type { PaymentMethodChoice } from '@/features/payments/paymentChoice';
import { watchApp } from '@/ui/testing';

const wallet = { code: 'WALLET', name: 'Wallet' };
const card = { code: 'CARD', name: '银行卡' };

// The tests find rows and buttons by their English labels, such as "Retry payment methods", so the
// locale is fixed before the first render.
beforeAll(() => mobileSessionStore.setState({ hasHydrated: true, locale: 'en-US' }));

/** Answers need a moment to reach the screen. */
const settled = () => act(() => new Promise<void>((resolve) => setTimeout(resolve, 5)));

type Options = { requireSelection?: boolean; purchase?: boolean; businessType?: string };

async function open(methods: jest.Mock<Promise<PaymentMethodOption[]>>, options: Options = {}) {
  const reports: PaymentOptionsAvailability['status'][] = [];
  // An object instead of a plain number, because `getSummary` reads `minor` at the time of the
  // call. `payWith` can therefore change the answer of the next read.
  const balance = { minor: 1000 };
  const addresses = [
    { id: 'a1', receiver: 'Ann', address: 'Main St 1', status: 'active' },
    { id: 'a2', receiver: 'Ann', address: 'Old St 2', status: 'deleted' },
  ];
  const repositories = {
    payments: { methods },
    wallet: { getSummary: async () => ({ availableMinor: balance.minor, frozenMinor: 0, currency: 'USD' }) },
    account: { listAddresses: async () => addresses },
  } as unknown as RepositorySet;
  let choice: PaymentMethodChoice = {};
  // Each render copies the state to the outer `choice`, so a test reads what the component was
  // last given, not only what it sent.
  function Host({ amount = '10.00', disabled = false }) {
    const [value, setValue] = useState<PaymentMethodChoice>({});
    choice = value;
    // `options` is spread after `businessType` and replaces it where a test sets one, as the
    // recharge test does.
    return (
      <MobilePaymentOptions
        businessType="PURCHASE_ORDER"
        currency="USD"
        {...options}
        amount={amount}
        disabled={disabled}
        value={value}
        onChange={setValue}
        onAvailabilityChange={({ status }) => reports.push(status)}
        repositories={repositories}
      />
    );
  }
  const { rerender } = await render(<Host />);
  await settled();
  const press = (name: string) => fireEvent.press(screen.getByRole('radio', { name }));
  return {
    press,
    addresses,
    last: () => reports.at(-1),
    choice: () => choice,
    setAmount: (amount: string) => rerender(<Host amount={amount} />),
    // The step from disabled to enabled is what makes the component read the balance again. The
    // new balance has to be in place before the second render, or that read would still return the
    // old one.
    async payWith(balanceMinor: number) {
      await rerender(<Host disabled />);
      balance.minor = balanceMinor;
      await rerender(<Host />);
      await settled();
    },
  };
}

const answering = (...methods: PaymentMethodOption[]) => jest.fn(async () => methods);

test('the form knows whether the customer can pay with the chosen method', async () => {
  const { press, last, choice } = await open(answering(wallet, card), { purchase: true, requireSelection: true });
  // The methods have loaded, but a selection is required and none is made yet, so the form can't
  // pay.
  expect(last()).toBe('unavailable');
  await press('银行卡');
  expect(last()).toBe('ready');
  await press('Use Wallet Credit');
  await press('Ann · Main St 1');
  expect([last(), choice()]).toEqual(['ready', { paymentMethod: 'WALLET', addressId: 'a1' }]);
  expect(screen.queryByText('Ann · Old St 2')).toBeNull();
});

test('an address that was deleted meanwhile is no longer chosen', async () => {
  const { returnAfter } = watchApp();
  const { press, choice, addresses } = await open(answering(card), { purchase: true });
  await press('Ann · Main St 1');
  // Removes a1 from the same array that `listAddresses` returns. The next read then holds only a2,
  // which isn't active.
  addresses.shift();
  await returnAfter(600_000);
  expect(choice().addressId).toBe('');
  expect(screen.getByRole('radio', { name: 'Use default address', checked: true })).toBeTruthy();
});

test('after a failed payment, the customer sees that the wallet now holds too little', async () => {
  const { press, last, payWith } = await open(answering(wallet, card));
  await press('Use Wallet Credit');
  expect(last()).toBe('ready');
  // The amount 10.00 is 1000 in minor units, so 999 is one too few.
  await payWith(999);
  expect(last()).toBe('unavailable');
  screen.getByText('Insufficient balance. Top up or choose another payment method.');
});

test('a method names its fee, if it has one', async () => {
  // A fee of 0.10 is added to the label. A fee of 0.00 has no digit other than zero, so that row
  // keeps its plain name.
  await open(answering({ ...card, serviceFee: '0.10', currency: 'USD' }, { code: 'FREE', name: 'Free', serviceFee: '0.00' }));
  const names = screen.getAllByRole('radio').map((row) => row.props['aria-label'] ?? row.props.accessibilityLabel);
  expect(names).toEqual(expect.arrayContaining(['银行卡, Fee USD\u00a00.10', 'Free']));
});

test('with only a wallet, no method is chosen automatically, and a recharge is not possible', async () => {
  const { last } = await open(answering(wallet));
  // The single radio is the wallet row. The automatic row needs at least one method that isn't a
  // wallet.
  expect([last(), screen.queryAllByRole('radio')]).toEqual(['unavailable', [expect.anything()]]);
  // The first screen has to go, or its texts and rows could be found along with those of the
  // second.
  await screen.unmount();
  await open(answering(wallet), { businessType: 'WALLET_RECHARGE' });
  expect(screen.getByText('Payment is temporarily unavailable.')).toBeTruthy();
});

test('a late answer for an old amount is ignored, and after an error the customer can try again', async () => {
  let answerOld = (_methods: PaymentMethodOption[]) => {};
  const methods = answering(card) as jest.Mock<Promise<PaymentMethodOption[]>>;
  // The first call stays open until `answerOld` is called, the second fails, and the third falls
  // back to the card.
  methods.mockReturnValueOnce(new Promise((resolve) => (answerOld = resolve))).mockRejectedValueOnce(new Error('offline'));
  const { last, setAmount } = await open(methods);
  await setAmount('20.00');
  answerOld([wallet]);
  await settled();
  expect(last()).toBe('error');
  await fireEvent.press(screen.getByRole('button', { name: 'Retry payment methods' }));
  await settled();
  expect([last(), methods.mock.calls.length]).toEqual(['ready', 3]);
});

test('the methods stay while they are read again on a return, and when that fails', async () => {
  const { returnAfter } = watchApp();
  const methods = answering(card) as jest.Mock<Promise<PaymentMethodOption[]>>;
  const { press, last } = await open(methods, { requireSelection: true });
  await press('银行卡');
  // This promise stays pending, so the checks below see the screen in the middle of a reload.
  methods.mockReturnValueOnce(new Promise(() => {}));
  await returnAfter(600_000);
  expect([methods.mock.calls.length, last(), screen.queryAllByRole('radio').length]).toEqual([2, 'ready', 1]);
  methods.mockRejectedValueOnce(new Error('offline'));
  await returnAfter(1_200_000);
  expect([methods.mock.calls.length, last(), screen.queryAllByRole('radio').length]).toEqual([3, 'ready', 1]);
});
