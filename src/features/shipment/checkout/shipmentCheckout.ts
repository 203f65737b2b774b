/*
 * Holds the checkout in one zustand store and offers commands that read that store afresh when
 * they run. Loading fills in parcels, addresses and unfinished input. `next` then leads from the
 * items (step 0) over the choices for the route to step 3, where the draft is submitted and later
 * paid. Changes go through `show`, and after a change two subscribers follow it: route pricing
 * first, then the declared value. Commands that talk to the backend run inside `perform`, so they
 * exclude each other, while loads and restores carry tickets. After `close`, `show` has no effect
 * until `open` is called.
 */
import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { CustomerAddress } from '@/core/contracts/account';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { createChoices, type Edit } from '@/features/shipment/checkout/choices';
import type { CheckoutSources } from '@/features/shipment/checkout/checkoutSources';
import { messageOf, unavailableMessage, validationText } from '@/features/shipment/checkout/checkoutMessages';
import {
  chosenAddress,
  chosenCustoms,
  chosenQuote,
  declaredValue,
  INITIAL_STATE,
  isLocked,
  isSubmitted,
  selectedParcels,
  selectedRows,
  type ShipmentCheckoutState,
} from '@/features/shipment/checkout/checkoutState';
import { createDraftCommands } from '@/features/shipment/checkout/draftCommands';
import { loadShipment, shipmentRows } from '@/features/shipment/checkout/loadShipment';
import { createRoutePricing } from '@/features/shipment/checkout/routePricing';
import { loadUnfinished } from '@/features/shipment/checkout/unfinished';
import type { CustomsDeclaration } from '@/features/shipment/customs/customsDeclaration';
import { loadCustomsDraft } from '@/features/shipment/customs/customsDraft';
import { NO_WISHES } from '@/features/shipment/rules/choice';
import { shipmentValidation } from '@/features/shipment/rules/validation';
import { estimateRows } from '@/features/warehouse/estimate/estimateRows';
import { createRowMedia } from '@/features/warehouse/media';
import { MOST_PARCELS } from '@/features/warehouse/selection';

/**
 * Thrown and recognised again as an error message within `confirmItems`. An error from the
 * warehouse with this same message gets the same text on the page.
 */
const UNDER_REVIEW = 'WAREHOUSE_LOGISTICS_REVIEW_REQUIRED';

export type ShipmentCheckout = ReturnType<typeof createShipmentCheckout>;

/** The state and the commands of the shipment checkout. It is created again for every customer and session. */
export function createShipmentCheckout(sources: CheckoutSources) {
  const { customerId, source, initialSelectedIds, warehouse, shipping, draftStorage } = sources;
  const store = createStore<ShipmentCheckoutState>(() => INITIAL_STATE);
  // The two kinds of loading are tracked apart, so loading the goods again for another language
  // doesn't outdate a declaration that is still being restored.
  const [loads, restores] = [createLatest(), createLatest()];
  let isClosed = false;
  /** The stored declaration, until the customer goes on with items. From then on, the page shows it as their choice. */
  let restored: CustomsDeclaration | undefined;

  /** After the page has closed, late answers change nothing. Then this returns false. */
  function show(changes: Partial<ShipmentCheckoutState>): boolean {
    // `setState` merges at the top level only. A change to a nested object such as `choice` must
    // therefore bring the whole object along.
    if (!isClosed) store.setState(changes);
    return !isClosed;
  }

  /** Runs one command at a time. Presses during a command are ignored. */
  async function perform(command: () => Promise<void>) {
    // Nothing is awaited between this check and setting `busy`, so two quick presses can't both
    // get through.
    if (isClosed || store.getState().busy) return;
    show({ busy: true, message: undefined, fault: undefined });
    // A command has to catch its own errors, because `busy` is cleared only after it resolves.
    await command();
    show({ busy: false });
  }

  // The changes are computed from the newest state and spread last, so an edit clears the old
  // fault but can set one of its own. Once the state is locked, edits are dropped.
  const edit: Edit = (changes) => {
    const state = store.getState();
    if (!isLocked(state)) show({ fault: undefined, ...changes(state) });
  };

  const pricing = createRoutePricing(store, shipping, show, sources.initialRouteId);
  store.subscribe((state, before) => pricing.follow(state, before));
  store.subscribe(declareValue);

  /** The value of the goods follows the route, because each can ask for another currency. */
  function declareValue() {
    // Reads the store instead of the subscriber's argument, since the pricing subscriber runs
    // first and can already have changed the state again.
    const state = store.getState();
    const value = isLocked(state) ? state.choice.declaredValue : declaredValue(state);
    // This `show` notifies the subscribers once more, this one included. The comparison ends that
    // circle, because the value is equal the second time. A locked state compares the value with
    // itself and so never changes it.
    if (value !== state.choice.declaredValue) show({ choice: { ...state.choice, declaredValue: value } });
  }

  async function load() {
    const ticket = loads.begin();
    show({ loading: true, loadFailed: false });
    try {
      const loaded = await ticket.whileCurrent(loadShipment(sources, source, initialSelectedIds));
      // `readyIds` and `isIncomplete` are taken out here because the rest is spread into the state
      // as it is.
      const { readyIds, isIncomplete, addresses, ...goods } = loaded;
      // Has to wait for the goods: stored notes are looked up by parcel, and the stored
      // instructions and wishes count only for parcels that are ready.
      const kept = await ticket.whileCurrent(loadUnfinished(draftStorage, customerId, goods.parcels, readyIds));
      // Read after both waits, so that what the customer typed or chose during loading is merged
      // and not overwritten.
      const state = store.getState();
      const { addressId, lastCountry } = state;
      const address = addresses.find(({ id }) => id === addressId) ?? usualAddress(addresses);
      // Newer input wins over stored input. If parcel A has the stored note "x" and the typed note
      // "y", "y" stays, because the later Map entry replaces the earlier one. Stored wishes are
      // used only while the state still holds the very object `NO_WISHES`, so a copy with equal
      // contents would count as a choice.
      show({
        ...goods,
        // what was sent stays selected when the customer changes the language
        selectedIds: isSubmitted(state) ? state.selectedIds : new Set(readyIds),
        instructions: state.instructions || kept.instructions,
        itemNotes: new Map([...kept.itemNotes, ...state.itemNotes]),
        wishes: state.wishes === NO_WISHES ? kept.wishes : state.wishes,
        addresses,
        addressId: address?.id ?? '',
        lastCountry: address?.countryCode || lastCountry,
        loading: false,
        ...(isIncomplete && !isSubmitted(state) && { message: state.message ?? messageOf('notReady') }),
      });
    } catch {
      if (ticket.isCurrent()) show({ loading: false, loadFailed: true, message: messageOf('notLoaded') });
    }
  }

  async function restoreCustoms() {
    const ticket = restores.begin();
    show({ restoring: true, restoreFailed: false });
    try {
      const saved = await ticket.whileCurrent(loadCustomsDraft(draftStorage, customerId));
      // The same object goes into the state on the next line. `confirmItems` compares the two by
      // identity to see whether the customer has left the declaration untouched.
      restored = saved ?? undefined;
      show({ restoring: false, ...(saved && { customs: saved }) });
    } catch {
      if (ticket.isCurrent()) show({ restoring: false, restoreFailed: true, message: messageOf('notRestored') });
    }
  }

  /** Reads the parcels again before the customer chooses how they travel. */
  const confirmItems = (parcels = selectedParcels(store.getState())) =>
    perform(async () => {
      if (parcels.length === 0) return;
      // The limit holds only where the backend can diagnose routes. Exactly `MOST_PARCELS` parcels
      // are still accepted.
      if (parcels.length > MOST_PARCELS && shipping.diagnoseRoute) return void show({ message: messageOf('tooManyParcels') });
      try {
        const checked = await warehouse.prepareSelection(parcels.map(({ id, version }) => ({ id, expectedVersion: version })));
        if (!canTravelTogether(checked, parcels.length)) throw new Error('INVENTORY_CHANGED');
        // Only an explicit `false` stops the parcels. A missing value passes.
        if (checked.some(({ attributeCodesResolved }) => attributeCodesResolved === false)) throw new Error(UNDER_REVIEW);
        const current = new Map(checked.map((parcel) => [parcel.id, parcel]));
        // Read after the answer has arrived, so edits made in the meantime are kept.
        const { parcels: known, bought, customs } = store.getState();
        // The answer covers just the parcels that were sent. The others stay as they are, and the
        // order of the list doesn't change.
        const updated = known.map((parcel) => current.get(parcel.id) ?? parcel);
        // An edited declaration is another object than `restored` and is kept as it is. Clearing
        // `restored` afterwards means that a second pass, after going back, doesn't judge the
        // declaration again.
        const declaration = customs === restored ? usableCustoms(customs, checked) : customs;
        restored = undefined;
        show({ parcels: updated, rows: shipmentRows(updated, bought), customs: declaration, step: 1 });
      } catch (error) {
        const isUnderReview = error instanceof Error && error.message === UNDER_REVIEW;
        show({ message: isUnderReview ? unavailableMessage('ATTRIBUTES_UNAVAILABLE') : messageOf('inventoryChanged') });
      }
    });

  /** Returns a function that tells whether an answer still fits what the page shows. */
  function watch() {
    const isSame = pricing.watch();
    return () => !isClosed && isSame();
  }

  /** Asks the backend whether this route carries the selected items. */
  async function diagnose(routeId: string) {
    const state = store.getState();
    const [address, parcels] = [chosenAddress(state), selectedParcels(state)];
    // Callers must catch this: without route diagnosis, an address or a parcel there is nothing to
    // ask. The first parcel's category stands for the whole shipment in the request.
    if (!shipping.diagnoseRoute || !address || !parcels[0]) throw new Error('ROUTE_DIAGNOSTICS_UNAVAILABLE');
    const diagnosis = await shipping.diagnoseRoute({
      routeId,
      itemIds: parcels.map(({ id }) => id),
      destinationCountry: address.countryCode,
      postalCode: address.postalCode,
      category: parcels[0].category,
    });
    if (diagnosis.routeId !== routeId) throw new Error('ROUTE_CHECK_CHANGED');
    return diagnosis;
  }

  async function confirmRoute() {
    const state = store.getState();
    if (state.busy) return;
    // insurance is the next step
    const choice = { ...state.choice, insuranceCode: '' };
    // The empty insurance code is only in the copy that is checked. The insurance chosen earlier
    // stays in the state for step 3.
    const fault = shipmentValidation(
      selectedParcels(state),
      chosenAddress(state),
      chosenQuote(state),
      choice,
      chosenCustoms(state),
    );
    if (fault) return show({ fault, message: validationText(fault) });
    if (!shipping.diagnoseRoute) return show({ message: undefined, step: 3 });
    await perform(async () => {
      // Taken before the request, so the answer is measured against what the page showed at the
      // press. If that has changed, the answer is dropped and the step stays.
      const isSame = watch();
      try {
        const { eligible, reason } = await diagnose(state.routeId);
        if (isSame()) show(eligible ? { step: 3 } : { message: unavailableMessage(reason ?? 'CONFIGURATION_INVALID') });
      } catch {
        if (isSame()) show({ message: messageOf('notChecked') });
      }
    });
  }

  const draft = createDraftCommands({ sources, store, show, perform, watch, load });

  return {
    store,
    show,
    media: createRowMedia(sources),
    sources,
    estimatePackage: () => estimateRows(selectedRows(store.getState()), warehouse, sources.retail),
    diagnose,
    canDiagnose: shipping.diagnoseRoute !== undefined,
    canCancel: shipping.cancelUnpaid !== undefined,
    hasCoupons: shipping.getCouponOptions !== undefined,
    load,
    restoreCustoms,
    confirmItems,
    ...draft,
    ...createChoices(store, edit, sources),

    open() {
      // Must come before the restore, whose first `show` would otherwise be ignored.
      isClosed = false;
      void restoreCustoms();
    },
    close() {
      isClosed = true;
      for (const latest of [loads, restores, pricing]) latest.close();
      draft.closeCoupons();
    },

    /** Loads what could not be loaded before, for example because the customer had to sign in first. */
    loadMissing() {
      const { loadFailed, coupons } = store.getState();
      // Cleared before the loads start, so a message from a new failure isn't wiped.
      if (loadFailed || coupons.failed) show({ message: undefined });
      if (loadFailed) void load();
      if (coupons.failed) void draft.loadCoupons();
    },
    retryQuotes: () => edit(({ quoteAttempt }) => ({ quoteAttempt: quoteAttempt + 1 })),

    back() {
      const { busy, step } = store.getState();
      if (busy) return;
      // A submitted shipment can't go back a step, so the exit sheet opens instead. Otherwise step
      // 2 leads to 1, and step 0 leaves the checkout.
      if (isSubmitted(store.getState())) show({ sheet: 'exit' });
      else if (step > 0) show({ step: (step - 1) as typeof step });
      else sources.leave();
    },

    /** Leads to what the message is about, if the page doesn't show it. */
    closeMessage() {
      const state = store.getState();
      const fault = isLocked(state) ? undefined : state.fault;
      // "Full name is required" has no field on this page, so a customer without an address gets one to fill in
      const lacksAddress = fault === 'address' && !chosenAddress(state);
      show({ message: undefined, ...(lacksAddress && { sheet: 'address' }), ...(fault === 'packaging' && { step: 1 }) });
    },

    /** The button at the bottom. */
    async next() {
      const state = store.getState();
      if (state.busy) return;
      // Comes before the steps: an unconfirmed submission is submitted again, whichever step is
      // shown.
      if (state.unconfirmed) return draft.submit();
      if (state.step === 0) return confirmItems();
      if (state.step === 1) return show({ message: undefined, fault: undefined, step: 2 });
      if (state.step === 2) return confirmRoute();
      // The quote can be gone by now, and then the customer returns to the route.
      if (state.step === 3) return chosenQuote(state) ? draft.submit() : show({ message: undefined, step: 2 });
      return draft.pay();
    },

    /** Ships the selected items, or this one alone if it isn't selected. */
    chooseServicesFor(parcel: WarehouseItem) {
      const { selectedIds } = store.getState();
      // Must precede `confirmItems`, which reads the selection when it is called. With A and B
      // selected, choosing A confirms both, while choosing C confirms C alone.
      if (!selectedIds.has(parcel.id)) edit(() => ({ selectedIds: new Set([parcel.id]) }));
      return confirmItems();
    },
  };
}

/**
 * Inactive addresses are never picked, not even the default one. Without an active address the
 * result is undefined, and `load` stores an empty id.
 */
const usualAddress = (addresses: CustomerAddress[]) => {
  const active = addresses.filter(({ status }) => status === 'active');
  return active.find(({ defaultAddress }) => defaultAddress) ?? active[0];
};

/** The stored declaration can be about an earlier shipment. Then the warehouse declares these parcels. */
const usableCustoms = (customs: CustomsDeclaration, parcels: WarehouseItem[]): CustomsDeclaration => {
  // A declaration about parcels 1 and 2 is outdated for parcel 3 alone, but still fits 2 and 3
  // together. One without items is never outdated. Only the mode changes, and the items stay.
  const isAbout = new Set(customs.items.map(({ parcelId }) => parcelId));
  const isOutdated = isAbout.size > 0 && !parcels.some(({ id }) => isAbout.has(id));
  return isOutdated ? { ...customs, mode: 'SYSTEM' } : customs;
};

/**
 * If three parcels were sent and two come back, this is false. So it is for an empty list, which
 * has no warehouse at all.
 */
const canTravelTogether = (parcels: WarehouseItem[], count: number) =>
  parcels.length === count &&
  parcels.every(({ status }) => status === 'ready_to_pack') &&
  new Set(parcels.map(({ warehouseId }) => warehouseId)).size === 1;
