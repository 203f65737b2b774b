import { useState } from 'react';
import type { AccountRepository, CustomerAddress } from '@/core/contracts/account';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import { isActive } from '@/features/addresses/addressBook';
import { checkoutAddress } from '@/features/addresses/checkoutAddress';
import { addressCountryCode } from '@/features/addresses/countries';
import { useLoad } from '@/ui/hooks/useLoad';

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

export type DeliveryAddress = ReturnType<typeof useDeliveryAddress>;

/** The delivery address: a saved address, or what the customer typed. */
export function useDeliveryAddress(repository: Pick<AccountRepository, 'listAddresses'>) {
  const book = useLoad(['addresses'], () => repository.listAddresses(), { on: 'focus' });
  // the address book after a write, used until it is loaded again
  const [written, setWritten] = useState<{ over: typeof book.data; addresses: CustomerAddress[] }>();
  const [selectedId, setSelectedId] = useState('');
  const [typed, setTyped] = useState<CheckoutAddress>();

  const addresses = (written && written.over === book.data ? written.addresses : (book.data ?? [])).filter(isActive);
  const selected =
    addresses.find(({ id }) => id === selectedId) ??
    (typed ? undefined : (addresses.find(({ defaultAddress }) => defaultAddress) ?? addresses[0]));
  const address = typed ?? (selected ? checkoutAddress(selected) : EMPTY_CHECKOUT_ADDRESS);

  const select = (id: string) => {
    setSelectedId(id);
    setTyped(undefined);
  };
  const takeBook = (changed: CustomerAddress[], id: string) => {
    setWritten({ over: book.data, addresses: changed });
    select(id);
  };

  return {
    address,
    addresses,
    /** The saved address that the form was filled from. */
    selected,
    isEdited: typed !== undefined,
    loading: book.loading,
    failed: book.error !== null && !book.loading,
    reload: book.retry,

    type(changes: Partial<CheckoutAddress>) {
      // remember it, so that a new default address doesn't replace it
      setSelectedId(selected?.id ?? '');
      // autofill changes all fields at once, before the page is drawn again
      setTyped((earlier = address) => {
        const leavesCountry = changes.country !== undefined && isOtherCountry(earlier.country, changes.country);
        return { ...earlier, ...(leavesCountry && { region: '' }), ...changes };
      });
    },
    select,

    /** Takes the address book after a change. */
    takeBook,
    /** Takes the address that was saved with the order. */
    takeSaved: (saved: CustomerAddress) => takeBook([...addresses.filter(({ id }) => id !== saved.id), saved], saved.id),
  };
}

function isOtherCountry(before: string, after: string): boolean {
  const code = addressCountryCode(before);
  return code !== '' && code !== addressCountryCode(after);
}
