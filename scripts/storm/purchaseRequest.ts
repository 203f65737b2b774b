import assert from 'node:assert/strict';

import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import { decimalOf } from '@/core/rules/money';
import { purchaseTerms } from '@/features/procurement/orders/purchaseTerms';
import { purchaseOffer } from '@/features/procurement/request/purchaseForm';
import { createPurchasePage } from '@/features/procurement/request/purchasePage';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause } from './late';

type Sources = { app: PurchasingRepository; backend: PurchasingRepository };

/**
 * Presses "Submit order" until the page shows the order. What the app has forgotten is typed again. Customers leave while
 * the order is sent, change their wish and change it back. Some find the order in the list, pay or cancel it there, and want
 * the same again. The page must show exactly what was typed, as a new order, and no wish may be ordered twice.
 */
export async function placePurchase(day: Day, { app, backend }: Sources): Promise<PurchaseOrder> {
  const { chance, session, log } = day;
  const phone = createPhone(day);
  const open = () => createPurchasePage({ customerId: session.customerId, storage: phone, repository: app });
  const wish = () => ({
    ...TYPED,
    quantity: 1 + chance.below(2),
    unitPriceCny: chance.pick(['8.50', '120.50']),
    note: chance.pick(['', 'Gift']),
  });
  const unpaid = async () => (await backend.list()).items.filter((order) => purchaseTerms(order).pay);
  const ended = new Set<string>();
  let typed = wish();
  let page = open();
  /** One for each wish. A customer who wants something else must know that the last order may exist. */
  let mostOrders = 1;
  let mayExist = false;

  for (let tries = 0; tries < 200; tries += 1) {
    if (page.store.getState().mayExist) mayExist = true;
    if (mayExist && chance.happens(0.1)) {
      await look();
      await page.refresh();
    }
    if (chance.happens(0.1)) {
      log(`-- wants something else, ${mayExist ? 'and knows that there may be an order' : 'and expects no other order'}`);
      typed = wish();
      if (mayExist) mostOrders += 1;
      if (mayExist && chance.happens(0.3)) page.startAgain();
      mayExist = false;
    }
    if (!isMatch(page.store.getState().form, typed)) page.edit(typed);
    if (chance.happens(0.5)) await page.keep().catch(() => {});
    const { total } = purchaseOffer(page.store.getState().form).price;
    const submitted = chance.happens(0.8) && page.submit();
    if (chance.happens(0.2)) await pause(chance.below(10));
    else await submitted;
    const { order, busy } = page.store.getState();
    if (busy || (!order && chance.happens(0.1))) {
      log('-- leaves the page, or the app starts again');
      page.close();
      await submitted;
      page = open();
      await page.open({ wantsOld: async () => true });
    } else if (order) {
      assert.deepEqual(wishOf(order), typed, 'Something else was ordered');
      assert.equal(order.total.amountMinor, Number(total), 'The order has another price than the form');
      assert(!ended.has(order.id), 'The next order is the old one');
      const wishes = (await unpaid()).map((other) => JSON.stringify(wishOf(other)));
      assert.equal(new Set(wishes).size, wishes.length, 'The same was ordered twice');
      assert(wishes.length <= mostOrders, `There are ${wishes.length} orders, and the customer expects ${mostOrders}`);
      return order;
    }
  }
  throw new Error('The product can not be ordered');

  /** The customer looks at "Product orders", as the page says, and sometimes pays or cancels what is there. */
  async function look(): Promise<void> {
    await page.seeOrders();
    if (chance.happens(0.3)) return;
    await createSteering(day.url).seed('wallet-balance', {
      customerId: session.customerId,
      currency: 'CNY',
      balanceMinor: 100_000,
    });
    for (const { id, version } of await unpaid()) {
      const action = chance.pick(['pay', 'cancel'] as const);
      log(`-- ${action} ${id} in the list`);
      await backend.applyAction(id, action, version, { paymentMethod: 'WALLET' });
      ended.add(id);
    }
  }
}

const TYPED = { productUrl: 'https://item.taobao.com/item.htm?name=台灯&id=68001260', title: 'Desk lamp' };

const wishOf = ({ productUrl, title, quantity, unitPriceCnyMinor, note }: PurchaseOrder) => ({
  productUrl,
  title,
  quantity,
  unitPriceCny: decimalOf(unitPriceCnyMinor),
  note,
});

const isMatch = (form: object, typed: object) => Object.entries(typed).every(([name, value]) => Object(form)[name] === value);
