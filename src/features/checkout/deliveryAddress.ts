import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import { createQueue } from '@/core/async/queue';
import type { CustomerAddress } from '@/core/contracts/account';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import { sameAddress } from '@/core/rules/checkoutLines';
import { fieldsOf, isOptional, isText } from '@/core/rules/values';
import type { KeyValueStorage } from '@/core/state/storage';
import { isActive, wasDeletedHere } from '@/features/addresses/addressBook';
import { orderAddress } from '@/features/addresses/checkoutAddress';
import { addressCountryCode } from '@/features/addresses/countries';
import { regionIn } from '@/features/addresses/provinces';
import { checkoutAddress } from '@/features/addresses/writtenAddress';
import type { StoredKey } from '@/platform/storedKeys';

export const EMPTY_CHECKOUT_ADDRESS: CheckoutAddress = {
  recipient: '',
  line1: '',
  city: '',
  region: '',
  postalCode: '',
  country: '',
  phone: '',
  email: '',
};

export type Delivery = {
  address: CheckoutAddress;
  /** The customer typed something. Then a reload of the address book doesn't change the address. */
  isEdited: boolean;
  /** The customer's saved addresses. */
  addresses: CustomerAddress[];
  /** The saved address that the address came from. */
  selected?: CustomerAddress;
};

export type DeliveryAddress = ReturnType<typeof createDeliveryAddress>;

/**
 * The delivery address of the checkout: a saved address, or what the customer types, which the phone stores. `lastSentTo` is the
 * address of an order for these goods that may exist. With another address, they would be ordered twice.
 */
export function createDeliveryAddress(
  storage: KeyValueStorage,
  customerId: string,
  lastSentTo: () => CheckoutAddress | null = () => null,
) {
  const key: StoredKey = `velmora.checkout-address.${encodeURIComponent(customerId)}`;
  const store = createStore<Delivery>()(() => ({
    address: EMPTY_CHECKOUT_ADDRESS,
    isEdited: false,
    addresses: [],
  }));
  /** The country that the state belongs to. */
  let countryCode = '';
  const inOrder = createQueue();
  const loads = createLatest();

  /** The id of the saved address that the stored text is based on. */
  let storedId: string | undefined;
  const restored = storage.getItem(key).then(
    (text) => {
      const stored = readTyped(text);
      if (!stored || store.getState().isEdited) return;
      storedId = stored.selectedId;
      fill(stored.address, undefined, true);
    },
    () => {},
  );

  store.subscribe(({ address, isEdited, selected }, before) => {
    if (address === before.address && isEdited === before.isEdited) return;
    const text = isEdited && !isBlank(address) && JSON.stringify({ address, selectedId: selected?.id ?? storedId });
    // when this fails, the address is only lost if the app ends
    void inOrder(() => (text ? storage.setItem(key, text) : storage.removeItem(key))).catch(() => {});
  });

  function fill(address: CheckoutAddress, selected: CustomerAddress | undefined, isEdited: boolean) {
    countryCode = addressCountryCode(address.country);
    store.setState({ address, selected, isEdited });
  }

  /**
   * Writes the state as its country does, and empties it when the country has changed. Not while a country is typed, because
   * its first letters can be another country.
   */
  function leaveField() {
    const { address } = store.getState();
    const before = countryCode;
    countryCode = addressCountryCode(address.country);
    const isOther = before !== '' && before !== countryCode;
    const region = regionIn(countryCode, address.region) || (isOther ? '' : address.region);
    if (region !== address.region) store.setState({ address: { ...address, region } });
  }

  const choose = (saved: CustomerAddress) => fill(checkoutAddress(saved), saved, false);

  function takeBook(book: readonly CustomerAddress[]) {
    const addresses = book.filter(isActive);
    const { selected, isEdited, address } = store.getState();
    const chosenId = selected?.id ?? storedId;
    const current = addresses.find(({ id }) => id === chosenId);
    storedId = undefined;
    store.setState({ addresses });
    if (isEdited) store.setState({ selected: current });
    else if (current) choose(current);
    else if (selected && !wasDeletedHere(selected)) fill(address, undefined, true);
    else {
      const sentTo = lastSentTo();
      const usual =
        addresses.find((saved) => sentTo && sameAddress(orderAddress(checkoutAddress(saved), saved), sentTo)) ??
        addresses.find(({ defaultAddress }) => defaultAddress) ??
        addresses[0];
      if (usual) choose(usual);
      else fill(EMPTY_CHECKOUT_ADDRESS, undefined, false);
    }
  }

  return {
    store,
    choose,
    leaveField,

    async load(listAddresses: () => Promise<CustomerAddress[]>) {
      const { isCurrent } = loads.begin();
      const [book] = await Promise.all([listAddresses(), restored]);
      if (isCurrent()) takeBook(book);
      return book;
    },

    type(changes: Partial<CheckoutAddress>) {
      if (changes.country === undefined) leaveField();
      store.setState(({ address }) => ({ address: { ...address, ...changes }, isEdited: true }));
    },

    /** Takes the address book after a change. Without this address in it, the customer starts with an empty form. */
    takeBook(book: readonly CustomerAddress[], id: string) {
      loads.begin();
      const addresses = book.filter(isActive);
      const saved = addresses.find((address) => address.id === id);
      store.setState({ addresses });
      if (saved) choose(saved);
      else fill(EMPTY_CHECKOUT_ADDRESS, undefined, false);
      return saved !== undefined;
    },

    /** Takes the address that was saved with the order. */
    takeSaved(saved: CustomerAddress) {
      const others = store.getState().addresses.filter(({ id }) => id !== saved.id);
      store.setState({ addresses: [...others, saved] });
      choose(saved);
    },
  };
}

export const isBlank = (address: CheckoutAddress): boolean => !Object.values(address).some((text) => text.trim());

function readTyped(text: string | null): { address: CheckoutAddress; selectedId?: string } | undefined {
  try {
    const { address, selectedId } = fieldsOf(JSON.parse(text ?? ''));
    const fields = fieldsOf(address);
    const names = Object.keys(EMPTY_CHECKOUT_ADDRESS) as (keyof CheckoutAddress)[];
    if (!names.every((name) => isText(fields[name])) || !isOptional(selectedId, isText)) return undefined;
    return { address: fields as CheckoutAddress, selectedId: selectedId as string | undefined };
  } catch {
    return undefined;
  }
}
