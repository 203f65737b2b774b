import assert from 'node:assert/strict';

import type { CustomerAddress } from '@/core/contracts/account';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import { checkoutLineKey, checkoutLines } from '@/core/rules/checkoutLines';
import { isSameWish, lastUnclearOrder, unclearOrders } from '@/core/rules/checkoutOrder';
import { includedServiceSelections } from '@/core/rules/retailServices';

import { checkoutAddress, orderAddress } from '@/features/addresses/checkoutAddress';
import { loadCoupons } from '@/features/checkout/coupons';
import { loadCheckoutEdits, saveCheckoutEdits } from '@/core/state/checkoutEdits';
import { appliedCoupon, estimatedAmounts } from '@/features/checkout/fees';
import { preparePayment } from '@/features/checkout/preparePayment';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { launch } from './app';
import { runningLate } from './late';
import { connectShop, fillCart, shelf } from './shop';

const typed: CheckoutAddress = {
  recipient: 'Ann Lee',
  line1: ' 12 Harbour Road',
  city: 'Boston',
  region: 'MA',
  postalCode: '02110',
  country: 'united states',
  phone: '(617) 555-0123',
  email: 'ann@example.com ',
};

const CODE = 'VELMORA10';

/**
 * Presses "Submit Order" until there is an order, while the app can end at any moment and prices change. The customer
 * changes the note, the currency and the language, and looks at "My orders" when the page says so. In the end there must be
 * one order with everything that was chosen, and one address in the address book. Another order can exist only if the
 * customer has changed their wish and knew of it.
 */
export async function order(given: Day): Promise<void> {
  const day = { ...given, transport: runningLateExceptAddresses(given) };
  const { chance, url, session, log } = day;
  const { customerId } = session;
  const steering = createSteering(url);
  const backend = connectShop(day, fetch);
  const phone = createPhone(day);
  const goods = shelf().slice(0, 1 + chance.below(3));
  await steering.seed('new-customer', { customerId });
  await fillCart(backend, goods);
  const [old] = await backend.account.listAddresses();
  if (old && chance.happens(0.5)) await backend.account.deleteAddress({ addressId: old.id, expectedVersion: old.version });

  const catalogue = await backend.retail.listCheckoutServices!({ currency: 'USD' });
  const photos = catalogue.find(({ code }) => code === 'CHECKOUT_DETAIL_PHOTOS');
  assert(photos);
  const chosen = [...includedServiceSelections(catalogue), { serviceId: photos.id, quantity: 2 }];
  const perLine = <T>(value: T) => Object.fromEntries(goods.map((line) => [checkoutLineKey(line), value]));
  let note = 'Keep the box';
  let settings = { currency: 'USD', language: 'en' };
  let sent = { note, currency: '' };
  let wasWarned = false;
  /** While the phone is full, the customer tries again. */
  const saveChoices = async (): Promise<void> => {
    const choices = { services: perLine(chosen), notes: perLine({ note, mediaIds: [] }) };
    await saveCheckoutEdits(phone, customerId, choices).catch(saveChoices);
  };
  await saveChoices();

  const standing = async () => (await backend.retail.listOrders()).filter(({ status }) => status !== 'cancelled');
  const noteOf = async (id: string) => (await backend.retail.listInstructions(id))[0]?.note;
  const cancelEarlier = async () => {
    log('-- looks at “My orders”, and cancels what is there');
    for (const { id, version } of await standing()) await backend.retail.cancel({ orderId: id, expectedVersion: version });
  };

  const orderId = await press();

  /** Opens the checkout again and again until the order is placed. */
  async function press(): Promise<string | undefined> {
    let app = await launch(day, phone, settings);
    let addresses: CustomerAddress[] = [];
    let selected: CustomerAddress | undefined;
    let address = typed;
    let expected: number | undefined;
    for (let tries = 0; tries < 600; tries += 1) {
      if (app.hasEnded() || chance.happens(0.1)) {
        settings = { currency: chance.pick(['USD', 'USD', 'CNY']), language: chance.pick(['en', 'zh']) };
        log(`-- ${JSON.stringify(settings)}`);
        app = await launch(day, phone, settings);
        expected = undefined;
      }
      if (chance.happens(0.2)) app.endSoon();
      if (chance.happens(0.05)) {
        const { catalogSkuId } = chance.pick(goods);
        log(`-- ${catalogSkuId} has another price`);
        await steering.seed('changed-option', { catalogSkuId, priceMinor: 1000 + chance.below(5000) });
        expected = undefined;
      }
      if (chance.happens(0.1)) {
        note = `Gift ${tries}`;
        log(`-- writes "${note}"`);
        await saveChoices();
        expected = undefined;
      }
      try {
        await app.during(app.cloud.refresh());
        const lines = app.cart.getState().lines.filter((line) => line.selected);
        if (lines.length === 0) return undefined;
        await app.during(app.cart.getState().applyCoupon(CODE));
        const edits = await app.during(loadCheckoutEdits(app.storage, customerId));
        addresses = (await app.during(app.account.listAddresses())).filter(({ status }) => status === 'active');
        selected = addresses.find(({ id }) => id === selected?.id) ?? addresses[0];
        // when the customer opens the page again, the saved address is there
        if (selected?.email && chance.happens(0.5)) address = checkoutAddress(selected);

        const { currency } = settings;
        const coupons = await app.during(loadCoupons(app.retail, currency, lines));
        const services = await app.during(app.retail.listCheckoutServices!({ currency }));
        const priced = { customerId, currency, lines, services: edits.services, couponCode: CODE };
        // after a placed order, the lines may leave the cart during these requests
        if (app.cart.getState().lines.every((line) => !line.selected)) return undefined;
        const draft = app.checkoutStore.getState();
        const coupon = appliedCoupon(coupons, priced);
        const choices = { serviceSelections: edits.services, notes: edits.notes };
        const wish = {
          address: orderAddress(address, selected),
          couponCode: CODE,
          lines: checkoutLines(lines, currency, choices),
        };
        const known = unclearOrders(draft, customerId).find((earlier) => isSameWish(earlier, wish));
        if (!known && lastUnclearOrder(draft, customerId)) {
          wasWarned = true;
          if (!coupon || chance.happens(0.5)) await cancelEarlier();
        }
        if (!known && !coupon) {
          assert(wasWarned, 'The coupon was lost without a message');
          continue;
        }
        const amounts = known ?? estimatedAmounts(priced, services, [], coupon);
        log('-- submits');
        sent = { note, currency };
        const outcome = await app.during(
          preparePayment(
            {
              address,
              currency,
              ...choices,
              inspectionFeeMinor: amounts.inspectionFeeMinor,
              expectedPayableMinor: expected ?? amounts.payableMinor,
            },
            {
              service: app.service,
              addressBook: app.account,
              selected,
              onAddressSaved: (saved) => (selected = saved),
              refreshCart: () => app.cloud.refresh(),
              isCurrent: () => true,
            },
          ),
        );
        log(`-- ${outcome?.kind}`);
        if (outcome?.kind === 'placed') return outcome.orderId;
        assert.notEqual(outcome?.kind, 'invalid-address');
        if (outcome?.kind === 'amount-changed') expected = app.checkoutStore.getState().payableMinor;
      } catch (error) {
        if (error instanceof assert.AssertionError) throw error;
        log(`-- ${error instanceof Error ? error.message : JSON.stringify(error)}`);
      }
    }
    throw new Error('The checkout is stuck');
  }

  const orders = await standing();
  const wishes = await Promise.all(orders.map(async ({ id, currency }) => ({ note: await noteOf(id), currency })));
  assert.equal(new Set(wishes.map((wish) => JSON.stringify(wish))).size, orders.length, 'The same was ordered twice');
  assert(orders.length === 1 || wasWarned, `There are ${orders.length} orders, and the customer doesn’t know it`);
  const placed = orders[wishes.findIndex((wish) => JSON.stringify(wish) === JSON.stringify(sent))];
  assert(placed, 'The order has an old note or currency');
  assert(!orderId || placed.id === orderId, 'The app opened another order');
  assert.equal(placed.status, 'unpaid');
  assert.equal(placed.couponCode, CODE);
  assert.deepEqual(
    placed.items.map(({ catalogSkuId }) => catalogSkuId).sort(),
    goods.map(({ catalogSkuId }) => catalogSkuId).sort(),
  );
  const photographed = placed.itemServices.filter(
    ({ serviceDefinitionId, chargedQuantity }) => serviceDefinitionId === photos.id && chargedQuantity === 2,
  );
  assert.equal(photographed.length, goods.length, 'Services are missing');

  const book = (await backend.account.listAddresses()).filter(({ status }) => status === 'active');
  assert.equal(book.length, 1, 'The address was saved more than once');
  assert.deepEqual(
    JSON.parse(placed.shippingAddressJson),
    orderAddress(checkoutAddress(book[0]!), book[0]),
    'The order has another address',
  );
}

/** The backend takes no key for a new address. So one that arrives late is saved twice, whatever the app does. */
function runningLateExceptAddresses(day: Day): typeof fetch {
  const late = runningLate(day.transport, day);
  return (url, init) => (String(url).endsWith('/me/addresses') ? day.transport : late)(url, init);
}
