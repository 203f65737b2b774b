/*
 * Plays through a request from the shared link to the created order, then its payment or
 * cancellation, and checks whose typed text comes back. Every test creates its own repositories,
 * but the session store is shared by the module, so tests that depend on a customer set one
 * themselves.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import { createMockRepositories } from '@/backend/mock/repositories';
import { createMemoryStorage } from '@/core/state/storage';
import { BuyForMeScreen } from '@/features/procurement/request/BuyForMeScreen';
import { PurchaseOrderPanel } from '@/features/procurement/request/PurchaseOrderPanel';
import { press, settle, watchApp } from '@/ui/testing';

// a page's data is forgotten a moment after it has closed
afterEach(() => settle());

const type = (field: string, text: string) => fireEvent.changeText(screen.getByLabelText(field), text);

test('a customer sees the whole price, and can cancel the order only until it is paid', async () => {
  mobileSessionStore.setState({ hasHydrated: true, customerId: '1', locale: 'en-US' });
  const { returnAfter } = watchApp();
  const { purchasing } = createMockRepositories({ seed: 'test', latencyMs: 0 });
  const Page = () => <BuyForMeScreen repository={purchasing} storage={createMemoryStorage()} />;
  // The shared text has to be encoded to fit into the query. The test types no title, so the
  // 'Lamp' expected in the order below comes from this text.
  const shared = encodeURIComponent('Look! https://item.taobao.com/item.htm?id=1 「Lamp」');
  await renderRouter({ 'buy-for-me': Page, '[...other]': () => null }, { initialUrl: `/buy-for-me?link=${shared}` });
  await settle();
  await type('Unit price', '12.5');
  await type('Domestic shipping', '8');
  await press('Increase Product quantity');
  // Two presses lead to 3 pieces. Goods of 3 × 12.50 = 37.50 and shipping of 8.00 make 45.50, so
  // the expected 47.38 includes another 1.88 on top.
  await press('Increase Product quantity');
  // in the summary and beside the button
  expect(screen.getAllByText('¥47.38')).toHaveLength(2);
  screen.getByText('3 PCS');
  await press(/^I have read/, 'checkbox');
  await press('Create product order');

  const [order] = (await purchasing.list()).items;
  expect(order).toMatchObject({ title: 'Lamp', quantity: 3, unitPriceCnyMinor: 1250 });
  screen.getByText('CNY 37.50');
  screen.getByRole('button', { name: 'Pay CNY 37.50' });
  screen.getByRole('button', { name: 'Cancel order' });
  // Pays through the repository and not through the page, which still shows both buttons and has
  // to find out when the app returns.
  await purchasing.applyAction(order!.id, 'pay', order!.version);
  await returnAfter(600_000);
  await settle();
  // The pattern has no end, so it also catches a pay button with an amount in its label.
  expect(screen.queryAllByRole('button', { name: /^(Pay|Cancel)/ })).toEqual([]);
});

test('a new order is canceled at once', async () => {
  const { purchasing } = createMockRepositories({ seed: 'test', latencyMs: 0 });
  const order = await purchasing.create({
    idempotencyKey: 'k',
    productUrl: 'https://item.taobao.com/item.htm?id=1',
    title: 'Lamp',
    quantity: 3,
    unitPriceCnyMinor: 1250,
    imageUrl: '',
    specification: 'Blue',
    note: '',
  });
  await renderRouter({ index: () => <PurchaseOrderPanel order={order} repository={purchasing} /> });
  await settle();
  await press('Cancel order');
  await settle();
  // Accepts both languages, because this test sets no locale.
  screen.getByText(/^(Order canceled|订单已取消)$/);
  // Reads the order again, which proves that the cancellation reached the repository and not only
  // the screen.
  expect((await purchasing.get(order.id)).status).toBe('cancelled');
});

test('only the same customer gets back what was typed', async () => {
  const { purchasing } = createMockRepositories({ seed: 'test', latencyMs: 0 });
  const storage = createMemoryStorage();
  const Page = () => <BuyForMeScreen repository={purchasing} storage={storage} />;
  // Opens the page anew for one customer and returns the title it starts with. The page is
  // unmounted between calls, so a title can only come back through the shared `storage`.
  const titleFor = async (customerId: string) => {
    mobileSessionStore.setState({ hasHydrated: true, customerId });
    await renderRouter({ 'buy-for-me': Page }, { initialUrl: '/buy-for-me' });
    await settle();
    return screen.getByLabelText('Product title').props.value;
  };
  expect(await titleFor('1')).toBe('');
  await type('Product title', 'Lamp');
  await screen.unmount();
  expect(await titleFor('2')).toBe('');
  await screen.unmount();
  // The visit of customer 2 neither showed the text of customer 1 nor removed it.
  expect(await titleFor('1')).toBe('Lamp');
});
