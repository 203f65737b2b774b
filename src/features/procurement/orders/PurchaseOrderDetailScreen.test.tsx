/*
 * Opens the detail page on its own route with a mock order and checks which of the pay and cancel
 * buttons it offers.
 */
import { screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import { createMockRepositories } from '@/backend/mock/repositories';
import { PurchaseOrderDetailScreen } from '@/features/procurement/orders/PurchaseOrderDetailScreen';
import { settle } from '@/ui/testing';

const request = {
  idempotencyKey: 'k',
  productUrl: 'https://item.taobao.com/item.htm?id=1',
  title: 'Lamp',
  quantity: 3,
  unitPriceCnyMinor: 1250,
  imageUrl: '',
  specification: 'Blue',
  note: '',
};

/**
 * Paying needs the version that `create` returned. The final lookup throws if the order isn't on
 * screen: 3 pieces at 1250 make 3750 minor units, shown as CNY 37.50.
 */
async function open(isPaid: boolean) {
  mobileSessionStore.setState({ hasHydrated: true, customerId: '1', locale: 'en-US' });
  const { purchasing } = createMockRepositories({ seed: 'test', latencyMs: 0 });
  const { id, version } = await purchasing.create(request);
  if (isPaid) await purchasing.applyAction(id, 'pay', version);
  const Page = () => <PurchaseOrderDetailScreen repository={purchasing} />;
  await renderRouter({ 'purchase-orders/[id]': Page }, { initialUrl: `/purchase-orders/${id}` });
  await settle();
  screen.getByText('CNY 37.50');
}

/**
 * `queryAllByRole` gives an empty list instead of throwing, so both tests can compare the full set
 * of buttons, including none.
 */
const commands = () => screen.queryAllByRole('button', { name: /^(Pay|Cancel) order$/ });

test('an unpaid order can be paid, but is canceled only where it was created', async () => {
  await open(false);
  expect(commands()).toEqual([screen.getByRole('button', { name: 'Pay order' })]);
});

test('a paid order can’t be paid again', async () => {
  await open(true);
  expect(commands()).toEqual([]);
});
