/*
 * Keeps the routes in the checkout state in step with the chosen parcels and address. follow
 * compares a new state with the one before and starts price when the key from keyOf has changed.
 * price clears the old routes, asks for an estimate or, without one, a preview, and stores the
 * answer, with a ticket tying the answer to its request.
 */
import type { StoreApi } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { ShippingRepository } from '@/core/contracts/shipping';
import { withStorage } from '@/features/shipment/checkout/charges';
import { messageOf } from '@/features/shipment/checkout/checkoutMessages';
import {
  chosenAddress,
  isSubmitted,
  quoteOf,
  selectedParcels,
  type ShipmentCheckoutState,
} from '@/features/shipment/checkout/checkoutState';
import { choiceOn } from '@/features/shipment/rules/choice';
import { shipmentEstimate, shipmentRoutePreview } from '@/features/shipment/rules/estimate';

type State = ShipmentCheckoutState;
/**
 * The fields that price itself changes, such as routes and quoting, are left out, so its own
 * updates can't set off another run.
 */
const INPUTS = ['parcels', 'selectedIds', 'addresses', 'addressId', 'quoteAttempt', 'draft', 'unconfirmed'] as const;

/** Prices the routes again whenever the selected parcels or the address change, until the shipment has been sent. */
export function createRoutePricing(
  store: StoreApi<State>,
  shipping: Pick<ShippingRepository, 'estimate' | 'previewRoutes'>,
  show: (changes: Partial<State>) => void,
  initialRouteId?: string,
) {
  const latest = createLatest();
  let priced: string | undefined;

  function follow(state: State, before: State) {
    if (INPUTS.every((field) => state[field] === before[field])) return;
    if (isSubmitted(state)) {
      priced = undefined;
      latest.close();
      if (state.quoting) show({ quoting: false });
      return;
    }
    const key = keyOf(state);
    if (key === priced) return;
    // Set before price runs, because show may lead back into follow, which must then find the key
    // already taken.
    priced = key;
    void price();
  }

  async function price() {
    const state = store.getState();
    const ticket = latest.begin();
    const parcels = selectedParcels(state);
    const estimate = shipmentEstimate(parcels, chosenAddress(state));
    const preview = shipmentRoutePreview(parcels);
    const isAsked = Boolean(estimate ?? (preview && shipping.previewRoutes));
    show({
      routes: [],
      offers: [],
      routeId: '',
      quoteFailed: false,
      quoting: isAsked,
      choice: choiceOn(undefined, state.wishes),
    });
    if (!isAsked) return;
    try {
      if (estimate) {
        const routes = withStorage(await ticket.whileCurrent(shipping.estimate(estimate)), parcels, state.bought);
        // The initial route is chosen only if it is among the new routes; otherwise routeId stays
        // empty.
        const routeId = quoteOf(routes, initialRouteId)?.routeId;
        show({ routes, quoting: false, ...(routeId && { routeId }) });
      } else {
        const { routes, offers } = await ticket.whileCurrent(shipping.previewRoutes!(preview!));
        show({ routes, offers, quoting: false });
      }
    } catch {
      // A request that has been replaced fails silently, as its successor owns the state now.
      if (ticket.isCurrent()) show({ quoting: false, quoteFailed: true, message: messageOf('noRoutes') });
    }
  }

  return {
    follow,
    close() {
      priced = undefined;
      latest.close();
    },

    /** Returns a function that tells whether the parcels, the address and the chosen route are still the same. */
    watch() {
      const [key, { routeId }] = [keyOf(store.getState()), store.getState()];
      return () => key === keyOf(store.getState()) && routeId === store.getState().routeId;
    },
  };
}

/**
 * Versions belong to the key: parcel 1 going from version 1 to 2 turns ["1",1] into ["1",2] and
 * asks for prices again. A new quoteAttempt does so for unchanged parcels.
 */
const keyOf = (state: State) =>
  JSON.stringify([selectedParcels(state).map(({ id, version }) => [id, version]), chosenAddress(state), state.quoteAttempt]);
