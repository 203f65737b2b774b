import assert from 'node:assert/strict';

import { createServicePurchase } from '@/features/orders/items/servicePurchase';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { connectShop } from './shop';

/**
 * Buys services for an item that is already paid. After an unclear payment, customers press again, choose another service,
 * or close the sheet and start again. The backend must have exactly what the app has reported as bought.
 */
export async function services(day: Day): Promise<void> {
  const { chance, session, transport, log } = day;
  const steering = createSteering(day.url);
  const { customerId } = session;
  const backend = connectShop(day, fetch).retail;
  const repository = connectShop(day, transport).retail;
  const { paid } = (await steering.seed('orders', { customerId })) as { paid: string };
  const [item] = (await backend.get(paid)).order.items;
  assert(item);
  const read = async () => (await backend.getServicePurchaseOptions!(paid, item.id)).purchases;
  const before = (await read()).length;

  const unclear = new Map();
  const wanted = 1 + chance.below(3);
  let reported = 0;
  for (let tries = 0; reported < wanted; tries += 1) {
    assert(tries < 300, 'The services can not be bought');
    let isOpen = true;
    const onPurchased = () => {
      isOpen = false;
      reported += 1;
      log('-- bought');
    };
    const sheet = createServicePurchase(paid, item.id, { repository, onPurchased, unclear });
    await sheet.load();
    if (sheet.store.getState().message === 'paid') reported += 1;
    while (isOpen && reported < wanted && !chance.happens(0.15)) {
      const { options, choice } = sheet.store.getState();
      if (!options) break;
      if (!choice || chance.happens(0.4)) sheet.chooseOffer(chance.pick(options.offers));
      sheet.edit({ instructions: 'Please open the box' });
      const taps = Array.from({ length: chance.happens(0.3) ? 2 : 1 }, () => sheet.pay(async () => {}));
      await Promise.all(taps);
      const { message } = sheet.store.getState();
      log(`-- pressed "Pay": ${message}`);
      if (message === 'paid') reported += 1;
    }
    sheet.close();
  }
  const bought = (await read()).length - before;
  // the last purchase can still be unclear when the customer has enough and closes the sheet
  assert.equal(bought, reported, `The app reported ${reported} services, but ${bought} were bought`);
}
