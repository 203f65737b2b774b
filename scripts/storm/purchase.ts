import assert from 'node:assert/strict';

import type { PurchaseOrder } from '@/core/contracts/purchasing';
import { createPaymentGuard, payOnce } from '@/features/payments/paymentGuard';
import { continueAtProvider, readPayment, stateOf } from '@/features/payments/paymentStatus';
import { changePurchase } from '@/features/procurement/orders/purchaseCommand';
import { purchaseTerms } from '@/features/procurement/orders/purchaseTerms';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause, pressAndWait, runningLate } from './late';
import { connectPaying, startApp } from './paying';
import { createProvider } from './provider';
import { placePurchase } from './purchaseRequest';
import { connectShop } from './shop';

/**
 * Orders a product from a link, while the app can end at any moment, and pays by card or from the wallet. Cards are
 * declined, and customers leave the provider's page open, pay otherwise, and then press "Pay" there too. Some leave the page
 * or end the app while they pay. Pages that were covered show an old order for a while. Some customers cancel. They press
 * only what the pages offer. In the end, the order was paid exactly once, for the price that was shown, or it is cancelled
 * and cost nothing.
 */
export async function purchase(day: Day): Promise<void> {
  const { chance, url, session, log } = day;
  const { customerId } = session;
  const steering = createSteering(url);
  const backend = connectPaying(day, fetch);
  const late = runningLate(day.transport, day);
  const phone = createPhone(day, 0);
  const start = () => startApp(connectPaying(day, late), phone);
  let app = start();
  const provider = createProvider(day);
  const placed = await placePurchase(day, { app: app.purchasing, backend: backend.purchasing });
  const { id } = placed;
  const { amountMinor, currency } = placed.total;
  await steering.seed('wallet-balance', {
    customerId,
    currency,
    balanceMinor: chance.pick([amountMinor - 1, amountMinor, amountMinor * 3]),
  });
  if (chance.happens(0.3)) await steering.seed('late-booking', { milliseconds: chance.below(40) });
  const addressIds = (await connectShop(day, fetch).account.listAddresses()).map((address) => address.id);
  const before = (await backend.wallet.getSummary(currency)).availableMinor;

  const wantsIt = chance.happens(0.8);

  /** Presses "Cancel order" where a page has it. */
  async function cancel(shown: PurchaseOrder): Promise<void> {
    if (!purchaseTerms(shown).cancel) return;
    const tools = {
      repository: app.purchasing,
      step: <T>(answer: Promise<T>) => answer,
      replace() {},
      openCheckout: async () => {},
    };
    await changePurchase('cancel', shown, {}, tools).catch(() => {});
    log('-- pressed "Cancel order"');
  }

  let addressId: string | undefined;
  /** Every page of the order reads it again when it is seen, and keeps the old one if that fails. */
  const covered: PurchaseOrder[] = [placed];

  async function pay(): Promise<string | undefined> {
    let left: string | undefined;
    let order = chance.pick(covered);
    const see = async () => (order = await app.purchasing.get(id).catch(() => order));
    await see();
    const { guard, close } = createPaymentGuard();
    for (let tries = 0; !left && purchaseTerms(order).pay; tries += 1) {
      assert(tries < 200, 'The order can not be paid');
      if (chance.happens(0.1)) break;
      if (chance.happens(0.1)) addressId = chance.pick(addressIds);
      const choice = { paymentMethod: chance.pick(['WALLET', 'CARD', 'EASYPAY']), addressId };
      const press = () =>
        payOnce(guard, {
          show() {},
          async run(step) {
            const replace = (changed: PurchaseOrder) => void (order = changed);
            const tools = { repository: app.purchasing, step, replace, openCheckout: provider.openCheckout };
            left = await changePurchase('pay', order, choice, tools);
          },
          explain: see,
        });
      if (!(await pressAndWait(day, press))) {
        log('-- leaves the page, or the app ends, before the answer');
        close();
        break;
      }
      log(`-- pressed "Pay" with ${choice.paymentMethod}: ${left ? 'left' : order.status}`);
    }
    covered.push(order);
    return left;
  }

  /** Looks at the result until it is known. Customers can also go back. */
  async function watch(paymentId: string): Promise<void> {
    const sources = { ...app, retail: { get: () => Promise.reject(new Error('Not an order')) } };
    for (let looks = 0; !chance.happens(0.4); looks += 1) {
      assert(looks < 200, 'The status page is stuck');
      const result = await readPayment({ paymentId }, sources).catch(() => undefined);
      if (!result) continue;
      const state = stateOf(result.payment);
      log(`-- the payment is shown as ${state}`);
      if (state === 'received') {
        const shown = await app.purchasing.get(id).catch(() => undefined);
        assert(!shown || !purchaseTerms(shown).pay, 'A paid order can be paid again');
        // a page below can still show the unpaid one
        await cancel(placed);
      }
      if (state !== 'processing') return;
      const tools = { ...app, openCheckout: provider.openCheckout, step: <T>(answer: Promise<T>) => answer };
      await continueAtProvider(paymentId, undefined, tools).catch(() => {});
    }
  }

  for (let visits = 0; purchaseTerms(await backend.purchasing.get(id)).pay; visits += 1) {
    assert(visits < 200, 'The order is never paid');
    if (!wantsIt && chance.happens(0.5)) await cancel(chance.pick(covered));
    if (chance.happens(0.2)) app = start();
    const paymentId = await pay();
    if (paymentId) await watch(paymentId);
    if (chance.happens(0.3)) await provider.payOnOldPages();
  }

  await pause(60);
  await provider.payOnOldPages();
  // the customer tidies up, and cancels what isn't paid
  for (const found of (await backend.purchasing.list()).items) await cancel(found);
  const { status } = await backend.purchasing.get(id);
  assert(!wantsIt || status !== 'cancelled', 'The paid order was cancelled');
  const after = (await backend.wallet.getSummary(currency)).availableMinor;
  const times = provider.charges() + (before - after) / amountMinor;
  assert.equal(times, status === 'cancelled' ? 0 : 1, `The order is ${status} and was paid ${times} times`);
}
