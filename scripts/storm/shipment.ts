import assert from 'node:assert/strict';

import { createHttpClient } from '@/backend/client/http';
import { createShippingRepository } from '@/backend/repositories/shipping';
import { createWalletRepository } from '@/backend/repositories/wallet';
import { createWarehouseRepository } from '@/backend/repositories/warehouse';
import type { Consolidation, ShipmentQuote } from '@/core/contracts/shipping';

import { shipmentTotal } from '@/features/shipment/checkout/charges';
import {
  chosenQuote,
  customsStatus,
  selectedParcels,
  type ShipmentCheckoutState,
} from '@/features/shipment/checkout/checkoutState';
import { createShipmentCheckout, type ShipmentCheckout } from '@/features/shipment/checkout/shipmentCheckout';
import { customsKey, lineKeyOf } from '@/features/shipment/customs/customsDeclaration';
import { changeLine, declarationToSave, openEditor } from '@/features/shipment/customs/declarationEditor';
import type { KeyValueStorage } from '@/core/state/storage';
import type { ShipmentChoice } from '@/features/shipment/rules/choice';
import { declarationCurrencyOf } from '@/features/shipment/rules/validation';

import { createSteering } from '../../tests/support/steering';
import { changeMind, seenAt, shownShipment, storedShipment, takeOthers } from './changeOfMind';
import type { Day } from './day';
import { createPhone } from './fullPhone';
import { connectShop } from './shop';
import { pause, runningLate } from './late';

/** Whether the customer declares the goods themselves, and whether they have done so on this page. */
type Declaring = { isOwn: boolean; isDone: boolean };

/** A payment that the customer has started, with the amount that the checkout showed at this moment. */
type Handed = { id: string; version: number; shownMinor: number };

/**
 * Ships parcels from the warehouse, sometimes on two phones at once, and sometimes a second time. Prices change, buttons are
 * pressed twice, answers are lost, and customers change their mind or leave the checkout while it works. Each press must
 * create at most one shipment, with what the checkout showed. Each parcel may leave only once, and the customer pays what
 * the checkout showed.
 */
export async function shipment(day: Day): Promise<void> {
  const { chance, session, log } = day;
  const late = runningLate(day.transport, day);
  const { customerId } = session;
  const steering = createSteering(day.url);
  const backend = connect(day, fetch);
  const scene = (await steering.seed('shipment', { customerId })) as { parcels: string; bought: string };
  const source = chance.pick(['parcel', 'retail'] as const);
  const initialSelectedIds = JSON.parse(decodeURIComponent(source === 'parcel' ? scene.parcels : scene.bought)) as string[];
  await steering.seed('wallet-balance', { customerId, currency: 'USD', balanceMinor: 1_000_000 });
  const { availableMinor: before } = await backend.wallet.getSummary('USD');
  const phones = chance.happens(0.2) ? ['one phone', 'another phone'] : ['the phone'];
  const isInsured = chance.happens(0.5);
  let presses = 0;

  /** Uses the checkout until the customer leaves it. The payment covers it, and the customer can come back from there. */
  async function ship(phone: string, draftStorage: KeyValueStorage): Promise<void> {
    const payments: Handed[] = [];
    // the warehouse doesn't know what forwarded goods are worth
    const declaring = { isOwn: source === 'parcel' || chance.happens(0.5), isDone: false };
    let shown: Awaited<ReturnType<typeof shownShipment>> | undefined;
    let offered: string[] | undefined;
    let hasLeft = false;
    const leave = () => void (hasLeft = true);
    const sources = connect(day, late);
    let isBookUnread = false;
    const listAddresses = async () => {
      isBookUnread = true;
      const addresses = await sources.account.listAddresses();
      isBookUnread = false;
      return addresses;
    };
    let seen: string[] = [];
    const page: ShipmentCheckout = createShipmentCheckout({
      customerId,
      source,
      initialSelectedIds,
      ...sources,
      account: { ...sources.account, listAddresses },
      draftStorage,
      nowIso: new Date().toISOString(),
      openPayment(id) {
        const state = page.store.getState();
        payments.push({ id, version: state.draft!.version, shownMinor: shipmentTotal(state)!.amountMinor });
      },
      leaveForShipment: leave,
      leave,
    });
    page.open();
    void page.load();
    for (let tries = 0; !hasLeft; tries += 1) {
      while (isWaiting(page.store.getState())) await pause(1);
      const state = page.store.getState();
      assert(tries < 200, `The checkout is stuck: ${state.message?.en ?? `step ${state.step}`}`);
      log(`-- ${phone}: step ${state.step}, ${state.message?.en ?? 'no message'}`);
      if (chance.happens(0.02)) await steering.seed('new-rates');
      // another phone, or a press whose request arrives late, can have shipped the parcels in the meantime
      const isEmpty = state.selectedIds.size === 0 && !state.loadFailed;
      const isGone = state.message?.en.startsWith('Inventory changed') && chance.happens(0.1);
      if (isEmpty || isGone) break;
      if (!offered) {
        offered = [...state.selectedIds];
        if (chance.happens(0.5)) takeOthers(page, chance, offered);
        continue;
      }
      if (state.draft && shown) {
        const stored = storedShipment(await backend.shipping.getConsolidation(state.draft.id));
        if (isBookUnread) shown.address = seen;
        assert.deepEqual(stored, shown, 'The shipment differs from what the checkout showed');
        assert.equal(
          stored.declared === 'SYSTEM',
          !declaring.isOwn,
          'The goods are declared in another way than the customer chose',
        );
        shown = undefined;
      }
      if (isEditable(state) && chance.happens(0.2)) {
        const another = phones.length === 1 ? backend.account : undefined;
        log(`-- ${phone}: changes the ${await changeMind(page, chance, offered, another)}`);
        continue;
      }
      if (isEditable(state) && state.step === 3 && chosenQuote(state)) {
        shown = await shownShipment(state, backend.account);
        seen = seenAt(state);
      }
      const acting = goOn(page, state, declaring);
      if (chance.happens(0.05)) {
        await pause(chance.below(10));
        log(`-- ${phone}: leaves the checkout, or the app ends`);
        page.close();
        const opened = payments.length;
        await acting;
        assert.equal(payments.length, opened, 'A payment has opened above another page');
        return ship(phone, draftStorage);
      }
      await acting;
      const handed = payments.pop();
      if (!handed) continue;
      if (chance.happens(0.9)) await pay(handed);
      if (chance.happens(0.5)) break;
      log(`-- ${phone}: goes back to the checkout, which reads the shipment again`);
      const newest = await page.sources.shipping.getConsolidation(handed.id).catch(() => undefined);
      if (newest) page.takeDraft(newest);
      assert(hasLeft || !newest || isUnpaid(newest), 'The checkout still offers to pay a paid shipment');
    }
    page.close();
  }

  /** Does the next thing that a customer would do. */
  async function goOn(page: ShipmentCheckout, state: ShipmentCheckoutState, declaring: Declaring): Promise<void> {
    const { step, choice, unconfirmed, message } = state;
    if (message) page.show({ message: undefined });
    // some routes need a tax number, or don't take goods of this value
    if (step === 2 && message && chance.happens(0.5)) page.dropRoute();
    if (step === 3 && message && chance.happens(0.1)) return page.back();
    if (state.loadFailed) return page.load();
    if (!unconfirmed && step > 0 && step < 4 && chance.happens(0.05)) return page.back();
    if (step === 4 && chance.happens(0.1)) return page.cancelDraft();
    if (step === 4 && chance.happens(0.2)) return void (await page.useCoupon(chance.pick(['9101', '9102', null])));
    if (step === 1 && choice.packagingType === '') {
      const [packagingType = ''] = state.routes.flatMap((route) => (route.eligible ? (route.quote.packagingTypes ?? []) : []));
      page.choose({ ...choice, packagingType });
    }
    if (step === 2 && !chosenQuote(page.store.getState())) {
      const open = state.routes.flatMap((route) => (route.eligible ? [route.quote] : []));
      return open.length > 0 ? page.chooseRoute(chance.pick(open)) : page.retryQuotes();
    }
    if (step === 2 && choice.packagingType === '')
      page.choose({ ...choice, packagingType: chosenQuote(state)!.packagingTypes![0]! });
    if (step === 2 && (!declaring.isDone || customsStatus(state) === 'stale' || state.fault === 'customs')) {
      if (!declaring.isOwn) page.setCustomsMode('SYSTEM');
      else if (!(await declare(page))) return log('-- the declaration can not be stored');
      declaring.isDone = true;
    }
    if (step === 3 && chosenQuote(state)) page.choose(isInsured ? insured(state) : { ...choice, insuranceCode: '' });
    if (step === 3 && !unconfirmed && chosenQuote(state)) presses += 1;
    // step 1 needs no answer, so a second press would confirm the next step unseen. In the app, the button ignores it
    const isTwice = step !== 1 && chance.happens(0.3);
    await Promise.all(Array.from({ length: isTwice ? 2 : 1 }, () => page.next()));
  }

  /** Pays from the wallet, over a good connection: the payment page has a storm of its own. */
  async function pay({ id, version, shownMinor }: Handed): Promise<void> {
    const due = await backend.shipping.getConsolidation(id);
    if (due.status !== 'awaiting_payment') return;
    // a late command can still change the shipment, and the payment page then shows it again
    if (due.version === version)
      assert.equal(priceOf(due), shownMinor, 'The payment asks for another amount than the checkout showed');
    await backend.shipping
      .payFreight(id, due.version, { paymentMethod: 'WALLET' })
      .catch((error: Error) => log(`-- ${error.message}`));
  }

  await Promise.all(
    phones.map(async (phone) => {
      const draftStorage = createPhone(day);
      // who leaves without a shipment comes back
      do await ship(phone, draftStorage);
      while ((await backend.shipping.listConsolidations()).total === 0);
      if (chance.happens(0.3)) await ship(phone, draftStorage);
    }),
  );

  const { items: shipments } = await backend.shipping.listConsolidations();
  assert(shipments.length <= presses, `${presses} presses have created ${shipments.length} shipments`);
  const paid = await Promise.all(
    shipments.filter((each) => !isUnpaid(each)).map(({ id }) => backend.shipping.getConsolidation(id)),
  );
  const shipped = paid.flatMap(({ itemIds }) => itemIds);
  assert.equal(new Set(shipped).size, shipped.length, 'A parcel is in two paid shipments');
  const { availableMinor: after } = await backend.wallet.getSummary('USD');
  assert(
    paid.every((each) => Boolean(quoteOf(each).insuranceTotalMinor) === isInsured),
    'The insurance differs from what the customer chose',
  );
  const total = paid.reduce((sum, each) => sum + priceOf(each), 0);
  assert.equal(before - after, total, 'The customer has paid another amount than the shipments cost');
}

const isUnpaid = ({ status }: Consolidation) => ['quoted', 'awaiting_payment', 'cancelled'].includes(status);

const isEditable = ({ draft, unconfirmed, loadFailed }: ShipmentCheckoutState) => !draft && !unconfirmed && !loadFailed;

const isWaiting = ({ loading, restoring, quoting, busy }: ShipmentCheckoutState) => loading || restoring || quoting || busy;

/** Insures an amount that the customer types. */
function insured(state: ShipmentCheckoutState): ShipmentChoice {
  const { insurance = [], currency } = chosenQuote(state)!;
  const offer = insurance.find((each) => !each.declarationBased && each.currency === currency);
  assert(offer, 'This route has no insurance');
  return { ...state.choice, insuranceCode: offer.code, insuranceTypes: offer.types, insuredValue: '120.50' };
}

/** Declares ten dollars for each piece. Returns whether the phone could store it. */
async function declare(page: ShipmentCheckout): Promise<boolean> {
  page.setCustomsMode('SELF');
  const state = page.store.getState();
  const [parcels, currency] = [selectedParcels(state), declarationCurrencyOf(chosenQuote(state)!)];
  const opened = openEditor({ value: state.customs, parcels, currency, details: new Map(), readOnly: false });
  const lines = opened.declaration.items.map(lineKeyOf);
  const editor = lines.reduce((edited, key) => changeLine(edited, key, { unitValue: '10' }), opened);
  const { items } = editor.declaration;
  const confirmed = { ...declarationToSave(editor, parcels), confirmedKey: customsKey(parcels, currency, items) };
  return page.saveCustoms(confirmed).then(
    () => true,
    () => false,
  );
}

const priceOf = (shipment: Consolidation) => quoteOf(shipment).payableMinor;

function quoteOf({ routes, selectedRouteId }: Consolidation): ShipmentQuote {
  const route = routes.find(({ routeId }) => routeId === selectedRouteId);
  assert(route?.eligible);
  return route.quote;
}

function connect(day: Day, fetchImpl: typeof fetch) {
  const client = createHttpClient({ baseUrl: day.url, fetchImpl, getToken: () => day.session.accessToken });
  const { retail, account } = connectShop(day, fetchImpl);
  return {
    retail,
    account,
    warehouse: createWarehouseRepository(client),
    shipping: createShippingRepository(client),
    wallet: createWalletRepository(client, () => 'USD'),
  };
}
