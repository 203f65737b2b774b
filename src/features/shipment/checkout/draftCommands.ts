/*
 * Creates the shipment and then runs what can be done with it until it is paid: coupons,
 * refreshing, cancelling and payment. Results reach the page through show, and a newer shipment
 * from a refresh first passes takeDraft. Besides the store, two things are remembered here: the
 * request that is still waiting for a clear answer, and which load of coupons is the current one.
 * Because an answer can get lost after the backend has acted, several commands ask for the
 * shipment's real state before they report a failure.
 */
import type { StoreApi } from 'zustand/vanilla';
import { both } from '@/core/async/both';
import { createLatest } from '@/core/async/latest';
import type { CustomerAddress } from '@/core/contracts/account';
import type { Consolidation, ConsolidationRequest, ShipmentQuote } from '@/core/contracts/shipping';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { isRefused } from '@/core/rules/failure';
import { isUnpaidShipment } from '@/core/rules/orderPayments';
import { failureAfter } from '@/core/state/lostAnswers';
import { safeUuid } from '@/core/state/uuid';
import type { CheckoutSources } from '@/features/shipment/checkout/checkoutSources';
import { type Message, messageOf, refusalMessage, validationText } from '@/features/shipment/checkout/checkoutMessages';
import {
  chosenAddress,
  chosenCustoms,
  chosenQuote,
  draftQuoteOf,
  quoteOf,
  selectedParcels,
  type ShipmentCheckoutState,
} from '@/features/shipment/checkout/checkoutState';
import { shipmentRequest } from '@/features/shipment/checkout/shipmentRequest';
import { saveUnfinished } from '@/features/shipment/checkout/unfinished';
import { NO_WISHES } from '@/features/shipment/rules/choice';
import { shipmentDestination } from '@/features/addresses/writtenAddress';
import { shipmentQuoteChanged } from '@/features/shipment/rules/failures';
import { shipmentValidation } from '@/features/shipment/rules/validation';

type Tools = {
  sources: CheckoutSources;
  store: StoreApi<ShipmentCheckoutState>;
  show(changes: Partial<ShipmentCheckoutState>): boolean;
  perform(command: () => Promise<void>): Promise<void>;
  watch(): () => boolean;
  load(): Promise<void>;
};

/** Creates the shipment and changes it until it is paid. */
export function createDraftCommands({ sources, store, show, perform, watch, load }: Tools) {
  const { warehouse, shipping, account } = sources;
  const couponLoads = createLatest();
  /** Sent again unchanged until the backend has answered it, so that one press can't create two shipments. */
  let pending: ConsolidationRequest | undefined;

  // A pending request skips the validation, because it is sent again as it was and no longer
  // depends on the state.
  async function submit() {
    const state = store.getState();
    if (state.busy) return;
    const fault =
      !pending &&
      shipmentValidation(selectedParcels(state), chosenAddress(state), chosenQuote(state), state.choice, chosenCustoms(state));
    if (fault) return show({ fault, message: validationText(fault) });
    await perform(async () => {
      try {
        // Built on the first attempt only. A retry sends the same object with the same idempotency
        // key, by which the backend can recognise it.
        pending ??= await prepareRequest();
        // No failure: the customer has changed something, or prepareRequest has already shown what
        // to look at.
        if (!pending) return;
        const { consolidation } = await shipping.createConsolidation(pending);
        show({ draft: consolidation, unconfirmed: false, step: 4 });
        // who doesn't pay can ship the same items again: what was written about them stays, what costs money is chosen anew
        const written = { ...store.getState(), wishes: NO_WISHES };
        void saveUnfinished(sources.draftStorage, sources.customerId, written, written.selectedIds);
        void loadCoupons();
      } catch (error) {
        showFailure(error);
      }
    });
  }

  /** Returns undefined when the selection, the address or the route has changed in the meantime. */
  async function prepareRequest(): Promise<ConsolidationRequest | undefined> {
    // Has to start before the first wait, otherwise a change made during the checks would go
    // unnoticed.
    const isSame = watch();
    const state = store.getState();
    const [parcels, address, quote] = [selectedParcels(state), chosenAddress(state), chosenQuote(state)];
    if (!address || !quote) throw new Error('SHIPMENT_INCOMPLETE');
    const [checked, addresses] = await both(
      warehouse.prepareSelection(parcels.map(({ id, version }) => ({ id, expectedVersion: version }))),
      // without an answer, the address that the customer sees counts
      account.listAddresses().catch(() => state.addresses),
    );
    if (!isSame()) return undefined;
    // pending is still unset here, so showFailure reports this as changed inventory and not as an
    // unconfirmed result.
    if (!isUnchanged(parcels, checked)) throw new Error('INVENTORY_CHANGED');
    // The same id isn't enough, because the address can have been edited elsewhere. The customer
    // gets the new list and has to look at it before anything is sent.
    if (!addresses.some((saved) => saved.id === address.id && isSamePlace(saved, address))) {
      show({ addresses, step: 2, message: messageOf('addressChanged') });
      return undefined;
    }
    const { choice, instructions, itemNotes } = state;
    const customs = chosenCustoms(state);
    const idempotencyKey = `warehouse_${safeUuid()}`;
    return shipmentRequest({ parcels, address, quote, choice, customs, instructions, itemNotes, idempotencyKey });
  }

  function showFailure(failure: unknown) {
    const error = failureAfter(store.getState().unconfirmed, failure);
    if (shipmentQuoteChanged(error)) {
      // The backend has answered, so the request is spent. The next attempt builds a new one with
      // a new key.
      pending = undefined;
      // A higher number makes the same routes be priced again, and the emptied routeId makes the
      // customer choose among the new prices.
      const quoteAttempt = store.getState().quoteAttempt + 1;
      show({ unconfirmed: false, routeId: '', quoteAttempt, step: 2, message: messageOf('quoteChanged') });
    } else if (isRefused(error)) {
      pending = undefined;
      show({ unconfirmed: false, message: refusalMessage(error, 'rejected') });
    } else if (pending) {
      // The request went out, but it is unknown what became of it. It stays pending for the retry,
      // and unconfirmed locks the choices meanwhile.
      show({ unconfirmed: true, message: messageOf('unconfirmed') });
    } else {
      // Nothing was sent: the failure came from the checks before the request.
      show({ message: messageOf('inventoryChanged') });
    }
  }

  async function loadCoupons() {
    const { draft, coupons } = store.getState();
    if (!draft || !shipping.getCouponOptions) return;
    const ticket = couponLoads.begin();
    // Keeps the previous preview while the new one loads.
    show({ coupons: { ...coupons, loading: true, failed: false } });
    try {
      const preview = await ticket.whileCurrent(shipping.getCouponOptions(draft.id));
      show({ coupons: { preview, loading: false, failed: false } });
    } catch {
      // A load that was overtaken or closed ends silently, so that its failure doesn't cover a
      // newer result.
      if (!ticket.isCurrent()) return;
      const { sheet, coupons: known } = store.getState();
      show({ coupons: { ...known, loading: false, failed: true } });
      // this sheet shows the failure itself
      if (sheet !== 'storageCoupons') show({ message: messageOf('noCoupons') });
    }
  }

  async function refreshDraft() {
    const { draft } = store.getState();
    if (!draft) return;
    try {
      takeDraft(await shipping.getConsolidation(draft.id));
      await loadCoupons();
    } catch {
      show({ message: messageOf('notRefreshed') });
    }
  }

  /** What the backend says about the shipment. It can have been paid or cancelled on another page. */
  function takeDraft(newer: Consolidation) {
    // Read again, because the draft can differ from the one the request was made for. With version
    // 5 on the page, an answer with version 4 is dropped, and one with version 5 or higher is
    // taken.
    const { draft } = store.getState();
    // in the meantime, the customer can have changed or cancelled it here
    if (draft?.id !== newer.id || draft.version > newer.version) return;
    if (newer.status === 'cancelled') startAgain(messageOf('cancelledElsewhere'));
    else if (isUnpaidShipment(newer)) show({ draft: newer });
    else sources.leaveForShipment(newer.id);
  }

  /** Without a shipment, everything can be changed again. */
  function startAgain(message?: Message) {
    // A leftover request would otherwise be sent again in place of the new selection. Closing the
    // coupon loads keeps a late answer from filling the coupons just emptied.
    pending = undefined;
    couponLoads.close();
    show({ draft: undefined, coupons: { loading: false, failed: false }, sheet: undefined, step: 0, message });
    void load();
  }

  /** Shows why the command failed, and what the backend knows about the shipment. */
  async function recover(message: Message) {
    // Shown before the refresh, so that a more telling message, such as a cancellation found by
    // the refresh, can replace it.
    show({ message });
    await refreshDraft();
  }

  /** Uses this coupon, or none. Returns whether the backend has accepted it. */
  async function useCoupon(couponId: string | null): Promise<boolean> {
    // perform returns no result, so the outcome is carried out of it here. It stays false if the
    // command doesn't get that far.
    let isAccepted = false;
    const { draft, sheet } = store.getState();
    if (!draft || !shipping.selectCoupon) return false;
    await perform(async () => {
      try {
        show({ draft: await shipping.selectCoupon!(draft.id, draft.version, couponId), sheet: undefined });
        isAccepted = true;
        await loadCoupons();
      } catch {
        // Loads the coupons as well, and the comparison below relies on that preview. Without any
        // preview it counts as not accepted, even if no coupon was wanted.
        await refreshDraft();
        // perhaps only the answer was lost
        isAccepted = store.getState().coupons.preview?.selectedCouponId === couponId;
        if (isAccepted) show({ sheet: undefined, message: undefined });
        else if (sheet !== 'storageCoupons') show({ message: messageOf('couponFailed') });
      }
    });
    return isAccepted;
  }

  const cancelDraft = () =>
    perform(async () => {
      const { draft } = store.getState();
      if (!draft || !shipping.cancelUnpaid) return;
      // Whether the call succeeded doesn't matter, only the status found in the end. If the
      // shipment can't be read either, the result is undefined and counts as not cancelled.
      const newest = await shipping
        .cancelUnpaid(draft.id, draft.version)
        // perhaps only the answer was lost
        .catch(() => shipping.getConsolidation(draft.id))
        .catch(() => undefined);
      if (newest?.status === 'cancelled') return startAgain();
      show({ sheet: undefined });
      await recover(messageOf('notCancelled'));
    });

  const pay = () =>
    perform(async () => {
      const { draft } = store.getState();
      const quote = draftQuoteOf(store.getState());
      if (!draft) return;
      // Without a stored price there is nothing the customer could have agreed to, so this press
      // only refreshes the shipment.
      if (!quote) return refreshDraft();
      if (!quote.currency) return;
      try {
        const opened = await openForPayment(draft, quote.routeId).catch((error: unknown) => openedAnyway(draft, quote, error));
        // When show reports false, neither the payment nor the shipment's page is opened.
        if (!show({ draft: opened })) return;
        if (opened.status === 'awaiting_payment') sources.openPayment(opened.id);
        else sources.leaveForShipment(opened.id);
      } catch (error) {
        await recover(refusalMessage(error, 'notPayable'));
      }
    });

  /** Perhaps only the answer was lost, and the shipment waits for the payment that the customer wants. */
  async function openedAnyway({ id }: Consolidation, wanted: ShipmentQuote, error: unknown): Promise<Consolidation> {
    // The shipment counts as opened only at the price the customer saw. If they saw 678 and the
    // backend now says 700, the original error is thrown, and pay shows why and refreshes.
    const newest = await shipping.getConsolidation(id);
    const due = quoteOf(newest.routes, newest.selectedRouteId);
    const isWanted = due?.payableMinor === wanted.payableMinor && due.currency === wanted.currency;
    if (newest.status === 'awaiting_payment' && isWanted) return newest;
    throw error;
  }

  // Only a quoted shipment still needs its route fixed. In any other status it is read again, so
  // that pay decides by its current status.
  const openForPayment = ({ id, status, version }: Consolidation, routeId: string) =>
    status === 'quoted' ? shipping.selectRoute(id, routeId, version) : shipping.getConsolidation(id);

  return { submit, takeDraft, loadCoupons, refreshDraft, useCoupon, cancelDraft, pay, closeCoupons: couponLoads.close };
}

const isUnchanged = (parcels: WarehouseItem[], checked: WarehouseItem[]) => {
  // The order of the answer doesn't matter. A parcel sent with version 3 and returned with version
  // 4 fails, as does one that isn't ready to pack; the length catches parcels left out of the
  // answer.
  const versions = new Map(parcels.map(({ id, version }) => [id, version]));
  return (
    checked.length === parcels.length &&
    checked.every(({ id, version, status }) => versions.get(id) === version && status === 'ready_to_pack')
  );
};

/**
 * Compares what would be written on the shipment, so a change to a field outside the destination
 * doesn't send the customer back.
 */
const isSamePlace = (saved: CustomerAddress, shown: CustomerAddress) =>
  saved.status === 'active' && JSON.stringify(shipmentDestination(saved)) === JSON.stringify(shipmentDestination(shown));
