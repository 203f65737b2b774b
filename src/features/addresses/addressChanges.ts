import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { AccountRepository, AddressDraft, CustomerAddress, CustomerAddressSummary } from '@/core/contracts/account';
import { type AddressWrite, confirmedId, isActive, normalizedDraft, rememberDeleted } from '@/features/addresses/addressBook';

export type AddressRepository = Pick<
  AccountRepository,
  'listAddresses' | 'createAddress' | 'updateAddress' | 'setDefaultAddress' | 'deleteAddress'
>;

type State = {
  busy: boolean;
  /** "saved": the change was made, but the address book can't be loaded. "unknown", "undone": whether it was made. */
  message?: { about: 'saved' | 'unknown' | 'undone'; kind: AddressWrite['kind'] };
  unconfirmed?: AddressWrite;
  /** The address book after a change that was not made. It replaces the caller's copy. */
  reread?: CustomerAddress[];
};

/** What the customer sees when they change something. */
type Seen = { addresses: readonly CustomerAddress[]; selectedId: string };

/**
 * Changes of the address book. After each, the book is loaded again to check that the change was made, and the command
 * returns it with the id of the address to select. While that is unknown, the customer can only load the book again, so
 * that nothing is sent twice.
 */
export function createAddressChanges(repository: AddressRepository) {
  const store = createStore<State>()(() => ({ busy: false }));
  const latest = createLatest();

  async function make(started: AddressWrite, { selectedId }: Seen, send?: () => Promise<CustomerAddressSummary>) {
    if (store.getState().busy) return undefined;
    const { isCurrent } = latest.begin();
    let write = started;
    const { kind } = started;
    const end = (state: Partial<State>) => {
      if (isCurrent()) store.setState({ busy: false, ...state });
    };
    store.setState({ busy: true, message: undefined });
    try {
      if (send) write = { ...started, answer: await send() };
      const book = await repository.listAddresses();
      const id = confirmedId(write, book, selectedId);
      const isUndone = id === undefined;
      end({ unconfirmed: undefined, ...(isUndone && { reread: book, message: { about: 'undone', kind } }) });
      if (isUndone || !isCurrent()) return undefined;
      if (write.kind !== 'delete') return { book, id };
      const deleted = write.address;
      rememberDeleted(deleted);
      return { book: book.filter((address) => address.id !== deleted.id), id };
    } catch {
      const isSaved = kind === 'save' && write.answer !== undefined;
      end({ unconfirmed: write, message: { about: isSaved ? 'saved' : 'unknown', kind } });
      return undefined;
    }
  }

  const versionOf = ({ id, version }: CustomerAddress) => ({ addressId: id, expectedVersion: version });

  return {
    store,
    /** When the page has closed, late answers change nothing. */
    close: latest.close,

    save(seen: Seen, values: AddressDraft, address: CustomerAddress | undefined) {
      const draft = normalizedDraft(values);
      const older = seen.addresses.filter(isActive).map(({ id }) => id);
      return make({ kind: 'save', address, draft, older }, seen, () =>
        address ? repository.updateAddress({ ...versionOf(address), address: draft }) : repository.createAddress(draft),
      );
    },
    makeDefault: (seen: Seen, address: CustomerAddress) =>
      make({ kind: 'default', address }, seen, () => repository.setDefaultAddress(versionOf(address))),
    remove: (seen: Seen, address: CustomerAddress) =>
      make({ kind: 'delete', address }, seen, () => repository.deleteAddress(versionOf(address))),

    async reload(seen: Seen) {
      const { unconfirmed } = store.getState();
      return unconfirmed && make(unconfirmed, seen);
    },
  };
}
