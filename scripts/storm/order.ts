/*
 * Orders the same goods up to twice and compares the backend with what the page showed. `press`
 * goes through the checkout until an order exists or its goods have left the cart, `check`
 * compares that order, and `emptyCart` waits for the app to clear up before the cart is filled
 * again. They share `wish`, which is what the customer wants now, and `sent` and `shownMinor`,
 * which are what the last press that counts stood for. Confusing the two would blame the app for a
 * wish it never got.
 */
import assert from 'node:assert/strict';

import type { CustomerAddress } from '@/core/contracts/account';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import type { RetailOrder } from '@/core/contracts/retail';
import { checkoutLineKey, checkoutLines } from '@/core/rules/checkoutLines';
import { isSameWish, sentBy } from '@/core/rules/checkoutOrder';
import { includedServiceSelections } from '@/core/rules/retailServices';

import { orderAddress } from '@/features/addresses/checkoutAddress';
import { checkoutAddress } from '@/features/addresses/writtenAddress';
import { loadCoupons } from '@/features/checkout/coupons';
import { type CheckoutEdits, loadCheckoutEdits, newestNotes, noteInCart, saveCheckoutEdits } from '@/core/state/checkoutEdits';
import { appliedCoupon, estimatedAmounts } from '@/features/checkout/fees';
import { preparePayment } from '@/features/checkout/preparePayment';

import { createSteering } from '../../tests/support/steering';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { launch } from './app';
import { pause, runningLate } from './late';
import { connectShop, fillCart, shelf } from './shop';

/**
 * Typed the way people type, with stray spaces, a country in small letters and a local phone
 * number. The app has to turn it into an address that can be ordered to.
 */
const own: CheckoutAddress = {
  recipient: 'Ann Lee',
  line1: ' 12 Harbour Road',
  city: 'Boston',
  region: 'MA',
  postalCode: '02110',
  country: 'united states',
  phone: '(617) 555-0123',
  email: 'ann@example.com ',
};
/**
 * Another recipient, because orders and saved addresses are told apart by that name.
 */
const friends: CheckoutAddress = { ...own, recipient: 'Bo Chen', line1: '7 High Street', postalCode: '02111' };

const CODE = 'VELMORA10';

/** What the customer can change their mind about. */
type Wish = { note: string; couponCode: string | null; address: CheckoutAddress; currency: string };

/**
 * Orders goods, and then the same again with small differences. The customer presses "Submit Order" until there is an
 * order, while the app can end at any moment and prices change. Meanwhile they want another note, coupon, address, currency
 * or language, and look at "My orders" when the page says so. Both orders must be as the page last showed them. Another one
 * can exist only if the customer has changed their wish and knew of it.
 */
export async function order(given: Day): Promise<void> {
  // Everything launched with this `day` gets the late connection. `backend` is given plain
  // `fetch`, so its answers don't suffer from it.
  const day = { ...given, transport: runningLateExceptAddresses(given) };
  const { chance, url, session, log } = day;
  const { customerId } = session;
  const steering = createSteering(url);
  const backend = connectShop(day, fetch);
  const phone = createPhone(day);
  // Drawn once, so that the second order is for the same goods and can be mistaken for the first.
  const count = 1 + chance.below(3);
  const isOrdered = ({ catalogSkuId = '' }: { catalogSkuId?: string }) =>
    goods.some((line) => line.catalogSkuId === catalogSkuId);
  let goods = shelf().slice(0, count);
  await steering.seed('new-customer', { customerId });
  const [home] = await backend.account.listAddresses();

  const catalogue = await backend.retail.listCheckoutServices!({ currency: 'USD' });
  const photos = catalogue.find(({ code }) => code === 'CHECKOUT_DETAIL_PHOTOS');
  assert(photos);
  const included = includedServiceSelections(catalogue);
  const perLine = <T>(value: T) => Object.fromEntries(goods.map((line) => [checkoutLineKey(line), value]));
  /** While the phone is full, the customer tries again. */
  async function choose(choices: Partial<CheckoutEdits>): Promise<void> {
    // Keeps the choices that aren't given, so writing a note doesn't lose the photos.
    const edits = { ...(await loadCheckoutEdits(phone, customerId)), ...choices };
    // Each new try can also be the one at which the phone has space again, which ends the
    // repetition.
    await saveCheckoutEdits(phone, customerId, edits).catch(() => choose(choices));
  }

  let language = 'en';
  let wish: Wish = { note: '', couponCode: null, address: own, currency: 'USD' };
  let sent = wish;
  let shownMinor = 0;
  let photosWanted = 0;
  // Stays true once set. From then on the customer knows that further orders can exist.
  let wasWarned = false;

  const standing = async () => (await backend.retail.listOrders()).filter(({ status }) => status !== 'cancelled');
  const textOf = async ({ id, currency, couponCode, shippingAddressJson }: RetailOrder) => {
    const note = (await backend.retail.listInstructions(id))[0]?.note ?? '';
    // Must list the same fields in the same order as `wishText`, because the two texts are
    // compared as they are.
    return JSON.stringify([note, couponCode, currency, JSON.parse(shippingAddressJson).recipient]);
  };
  const wishText = ({ note, couponCode, currency, address }: Wish) =>
    JSON.stringify([note, couponCode, currency, address.recipient]);

  // Also clears the notes, so a note that should stay has to be written after this.
  const choosePhotos = () => choose({ services: perLine([...included, { serviceId: photos.id, quantity: 2 }]), notes: {} });

  /** At checkout, or in the cart. The last one counts. */
  async function writeNote(note: string) {
    log(`-- writes "${note}" at checkout`);
    wish = { ...wish, note };
    const { lines } = await backend.commerce.cart();
    // Records which cart note this one replaces, so that a later note in the cart can be told from
    // the one already overruled.
    const written = lines.map((line) => [checkoutLineKey(line), { note, mediaIds: [], replaced: noteInCart(line) }]);
    await choose({ notes: Object.fromEntries(written) });
  }
  async function writeNoteInCart(note: string) {
    log(`-- writes "${note}" in the cart`);
    const { lines } = await backend.commerce.cart();
    // With an empty cart nothing can be written, so the wish must stay as it is too.
    if (lines.length === 0) return;
    wish = { ...wish, note };
    await fillCart(backend, shelf().slice(0, count), note);
  }

  const seen: string[] = [];
  const cancelled = new Set<string>();
  for (const time of ['first', 'second']) {
    // it may not know that the first order was placed, and the same wish then leads to it
    if (seen.length > 0 && phone.wasFull()) break;
    log(`-- orders for the ${time} time`);
    goods = shelf().slice(0, count);
    await fillCart(backend, goods);
    // Address and currency carry over from the first order, but note and coupon start again. The
    // second wish can therefore equal the first or differ in one point.
    wish = { ...wish, note: '', couponCode: null };
    photosWanted = 0;
    if (time === 'first' || chance.happens(0.5)) {
      photosWanted = 2;
      await choosePhotos();
      await writeNote('Keep the box');
    }
    if (chance.happens(0.7)) wish.couponCode = CODE;
    const orderId = await press();

    const orders = await standing();
    const texts = await Promise.all(orders.map(textOf));
    // Without an id, the order was placed by a press whose answer was lost. It is then found by
    // its text, among orders not seen before.
    const placed = orders.find(
      ({ id }, index) => !seen.includes(id) && (orderId ? id === orderId : texts[index] === wishText(sent)),
    );
    assert(placed, `The ${time} order does not exist`);
    await check(placed);
    seen.push(placed.id);
    // Must be finished before the next round, or a late removal could take the goods just put in
    // for the second order.
    await emptyCart();
  }

  const unseen = (await standing()).filter(({ id }) => !seen.includes(id));
  // Further orders are allowed only after a warning, and even then no two of them may have the
  // same text.
  assert(unseen.length === 0 || wasWarned, `There are ${unseen.length} more orders, and the customer doesn’t know it`);
  assert.equal(new Set(await Promise.all(unseen.map(textOf))).size, unseen.length, 'The same was ordered twice');

  const book = (await backend.account.listAddresses()).filter(({ status }) => status === 'active');
  const receivers = book.map(({ receiver }) => receiver);
  // Retries and new starts must not save the same receiver again. With two recipients in use, a
  // repeated name means a repeated address.
  assert.equal(new Set(receivers).size, receivers.length, 'An address was saved more than once');
  assert(!home || book.some(({ address, receiver }) => address === home.address && receiver === home.receiver), 'Home is lost');

  /** The order must be what the page last showed. */
  async function check(placed: RetailOrder) {
    assert.equal(await textOf(placed), wishText(sent), 'The order is an older wish');
    assert.equal(placed.status, 'unpaid');
    assert.equal(placed.payableTotalMinor, shownMinor, 'The order has another price than the page');
    assert.deepEqual(placed.items.map(({ catalogSkuId }) => catalogSkuId).sort(), goods.map((line) => line.catalogSkuId).sort());
    const photographed = placed.itemServices.filter(({ serviceDefinitionId }) => serviceDefinitionId === photos?.id);
    const quantities = photographed.map(({ chargedQuantity }) => chargedQuantity);
    // With photos wanted for three goods, this expects [2, 2, 2]. Without photos there must be no
    // such service at all.
    assert.deepEqual(quantities, photosWanted ? goods.map(() => photosWanted) : [], 'The services are wrong');
  }

  /** The app removes the ordered goods, also later. */
  async function emptyCart() {
    for (let looks = 0; (await backend.commerce.cart()).lines.some(isOrdered); looks += 1) {
      assert(looks < 100, 'The ordered goods are still in the cart');
      // Starts the app anew at each look, so a removal that was interrupted can be taken up again.
      const app = await launch(day, phone, { currency: wish.currency, language });
      await app.cloud.refresh().catch(() => {});
      await pause(5);
    }
  }

  /** Opens the checkout again and again until the order is placed. */
  async function press(): Promise<string | undefined> {
    let app = await launch(day, phone, { currency: wish.currency, language });
    let selected: CustomerAddress | undefined;
    // The total the app gave after it found another amount. Changes that can alter the price or
    // the order reset it, and the next press uses the page's own amounts.
    let expected: number | undefined;
    for (let tries = 0; tries < 600; tries += 1) {
      if (app.hasEnded() || chance.happens(0.1)) {
        wish = { ...wish, currency: chance.pick(['USD', 'USD', 'CNY']) };
        language = chance.pick(['en', 'zh']);
        log(`-- ${wish.currency}, ${language}`);
        app = await launch(day, phone, { currency: wish.currency, language });
        expected = undefined;
      }
      // Only announces the end. It can come during any later step, also after the order was sent
      // and before its answer.
      if (chance.happens(0.2)) app.endSoon();
      if (chance.happens(0.05)) {
        const { catalogSkuId } = chance.pick(goods);
        log(`-- ${catalogSkuId} has another price`);
        await steering.seed('changed-option', { catalogSkuId, priceMinor: 1000 + chance.below(5000) });
        expected = undefined;
      }
      if (chance.happens(0.1)) {
        await (chance.happens(0.3) ? writeNoteInCart(`In the cart ${tries}`) : writeNote(`Gift ${chance.below(3)}`));
        expected = undefined;
      }
      if (chance.happens(0.1)) {
        wish = { ...wish, couponCode: wish.couponCode ? null : CODE };
        log(`-- wants the coupon ${wish.couponCode}`);
        expected = undefined;
      }
      if (chance.happens(0.1)) {
        wish = { ...wish, address: chance.pick([own, friends]) };
        log(`-- orders for ${wish.address.recipient}`);
        expected = undefined;
      }
      try {
        await app.during(app.cloud.refresh());
        const lines = app.cart.getState().lines.filter((line) => line.selected);
        // The cart was filled before, so no selected lines means that an earlier press has placed
        // the order. The caller then looks for it.
        if (lines.length === 0) return undefined;
        await app.during(app.cart.getState().applyCoupon(wish.couponCode));
        const edits = await app.during(loadCheckoutEdits(app.storage, customerId));
        // `delete` is true only the first time, so the choices are made again once for each
        // cancelled order. Without that, the loop would rewrite them at every try.
        if (edits.endedBy && cancelled.delete(edits.endedBy)) {
          log('-- chooses again what has ended with the cancelled order');
          if (photosWanted) await choosePhotos();
          await writeNote(wish.note);
          continue;
        }
        const addresses = (await app.during(app.account.listAddresses())).filter(({ status }) => status === 'active');
        // Keeps the selected address while it still exists, then takes the default one, then the
        // first.
        selected = addresses.find(({ id }) => id === selected?.id) ?? addresses.find((one) => one.defaultAddress) ?? addresses[0];
        // a saved address is there again, in the form in which it was saved
        const saved = addresses.find(({ receiver }) => receiver === wish.address.recipient);
        if (saved && chance.happens(0.5)) selected = saved;
        // A saved address is used in its saved form only if it is the selected one. Otherwise the
        // typed text is sent, and the app must see that they are the same.
        const address = saved && selected === saved ? checkoutAddress(saved) : wish.address;

        const { currency } = wish;
        const coupons = await app.during(loadCoupons(app.retail, currency, lines));
        const services = await app.during(app.retail.listCheckoutServices!({ currency }));
        const priced = { customerId, currency, lines, services: edits.services, couponCode: wish.couponCode };
        // after a placed order, the lines may leave the cart during these requests
        if (app.cart.getState().lines.every((line) => !line.selected)) return undefined;
        const draft = app.checkoutStore.getState();
        const coupon = appliedCoupon(coupons, priced);
        // Services chosen for a line replace the included ones of that line, and the others keep
        // the included ones.
        const choices = {
          serviceSelections: { ...perLine(included), ...edits.services },
          notes: newestNotes(edits.notes, lines),
        };
        const wanted = {
          address: orderAddress(address, selected),
          couponCode: wish.couponCode,
          lines: checkoutLines(lines, currency, choices),
        };
        const unclear = sentBy(customerId, draft);
        // Reads the store at each call, because it is asked again after the press, when the press
        // may have added a request.
        const find = () => sentBy(customerId, app.checkoutStore.getState()).find(({ request }) => isSameWish(request, wanted));
        const known = find()?.request;
        // Something was sent without a clear answer, and it isn't what the customer wants now.
        // This is where they learn that another order may exist.
        if (!known && unclear.length > 0) {
          wasWarned = true;
          // If the coupon is gone, it may be held by the unseen order, so that order is cancelled
          // for sure. Otherwise this happens half of the time.
          if ((wish.couponCode && !coupon) || chance.happens(0.5)) await cancelUnseen();
        }
        if (!known && wish.couponCode && !coupon) {
          // it belongs to an order that the customer has seen, or was warned of
          assert(wasWarned || seen.length > 0, 'The coupon was lost without a message');
          wish = { ...wish, couponCode: null };
          continue;
        }
        // A request already sent keeps its own amounts. An estimate with newer prices would not be
        // what that order costs.
        const amounts = known ?? estimatedAmounts(priced, services, included, coupon);
        log('-- submits');
        const earlier = { sent, shownMinor };
        // Set before the press, because the order can be placed even if the app ends and no
        // outcome comes back. An error therefore leaves these values in place.
        sent = wish;
        shownMinor = expected ?? amounts.payableMinor;
        const outcome = await app.during(
          preparePayment(
            { address, currency, ...choices, inspectionFeeMinor: amounts.inspectionFeeMinor, expectedPayableMinor: shownMinor },
            {
              service: app.service,
              addressBook: app.account,
              selected,
              // Keeps the address that was just saved, so the next try selects it and doesn't save
              // it again.
              onAddressSaved: (written) => (selected = written),
              refreshCart: () => app.cloud.refresh(),
              isCurrent: () => true,
            },
          ),
        );
        // Goes back to the earlier press only if nothing with this wish is on its way. With a
        // request in the store, the order may still come, and then it must match this one.
        log(`-- ${outcome?.kind}`);
        // this press has sent nothing, but an earlier one may have placed the order
        if (outcome?.kind === 'failed' && !find()) ({ sent, shownMinor } = earlier);
        assert.notEqual(outcome?.kind, 'invalid-address');
        // The next press confirms this total. If the page showed 5000 and the app now says 5600,
        // `shownMinor` becomes 5600, and the order must cost that.
        if (outcome?.kind === 'amount-changed') expected = app.checkoutStore.getState().payableMinor;
        if (outcome?.kind !== 'placed') continue;
        // the page of the order says that its price is another one
        const isCartEmpty = app.checkoutStore.getState().cartConsumedOrderId === outcome.orderId;
        // Checked only when the cart was used up by this very order. Otherwise the coupon may
        // belong to goods that are still there.
        assert(!isCartEmpty || !app.cart.getState().couponCode, 'The cart still has the coupon of the order');
        if (outcome.priceChanged) shownMinor = (await backend.retail.get(outcome.orderId)).order.payableTotalMinor;
        return outcome.orderId;
      } catch (error) {
        // Failed checks must end the run. Other errors, such as a lost connection or an ended app,
        // only cost one try.
        if (error instanceof assert.AssertionError) throw error;
        log(`-- ${error instanceof Error ? error.message : JSON.stringify(error)}`);
      }
    }
    throw new Error('The checkout is stuck');
  }

  async function cancelUnseen() {
    log('-- looks at “My orders”, and cancels what is new there');
    for (const { id, version } of await standing()) {
      // Orders that were already checked are left alone, since the customer wants to keep them.
      if (seen.includes(id)) continue;
      await backend.retail.cancel({ orderId: id, expectedVersion: version });
      // Remembered so that `press` recognises choices that ended with this order.
      cancelled.add(id);
    }
  }
}

/** The backend takes no key for a new address. So one that arrives late is saved twice, whatever the app does. */
function runningLateExceptAddresses(day: Day): typeof fetch {
  const late = runningLate(day.transport, day);
  // Requests to the address list itself go out directly, whatever their method. Longer paths, such
  // as one that ends in the id of an address, can still be late.
  return (url, init) => (String(url).endsWith('/me/addresses') ? day.transport : late)(url, init);
}
