import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createAfterSaleRepository } from '@/backend/repositories/afterSale';
import { createCustomerAfterSaleRepository } from '@/backend/repositories/customerAfterSale';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { connectShop } from './shop';
import { arrivingLate } from './weather';

/**
 * Asks to return an item that arrived broken, and tries again after every failure, often with other words or for another
 * item. Some do it a second time. Exactly the items must go back of which the app has said so, and no purchase is refunded.
 */
export async function returns(day: Day): Promise<void> {
  const { chance, session, url, log } = day;
  const { transport, allArrived } = arrivingLate(day.transport, day);
  const connect = (fetchImpl: typeof fetch) => {
    const client = createHttpClient({ baseUrl: url, fetchImpl, getToken: () => session.accessToken });
    return createCustomerAfterSaleRepository(createAfterSaleRepository(client), connectShop(day, fetchImpl).retail);
  };
  const steering = createSteering(url);
  await steering.seed('new-customer', { customerId: session.customerId });
  await steering.seed('warehouse', { customerId: session.customerId });
  const { retail } = connectShop(day, fetch);
  const returnable = (await retail.listFulfillmentItems()).filter(({ allowedActions }) =>
    allowedActions.includes('request_return'),
  );
  const returned = async () =>
    (await retail.listFulfillmentItems()).flatMap(({ item, itemReturn }) => (itemReturn ? item.id : []));
  const before = await connect(fetch).list();
  /** The items of which the customer knows that they go back. */
  const known = new Set(await returned());

  const page = connect(transport);
  for (let visits = 1 + chance.below(2); visits > 0; visits -= 1) {
    let broken = chance.pick(returnable);
    let description = 'The handle is broken';
    for (let tries = 0, reported = ''; !reported; tries += 1) {
      assert(tries < 200, 'The item can not be returned');
      if (chance.happens(0.3)) description = `Broken, attempt ${tries}`;
      if (chance.happens(0.2)) {
        // takes longer than a late request
        await allArrived();
        broken = chance.pick(returnable);
      }
      const { item, fulfillment } = broken;
      log(`-- asks to return ${item.id}: ${description}`);
      const request = {
        orderId: fulfillment.orderId,
        orderNo: 'RO1',
        items: [{ orderItemId: item.id, quantity: item.quantity }],
        lineTitle: item.title,
        reason: 'damaged' as const,
        description,
        refundMinor: item.totalPriceMinor,
        idempotencyKey: `visit ${visits}`,
      };
      try {
        reported = (await page.create(request)).id;
        known.add(item.id);
      } catch (error) {
        const { message } = error as Error;
        log(`-- ${message}`);
        // the page says so, and the customer finds it in the list
        if (message === 'RETAIL_RETURN_EXISTS') reported = item.id;
        if (message === 'RETAIL_RETURN_EXISTS' || message === 'RETAIL_OTHER_RETURN_EXISTS')
          for (const id of await returned()) known.add(id);
      }
    }
  }
  await allArrived();
  assert.deepEqual((await returned()).sort(), [...known].sort(), 'Other items go back than the app has said');
  const requests = await connect(fetch).list();
  assert.equal(requests.length - before.length, known.size - before.length, 'There are other requests');
}
