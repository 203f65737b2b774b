/*
 * Connects the screens of the address book to a store of changes that lives as long as the
 * component. Each change starts from the addresses last seen, and its result goes to `onSaved` if
 * there is one. The store's state comes back as flags and a message in the customer's language.
 * Once the store has reread the book, that version replaces the addresses from the props.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { AddressDraft, CustomerAddress } from '@/core/contracts/account';
import { texts } from '@/core/rules/texts';
import { defaultFirst, isActive } from '@/features/addresses/addressBook';
import { type AddressRepository, createAddressChanges } from '@/features/addresses/addressChanges';
import { useTexts } from '@/ui/hooks/useTexts';

type Options = {
  addresses: CustomerAddress[];
  selectedId: string;
  repository: AddressRepository;
  /** Called with the new address book and the id of the address to select, if any. */
  onSaved: (addresses: CustomerAddress[], id: string) => void;
};

/**
 * Derived from the hook, so a new field in its result is part of the type at once.
 */
export type AddressBook = ReturnType<typeof useAddressBook>;

/** The customer's address book, and the changes to it. */
export function useAddressBook({ addresses, selectedId, repository, onSaved }: Options) {
  const text = useTexts(TEXTS);
  // The function form creates the store once, at the first render, with the repository given then.
  const [changes] = useState(() => createAddressChanges(repository));
  // `close` is the cleanup itself and isn't called here. As `changes` stays the same object, it
  // runs when the component goes away.
  useEffect(() => changes.close, [changes]);
  const { busy, message, unconfirmed, reread } = useStore(changes.store);
  // What every change below is based on. A reread book is newer than the prop, so it wins even
  // when it is empty.
  const seen = { addresses: reread ?? addresses, selectedId };

  // A change without a result doesn't call `onSaved`. The customer then learns the outcome from
  // `message`.
  async function report(change: ReturnType<typeof changes.save>) {
    const saved = await change;
    if (saved) onSaved(saved.book, saved.id);
  }

  // "saved" has one text, while the other messages also depend on the kind of change: about
  // "undone" and kind "delete" gives "The address was not deleted. Please try again."
  return {
    addresses: defaultFirst(seen.addresses),
    busy,
    isLocked: unconfirmed !== undefined,
    message: !message ? '' : message.about === 'saved' ? text.saved : text[message.about][message.kind],
    // `setState` merges, so only the message goes. A lock by an unconfirmed change remains.
    dismissMessage: () => changes.store.setState({ message: undefined }),

    /** An address as the address book last showed it, or undefined if it was deleted. */
    current: (address: CustomerAddress | undefined) =>
      reread ? reread.find((known) => known.id === address?.id && isActive(known)) : address,

    save: (values: AddressDraft, address: CustomerAddress | undefined) => report(changes.save(seen, values, address)),
    makeDefault: (address: CustomerAddress) => report(changes.makeDefault(seen, address)),
    remove: (address: CustomerAddress) => report(changes.remove(seen, address)),
    reload: () => report(changes.reload(seen)),
  };
}

/**
 * The keys `unknown` and `undone`, and `save`, `default` and `delete` within them, are looked up
 * by the values in the store's message, so they must stay the same on both sides. English comes
 * first in each pair.
 */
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
