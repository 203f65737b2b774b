import { useState } from 'react';
import type { AccountRepository, AddressDraft, CustomerAddress, CustomerAddressSummary } from '@/core/contracts/account';
import { texts } from '@/core/rules/texts';
import { type AddressWrite, confirmedId, defaultFirst, isActive, normalizedDraft } from '@/features/addresses/addressBook';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLatest } from '@/ui/hooks/useLatest';
import { useTexts } from '@/ui/hooks/useTexts';

export type AddressRepository = Pick<
  AccountRepository,
  'listAddresses' | 'createAddress' | 'updateAddress' | 'setDefaultAddress' | 'deleteAddress'
>;

type Options = {
  addresses: CustomerAddress[];
  selectedId: string;
  repository: AddressRepository;
  /** Called with the new address book and the id of the address to select, if any. */
  onSaved: (addresses: CustomerAddress[], id: string) => void;
};

/**
 * The customer's address book. After each change, it is loaded again to check that the change was made. While that is
 * unknown, the customer can only load it again, so that nothing is sent twice.
 */
export function useAddressBook({ addresses, selectedId, repository, onSaved }: Options) {
  const text = useTexts(TEXTS);
  const latest = useLatest();
  const [message, setMessage] = useState('');
  const [unconfirmed, setUnconfirmed] = useState<AddressWrite>();
  /** The address book after a change that was not made. It replaces the caller's copy. */
  const [reread, setReread] = useState<CustomerAddress[]>();

  const { run, busy } = useCommand(async (started: AddressWrite, send?: () => Promise<CustomerAddressSummary>) => {
    const ticket = latest.begin();
    let write = started;
    setMessage('');
    try {
      if (send) write = { ...started, answer: await send() };
      const book = await repository.listAddresses();
      const id = confirmedId(write, book, selectedId);
      if (!ticket.isCurrent()) return;
      setUnconfirmed(undefined);
      if (id !== undefined) return onSaved(write.kind === 'delete' ? book.filter((a) => a.id !== write.address?.id) : book, id);
      setReread(book);
      setMessage(text.undone[write.kind]);
    } catch {
      if (!ticket.isCurrent()) return;
      setUnconfirmed(write);
      setMessage(write.kind === 'save' && write.answer ? text.saved : text.unknown[write.kind]);
    }
  });

  const versionOf = ({ id, version }: CustomerAddress) => ({ addressId: id, expectedVersion: version });

  return {
    addresses: defaultFirst(reread ?? addresses),
    busy,
    isLocked: unconfirmed !== undefined,
    message,
    dismissMessage: () => setMessage(''),

    /** An address as the address book last showed it, or undefined if it was deleted. */
    current: (address: CustomerAddress | undefined) =>
      reread ? reread.find((known) => known.id === address?.id && isActive(known)) : address,

    save(values: AddressDraft, address: CustomerAddress | undefined) {
      const draft = normalizedDraft(values);
      return run({ kind: 'save', address, draft }, () =>
        address ? repository.updateAddress({ ...versionOf(address), address: draft }) : repository.createAddress(draft),
      );
    },
    makeDefault: (address: CustomerAddress) =>
      run({ kind: 'default', address }, () => repository.setDefaultAddress(versionOf(address))),
    remove: (address: CustomerAddress) => run({ kind: 'delete', address }, () => repository.deleteAddress(versionOf(address))),
    reload: () => unconfirmed && run(unconfirmed),
  };
}

const TEXTS = texts({
  saved: [
    'Address saved, but the address book could not be refreshed. Retry to load it.',
    '地址已保存，地址簿刷新失败。请重试加载。',
  ],
  unknown: [
    {
      save: 'Address save was not confirmed. Reload the address book to check the result.',
      default: 'Default address could not be verified. Reload the address book to check the result.',
      delete: 'Address deletion could not be verified. Reload the address book to check the result.',
    },
    {
      save: '地址保存未确认，请重新加载地址簿核对保存结果。',
      default: '暂时无法核实默认地址，请重新加载地址簿核对结果。',
      delete: '暂时无法核实删除结果，请重新加载地址簿。',
    },
  ],
  undone: [
    {
      save: 'The address was not saved. What you entered is still here: please save it again.',
      default: 'The default address was not changed. Please try again.',
      delete: 'The address was not deleted. Please try again.',
    },
    {
      save: '地址未保存，填写内容已保留，请重新保存。',
      default: '默认地址未更改，请重试。',
      delete: '地址未删除，请重试。',
    },
  ],
});

export type AddressBook = ReturnType<typeof useAddressBook>;
