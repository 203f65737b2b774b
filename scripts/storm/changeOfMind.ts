import assert from 'node:assert/strict';

import type { AccountRepository, CustomerAddress } from '@/core/contracts/account';
import type { Consolidation, CustomsDeclarationItem } from '@/core/contracts/shipping';
import { draftOf } from '@/features/addresses/addressBook';
import {
  chosenAddress,
  chosenCustoms,
  selectedParcels,
  type ShipmentCheckoutState,
} from '@/features/shipment/checkout/checkoutState';
import type { ShipmentCheckout } from '@/features/shipment/checkout/shipmentCheckout';
import { shipmentDestination } from '@/features/addresses/writtenAddress';

import type { Chance } from './weather';

/**
 * Lets the customer want something else in the middle of a shipment, and returns what it was. `account` is that of another
 * phone, which corrects the address. Leave it out while two phones ship at once.
 */
export async function changeMind(
  page: ShipmentCheckout,
  chance: Chance,
  parcelIds: readonly string[],
  account?: AccountRepository,
): Promise<string> {
  const { addresses, addressId } = page.store.getState();
  const deeds = {
    async language() {
      await page.load();
    },
    async address() {
      page.chooseAddress(chance.pick(addresses).id);
    },
    async 'address on another phone'() {
      const address = (await account?.listAddresses())?.find(({ id }) => id === addressId);
      if (!account || !address) return;
      const corrected = { ...draftOf(address), houseNo: String(chance.below(100)) };
      await account.updateAddress({ addressId, expectedVersion: address.version, address: corrected });
    },
    // the next route can be declared in another one
    async currency() {
      page.dropRoute();
    },
    async instructions() {
      page.setInstructions(chance.pick(['Keep the boxes', 'Remove the boxes', '']));
    },
    async items() {
      takeOthers(page, chance, parcelIds);
    },
  };
  const deed = chance.happens(0.4) ? 'items' : chance.pick(Object.keys(deeds) as (keyof typeof deeds)[]);
  await deeds[deed]();
  return deed;
}

/** Takes other items in place of the selected ones, or only one if all are selected. */
export function takeOthers(page: ShipmentCheckout, chance: Chance, parcelIds: readonly string[]): void {
  while (page.store.getState().step > 0) page.back();
  const { selectedIds, rows } = page.store.getState();
  const known = rows.filter(({ id, selectable }) => selectable && parcelIds.includes(id));
  if (known.length < 2) return;
  const others = known.filter(({ id }) => !selectedIds.has(id));
  const wanted = others.length > 0 ? others : [chance.pick(known)];
  for (const row of known) if (selectedIds.has(row.id) !== wanted.includes(row)) page.toggle(row.id);
}

const placeOf = (address: CustomerAddress | undefined) => {
  assert(address);
  const { line1, city, postalCode } = shipmentDestination(address);
  return [line1, city, postalCode];
};

/** What the page shows, with the address as it is in the address book. When the app can't read that, `seenAt` counts. */
export async function shownShipment(state: ShipmentCheckoutState, account: AccountRepository) {
  const address = (await account.listAddresses()).find(({ id }) => id === state.addressId);
  const { mode, items } = chosenCustoms(state);
  return {
    items: selectedParcels(state)
      .map(({ id }) => id)
      .sort(),
    address: placeOf(address),
    route: state.routeId,
    packaging: state.choice.packagingType,
    instructions: state.instructions,
    declared: mode === 'SELF' ? declared(items) : mode,
  };
}

export const seenAt = (state: ShipmentCheckoutState) => placeOf(chosenAddress(state));

/** What the backend has, in the same form. */
export function storedShipment({ itemIds, selectedRouteId, customerSnapshot = {} }: Consolidation) {
  const { line1, city, postalCode, packagingType, packingInstructions = '', customsDeclaration } = customerSnapshot;
  return {
    items: [...itemIds].sort(),
    address: [line1, city, postalCode],
    route: selectedRouteId,
    packaging: packagingType,
    instructions: packingInstructions,
    declared: customsDeclaration?.mode === 'SELF' ? declared(customsDeclaration.items) : customsDeclaration?.mode,
  };
}

const declared = (lines: readonly CustomsDeclarationItem[]) =>
  lines
    .map(({ parcelId, quantity, unitValue, originCountry }) => `${parcelId}: ${quantity} × ${unitValue} ${originCountry}`)
    .sort();
