/*
 * Runs the order page in a test router against a small fake backend, to check where its buttons
 * lead and what it says after a refund. The open helper builds the backend, draws the page and
 * hands the backend back, so a test can still set faults before it presses a button.
 */
import { screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import type { RetailOrder, RetailOrderAction, RetailOrderDetail, RetailOrderRepository } from '@/core/contracts/retail';
import { OrderDetailContent } from '@/features/orders/OrderDetailScreen';
import { press, settle } from '@/ui/testing';

/**
 * Statuses left out here allow no action.
 */
const ACTIONS: Partial<Record<RetailOrder['status'], RetailOrderAction[]>> = { unpaid: ['pay', 'cancel'], paid: ['refund'] };

/** A test can change `backend` at any time. */
async function open(status: RetailOrder['status']) {
  await mobileSessionStore.getState().setPreferences({ locale: 'en-US' });
  mobileSessionStore.setState({ customerId: '1' });
  const backend = { status, isAnswerLost: false, isRefused: false, allows: ACTIONS };
  const order = () => ({
    id: 'o1',
    orderNo: 'RO1',
    status: backend.status,
    currency: 'USD',
    payableTotalMinor: 1000,
    paidTotalMinor: backend.status === 'unpaid' ? 0 : 1000,
    shippingAddressJson: '',
    createdAt: '',
    version: 1,
    items: [],
    itemServices: [],
  });
  // A refusal throws before the status changes, a lost answer only after it. In the second case
  // the change has happened although the caller sees an error.
  const change = (next: RetailOrder['status']) => async () => {
    if (backend.isRefused) throw new Error('refused');
    backend.status = next;
    if (backend.isAnswerLost) throw new Error('offline');
    return order();
  };
  const repository = {
    get: async () =>
      ({ order: order(), allowedActions: backend.allows[backend.status] ?? [], payments: [] }) as unknown as RetailOrderDetail,
    cancel: change('cancelled'),
    refund: change('refunding'),
  } as unknown as RetailOrderRepository;
  const Page = () => <OrderDetailContent orderId="o1" repository={repository} />;
  // The catch-all route draws nothing but lets the router accept the pages that the buttons open.
  await renderRouter({ 'orders/[id]': Page, '[...other]': () => null }, { initialUrl: '/orders/o1' });
  await settle();
  return backend;
}

test.each([
  ['paid', '/warehouse'],
  ['shipped', '/parcels'],
] as const)('"Track parcel" of an order that is %s opens %s', async (status, path) => {
  await open(status);
  await press('Track parcel');
  expect(screen).toHavePathname(path);
});

const requested = 'Refund requested. You can follow its progress here.';
const failed = 'The order action failed. Refresh and try again.';

// A lost answer must read as a success, because the order is refunding by then. In the last case
// allows is empty, so no refund is offered any more, yet the failure still has to be shown.
test.each([
  ['works', {}, requested, failed],
  ['works, but whose answer is lost', { isAnswerLost: true }, requested, failed],
  ['is refused', { isRefused: true }, failed, requested],
  ['is refused and no longer possible', { isRefused: true, allows: {} }, failed, requested],
])('the page says what became of a refund that %s', async (_, fault, said, unsaid) => {
  Object.assign(await open('paid'), fault);
  await press('Request refund');
  screen.getByText(said);
  expect(screen.queryByText(unsaid)).toBeNull();
});
