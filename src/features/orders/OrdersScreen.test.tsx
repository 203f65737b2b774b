/*
 * Tests the orders screen with a fake repository of 24 orders, served newest first in pages of 12.
 * Most tests go through `open`, which renders the screen at a URL and waits for it to settle; the
 * loading test builds its own repository with a request that stays pending. The paged list and the
 * list by status disagree about orders 20 and 21, and the expected tabs show how the screen
 * settles that.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { RetailOrder } from '@/core/contracts/retail';
import { OrdersScreen } from '@/features/orders/OrdersScreen';
import { press, settle } from '@/ui/testing';

/**
 * Page 1 holds the orders 24 to 13, and page 2 the orders 12 to 1.
 */
const SIZE = 12;
/**
 * A number that is missing here is "completed". 21 and 20 lie on the first page, 3 and 2 on the
 * second.
 */
const statuses = new Map([
  [21, 'unpaid'],
  [20, 'unpaid'],
  [3, 'cancelled'],
  [2, 'unpaid'],
]);
/** In a state that the app doesn't know and shows as unpaid. */
const UNKNOWN = '20';
/** Cancelled on its own page, while the list still has its old state. */
const JUST_CANCELLED = '21';
/**
 * Index 0 becomes order 24 and index 23 order 1. The cast allows orders with only the fields set
 * here.
 */
const newestFirst = Array.from({ length: SIZE * 2 }, (_, index) => {
  const number = SIZE * 2 - index;
  const status = statuses.get(number) ?? 'completed';
  const isStatusUnknown = `${number}` === UNKNOWN;
  const price = { payableTotalMinor: 100, currency: 'USD' };
  return { id: `${number}`, orderNo: `RO${number}`, status, isStatusUnknown, items: [], createdAt: '', ...price };
}) as unknown as RetailOrder[];

// The tests look up English labels, so the language must be set before rendering.
beforeEach(() => mobileSessionStore.setState({ locale: 'en-US' }));

async function open(initialUrl: string) {
  const repository = {
    ...mobileRepositories.retail,
    // Pages count from 1: page 2 slices from 12 to 24.
    orderPage: async (page: number) => {
      const items = newestFirst.slice((page - 1) * SIZE, page * SIZE);
      return { items, page, size: SIZE, total: newestFirst.length };
    },
    // Leaves out 20 and 21 for whatever status is asked, although the pages call both unpaid.
    listOrders: async (query?: { status?: string }) =>
      newestFirst.filter(({ id, status }) => ![UNKNOWN, JUST_CANCELLED].includes(id) && status === query?.status),
  };
  await renderRouter({ orders: () => <OrdersScreen repository={repository} /> }, { initialUrl });
  await settle();
}

test('the tabs have no numbers while the orders load', async () => {
  // A placeholder until `orderPage` runs and stores its `reject` here. Until `fail` is called, the
  // request stays pending and the screen keeps loading.
  let fail: (error: Error) => void = () => {};
  const orderPage = () => new Promise<never>((_, reject) => (fail = reject));
  const repository = { ...mobileRepositories.retail, orderPage, listOrders: async () => [] };
  await renderRouter({ orders: () => <OrdersScreen repository={repository} /> }, { initialUrl: '/orders' });
  await settle();
  // A string name must match in full, so "All (24)" would fail here.
  expect(screen.getByRole('tab', { name: 'All' })).toBeOnTheScreen();
  fail(new Error('offline'));
  await settle();
});

test('an old unpaid order is under "To Pay", and one that only its card calls unpaid', async () => {
  await open('/orders?status=toPay');
  screen.getByRole('tab', { name: 'To Pay (2)' });
  // The comparison includes the order of the cards. 21 is absent because the list by status no
  // longer has it; 20 stays because its state is unknown.
  expect(screen.getAllByText(/^Order No\./).map(({ children }) => children.join(''))).toEqual([
    'Order No. RO2',
    'Order No. RO20',
  ]);
});

test('a tab and a search also find orders of older pages', async () => {
  await open('/orders');
  // The first page has no cancelled order, hence "0+". Choosing the tab brings in RO3 from the
  // second page, and the count becomes exact.
  await press('Cancelled (0+)', 'tab');
  screen.getByText('Order No. RO3');
  screen.getByRole('tab', { name: 'Cancelled (1)' });
  await press('All (24)', 'tab');
  // Lower case finds RO4 too, which is on the second page.
  await fireEvent.changeText(screen.getByLabelText('Search orders'), 'ro4');
  await settle();
  screen.getByText('Order No. RO4');
  await fireEvent.changeText(screen.getByLabelText('Search orders'), 'ro99');
  await settle();
  expect(screen.getByText('No orders here yet')).toBeOnTheScreen();
});
