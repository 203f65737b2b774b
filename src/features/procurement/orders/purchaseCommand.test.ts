/*
 * Runs `changePurchase` against a fake `applyAction` that records what it is sent. The fake builds
 * the payment id from the idempotency key, so equal ids mean equal keys.
 */
import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import { changePurchase } from '@/features/procurement/orders/purchaseCommand';

const total = { amountMinor: 3938, currency: 'CNY' };
const order = { id: '7', version: 1, allowedActions: ['pay'], total } as Partial<PurchaseOrder> as PurchaseOrder;

test('one debt has one payment, whatever the method. Only a closed payment is replaced by another one', async () => {
  const closed = new Set<string>();
  const keys: string[] = [];
  const sent: object[] = [];
  const applyAction: PurchasingRepository['applyAction'] = async (...[, , , { idempotencyKey = '', ...choice } = {}]) => {
    keys.push(idempotencyKey);
    sent.push(choice);
    if (closed.has(idempotencyKey)) throw new Error('PAYMENT_STATE_CHANGED');
    return { ...order, payment: { paymentId: `of ${idempotencyKey}`, status: 'pending' } };
  };
  const tools = {
    repository: { applyAction },
    step: <T>(answer: Promise<T>) => answer,
    replace() {},
    openCheckout: async () => {},
  };
  const pay = (paymentMethod: string) => changePurchase('pay', order, { paymentMethod, addressId: '' }, tools);

  expect(await pay('CARD')).toBe(await pay('WALLET'));
  closed.add(keys[0]!);
  // The first two payments share the key 'pay-7-v1'. Once it is closed, the attempt with it fails
  // and the next round uses 'pay-7-v1-1', whichever method is chosen.
  const next = await pay('CARD');
  expect(next).not.toBe(`of ${keys[0]}`);
  expect(await pay('WALLET')).toBe(next);
  // the backend refuses an empty address or method
  await pay('');
  // `toEqual` ignores properties that are undefined, so this holds although the method, address
  // and quote are still present as keys.
  expect(sent.at(-1)).toEqual({ shownMinor: 3938 });
});
