import assert from 'node:assert/strict';

import { createUnsettled } from '@/features/payments/unsettled';
import { createServicePurchase } from '@/features/orders/items/servicePurchase';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { pause } from './late';
import { connectShop } from './shop';
import { arrivingLate } from './weather';

/**
 * Buys services for an item that is already paid. After an unclear payment, customers press again, choose another service,
 * or close the sheet and start again. Sometimes the wallet is empty. Some leave the page or end the app while they pay. The backend must have exactly what
 * the app has reported as bought.
 */
export async function services(day: Day): Promise<void> {
  const { chance, session, log } = day;
  const steering = createSteering(day.url);
  const { customerId } = session;
  const backend = connectShop(day, fetch).retail;
  const { transport, allArrived } = arrivingLate(day.transport, day);
  const repository = connectShop(day, transport).retail;
  const { paid } = (await steering.seed('orders', { customerId })) as { paid: string };
  const [item] = (await backend.get(paid)).order.items;
  assert(item);
  const { offers, purchases: earlier } = await backend.getServicePurchaseOptions!(paid, item.id);
  const read = async () => (await backend.getServicePurchaseOptions!(paid, item.id)).purchases;
  const before = earlier.length;
  const unsettled = createUnsettled(`services ${item.id}`, customerId, createPhone(day));
  const fillWallet = (balanceMinor: number) => steering.seed('wallet-balance', { customerId, currency: 'USD', balanceMinor });
  let reported = 0;
  /** What the customer wanted each time when the app said that it is paid. */
  const wishes: string[] = [];

  /** Opens the sheet. It can tell about an earlier purchase: then the customer counts those in the list. */
  async function open() {
    let isOpen = true;
    const onPurchased = () => {
      isOpen = false;
      reported += 1;
      const { offer, quantity } = sheet.store.getState().choice!;
      // the app can be in another language
      wishes.push(`${offers.find(({ id }) => id === offer.id)?.name} × ${quantity}`);
      log(`-- bought ${wishes.at(-1)}`);
    };
    const sheet = createServicePurchase(paid, item!.id, { repository, onPurchased, unsettled });
    const listen = () => {
      const { message, options } = sheet.store.getState();
      log(`-- the sheet says ${message}`);
      if (message === 'paid') reported = options!.purchases.length - before;
    };
    await sheet.load();
    listen();
    return { ...sheet, listen, isOpen: () => isOpen };
  }

  const wanted = 1 + chance.below(3);
  // some always want the same service
  const insists = chance.happens(0.3);
  for (let tries = 0; reported < wanted; tries += 1) {
    assert(tries < 300, 'The services can not be bought');
    const sheet = await open();
    while (sheet.isOpen() && reported < wanted && !chance.happens(0.15)) {
      const { options, choice } = sheet.store.getState();
      if (!options) break;
      if (!choice || chance.happens(0.4)) {
        // of a few, so that many want the same service once more
        const offer = chance.pick(options.offers.slice(insists ? -1 : -2));
        sheet.chooseOffer(offer);
        const most = insists ? 1 : Math.min(2, offer.maximumQuantity);
        sheet.edit({ quantity: 1 + chance.below(most), instructions: 'Please open the box' });
      }
      // another phone can spend the money, until the customer tops up
      await fillWallet(chance.happens(0.2) ? 0 : 1_000_000);
      const taps = Array.from({ length: chance.happens(0.3) ? 2 : 1 }, () => sheet.pay(async () => {}));
      if (chance.happens(0.15)) {
        await pause(chance.below(6));
        log('-- the app ends, or the customer leaves the page');
        sheet.listen();
        break;
      }
      await Promise.all(taps);
      sheet.listen();
    }
    sheet.close();
  }

  await fillWallet(0);
  await allArrived();
  // the next visit tells what has arrived since
  for (let sheet = await open(); !sheet.store.getState().options;) sheet = await open();
  const purchases = await read();
  const bought = purchases.length - before;
  assert.equal(bought, reported, `The app reported ${reported} services, but ${bought} were bought`);
  const names = purchases.map(({ serviceName, quantity }) => `${serviceName} × ${quantity}`);
  for (const wish of wishes) {
    assert(names.includes(wish), `The app said that ${wish} is paid, but it isn't`);
    names.splice(names.indexOf(wish), 1);
  }
}
