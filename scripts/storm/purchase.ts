import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createPaymentsRepository } from '@/backend/repositories/payments';
import { createPurchasingRepository } from '@/backend/repositories/purchasing';
import { createWalletRepository } from '@/backend/repositories/wallet';
import type { PurchaseOrder } from '@/core/contracts/purchasing';
import { createPaymentGuard, payOnce } from '@/features/payments/paymentGuard';
import { continueAtProvider, readPayment, stateOf } from '@/features/payments/paymentStatus';
import { changePurchase } from '@/features/procurement/orders/purchaseCommand';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { pause, runningLate } from './late';
import { createProvider } from './provider';
import { connectShop } from './shop';

/**
 * Pays an order from a link by card or from the wallet. Cards are declined, and customers leave the provider's page open,
 * pay otherwise, and then press "Pay" there too. Pages that were covered show an old order for a while. The order must be
 * paid exactly once.
 */
export async function purchase(day: Day): Promise<void> {
  const { chance, url, session, log } = day;
  const { customerId } = session;
  const steering = createSteering(url);
  const backend = connect(day, fetch);
  const late = runningLate(day.transport, day);
  let app = connect(day, late);
  const provider = createProvider(day);
  const { unpaid: id } = (await steering.seed('purchases', { customerId })) as { unpaid: string };
  const placed = await backend.purchasing.get(id);
  const { amountMinor, currency } = placed.total;
  await steering.seed('wallet-balance', {
    customerId,
    currency,
    balanceMinor: chance.pick([amountMinor - 1, amountMinor, amountMinor * 3]),
  });
  if (chance.happens(0.3)) await steering.seed('late-booking', { milliseconds: chance.below(40) });
  const addressIds = (await connectShop(day, fetch).account.listAddresses()).map((address) => address.id);
  const before = (await backend.wallet.getSummary(currency)).availableMinor;

  let addressId: string | undefined;
  /** Every page of the order reads it again when it is seen, and keeps the old one if that fails. */
  const covered: PurchaseOrder[] = [placed];

  async function pay(): Promise<string | undefined> {
    let left: string | undefined;
    let order = chance.pick(covered);
    const see = async () => (order = await app.purchasing.get(id).catch(() => order));
    await see();
    const { guard } = createPaymentGuard();
    for (let tries = 0; !left && order.allowedActions.includes('pay'); tries += 1) {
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
      await Promise.all(Array.from({ length: chance.happens(0.3) ? 2 : 1 }, press));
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
      if (state !== 'processing') return;
      const tools = { ...app, openCheckout: provider.openCheckout, step: <T>(answer: Promise<T>) => answer };
      await continueAtProvider(paymentId, undefined, tools).catch(() => {});
    }
  }

  for (let visits = 0; (await backend.purchasing.get(id)).allowedActions.includes('pay'); visits += 1) {
    assert(visits < 200, 'The order is never paid');
    if (chance.happens(0.2)) app = connect(day, late);
    const paymentId = await pay();
    if (paymentId) await watch(paymentId);
    if (chance.happens(0.3)) await provider.payOnOldPages();
  }

  await pause(60);
  await provider.payOnOldPages();
  const after = (await backend.wallet.getSummary(currency)).availableMinor;
  const times = provider.charges() + (before - after) / amountMinor;
  assert.equal(times, 1, `The order was paid ${times} times`);
}

function connect(day: Day, fetchImpl: typeof fetch) {
  const client = createHttpClient({ baseUrl: day.url, fetchImpl, getToken: () => day.session.accessToken });
  return {
    purchasing: createPurchasingRepository(client),
    payments: createPaymentsRepository(client),
    wallet: createWalletRepository(client, () => 'CNY'),
  };
}
