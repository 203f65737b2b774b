import assert from 'node:assert/strict';

import type { RetailFulfillmentDetail } from '@/core/contracts/retail';
import { createUnsettled } from '@/features/payments/unsettled';
import { createFulfillment, isMoving } from '@/features/warehouse/retail/fulfillment';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause } from './late';
import { connectShop } from './shop';
import { arrivingLate } from './weather';

/**
 * Pays for some months of storage and then ends it or returns the item. Every press must pay for exactly one month, and
 * what the page says must be true. The app can end, and another phone can pay for a month too.
 */
export async function storage(day: Day): Promise<void> {
  const { chance, session, log } = day;
  const { transport, allArrived } = arrivingLate(day.transport, day);
  const steering = createSteering(day.url);
  const backend = connectShop(day, fetch).retail;
  const { customerId } = session;
  await steering.seed('new-customer', { customerId });
  await steering.seed('wallet-balance', { customerId, currency: 'USD', balanceMinor: 1_000_000 });
  await steering.seed('warehouse', { customerId });
  const waiting = (await backend.listFulfillmentItems()).find(({ allowedActions }) => allowedActions.includes('start_storage'));
  assert(waiting);
  const { id } = waiting.item;
  const inBackend = () => backend.getFulfillmentItem(id);
  const phone = createPhone(day);
  let wanted = 0;
  let page = await open();

  async function open() {
    log('-- opens the page');
    const opened = createFulfillment(connectShop(day, transport).retail, (itemId) =>
      createUnsettled(`storage ${itemId}`, customerId, phone),
    );
    while (!opened.store.getState().items) await opened.load();
    return opened;
  }
  const shown = (): RetailFulfillmentDetail => page.store.getState().items!.find(({ item }) => item.id === id)!;

  /** Presses the button. The page refreshes itself while it says that its data may be old. */
  async function press(action: 'store' | 'end_storage' | 'return') {
    const seen = shown();
    log(`-- presses "${action}" and sees ${seen.storageCycles.length} months`);
    const pressing = page.act(seen, action);
    if (action === 'store' && chance.happens(0.1)) {
      await pause(chance.below(10));
      log('-- leaves the page, and comes back');
      page.close();
      page = await open();
      // the customer counts the months, and presses again if one is missing
      return shown().storageCycles.length >= wanted;
    }
    if (chance.happens(0.2)) await page.act(seen, action);
    await pressing;
    for (let looks = chance.below(4); looks > 0 && isMoving(page.store.getState()); looks -= 1) await page.load();
    const { notice } = page.store.getState();
    log(`-- ${notice}`);
    // the customer counts the months, and presses again if one is missing
    if (notice === 'earlierMonth') return shown().storageCycles.length >= wanted;
    return notice !== 'actionFailed' && notice !== 'monthUnclear' && notice !== 'notStored';
  }

  // until the limit of storage, five months can be paid
  const isFull = async (months: number) => (await inBackend()).storageCycles.length > 5 - months;
  for (let wishes = 1 + chance.below(4); wishes > 0 && !(await isFull(3)); wishes -= 1) {
    if (chance.happens(0.2)) await payOnOtherPhone();
    wanted += 1;
    let isNew = false;
    for (let tries = 0; !(await press('store')); tries += 1) {
      assert(tries < 200, 'The month can not be paid');
      if (chance.happens(0.1)) await endInstead();
      if (chance.happens(0.1)) {
        page = await open();
        isNew = true;
      }
      // after a new start, the customer counts the months
      if (isNew && shown().storageCycles.length >= wanted) break;
    }
    const { storageCycles } = await inBackend();
    assert.equal(storageCycles.length, wanted, 'The months differ from what the customer wanted');
  }

  /** Gives up after a failure, and then wants another month after all. */
  async function endInstead() {
    if (!shown().allowedActions.includes('end_storage') || (await isFull(2))) return;
    while (!(await press('end_storage')));
    wanted = (await inBackend()).storageCycles.length + 1;
  }

  async function payOnOtherPhone() {
    log('-- another phone pays for a month');
    const { fulfillment } = await inBackend();
    await backend.startItemStorage({ orderItemId: id, expectedVersion: fulfillment.version, idempotencyKey: `other${wanted}` });
    wanted += 1;
  }

  const action = chance.pick(['end_storage', 'return'] as const);
  for (let tries = 0; !(await press(action)); tries += 1) assert(tries < 200, `"${action}" never works`);
  await allArrived();
  const { fulfillment, storageCycles } = await inBackend();
  assert.equal(storageCycles.length, wanted);
  assert.equal(fulfillment.status, action === 'return' ? 'returning' : 'ready_for_consolidation');
}
