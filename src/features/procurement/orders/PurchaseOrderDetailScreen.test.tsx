import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import { createMockRepositories } from '@/backend/mock/repositories';
import { PurchaseOrderDetailScreen } from '@/features/procurement/orders/PurchaseOrderDetailScreen';
import { QuestionHost } from '@/ui/QuestionDialog';
import { press, settle } from '@/ui/testing';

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

async function open(isPaid: boolean) {
  mobileSessionStore.setState({ hasHydrated: true, customerId: '1', locale: 'en-US' });
  const { purchasing } = createMockRepositories({ seed: 'test', latencyMs: 0 });
  const { id, version } = await purchasing.create(request);
  if (isPaid) await purchasing.applyAction(id, 'pay', version);
  const Page = () => (
    <>
      <PurchaseOrderDetailScreen repository={purchasing} />
      <QuestionHost />
    </>
  );
  await renderRouter({ 'purchase-orders/[id]': Page }, { initialUrl: `/purchase-orders/${id}` });
  await settle();
  screen.getByText('CNY 37.50');
  return async () => (await purchasing.get(id)).status;
}

const commands = () => screen.queryAllByRole('button', { name: /^(Pay|Cancel) order$/ });

test('an unpaid order can be cancelled, after a question', async () => {
  const status = await open(false);
  expect(commands()).toHaveLength(2);
  await press('Cancel order');
  // a double tap doesn't answer
  await settle(600);
  await press('Keep order');
  await settle(600);
  expect(await status()).toBe('awaiting_payment');
  await press('Cancel order');
  await settle(600);
  await fireEvent.press(commands().at(-1)!);
  await settle(600);
  expect(await status()).toBe('cancelled');
  expect(commands()).toEqual([]);
});

test('a paid order can’t be cancelled or paid again', async () => {
  await open(true);
  expect(commands()).toEqual([]);
});
