import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createAfterSaleRepository } from '@/backend/repositories/afterSale';
import { createCustomerAfterSaleRepository } from '@/backend/repositories/customerAfterSale';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { connectShop } from './shop';
import { arrivingLate } from './weather';

/**
 * Asks to return an item that arrived broken, and tries again after every failure, often with other words. There must be
 * one return, the one that the app has reported, and no refund of a purchase.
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
  const items = await connectShop(day, fetch).retail.listFulfillmentItems();
  const broken = items.find(({ allowedActions }) => allowedActions.includes('request_return'));
  assert(broken);
  const { item, fulfillment } = broken;
  const before = (await connect(fetch).list()).length;

  const page = connect(transport);
  let reported = '';
  let description = 'The handle is broken';
  for (let tries = 0; !reported; tries += 1) {
    assert(tries < 200, 'The item can not be returned');
    if (chance.happens(0.3)) description = `Broken, attempt ${tries}`;
    log(`-- asks: ${description}`);
    const request = {
      orderId: fulfillment.orderId,
      orderNo: 'RO1',
      items: [{ orderItemId: item.id, quantity: item.quantity }],
      lineTitle: item.title,
      reason: 'damaged' as const,
      description,
      refundMinor: item.totalPriceMinor,
      idempotencyKey: 'visit',
    };
    try {
      reported = (await page.create(request)).id;
    } catch (error) {
      const isThere = error instanceof Error && error.message === 'RETAIL_RETURN_EXISTS';
      // the page says so, and the customer finds it in the list
      if (isThere) reported = (await connect(fetch).list()).find(({ lineTitle }) => lineTitle === item.title)?.id ?? '';
    }
  }
  await allArrived();
  const requests = await connect(fetch).list();
  assert.equal(requests.length, before + 1, 'There is more than one request');
  assert.equal(requests.filter(({ id }) => id === reported).length, 1, 'The reported request is not there');
}
