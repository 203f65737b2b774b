/*
 * Shows the list of saved addresses and, on top of it, the form for one of them or for a new one.
 * `useAddressBook` supplies the addresses, the busy and locked states and the message, and the
 * list and the form work on that same object. This component itself remembers only which address
 * is open and what was typed for a new one. With `initialDraft` there is no list at all: the form
 * is the whole sheet, and leaving it closes the sheet.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { AddressDraft, CustomerAddress } from '@/core/contracts/account';
import { texts } from '@/core/rules/texts';
import { draftOf, newDraft } from '@/features/addresses/addressBook';
import type { AddressRepository } from '@/features/addresses/addressChanges';
import { AddressForm, BookButton } from '@/features/addresses/AddressForm';
import { AddressFieldVariant } from '@/features/addresses/ShipmentAddressField';
import { ShipmentSavedAddress } from '@/features/addresses/ShipmentSavedAddress';
import { type AddressBook, useAddressBook } from '@/features/addresses/useAddressBook';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { ShipmentErrorDialog } from '@/ui/shipment/ShipmentErrorDialog';
import { ShipmentFormPage } from '@/ui/shipment/ShipmentFormPage';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

type Props = {
  /** The address book as the caller has loaded it. */
  addresses: CustomerAddress[];
  /**
   * Marks the address in the list and is passed on for the draft of a new one. An empty string
   * marks none.
   */
  selectedId: string;
  repository: AddressRepository;
  /** "select" lets the customer choose an address. "manage" is the address book on its own screen. */
  mode?: 'select' | 'manage';
  requireEmail?: boolean;
  requireTaxNo?: boolean;
  /** The country of a new address, unless an address is selected. */
  defaultCountryCode?: string;
  /** Opens the form at once. */
  initialDraft?: AddressDraft;
  /** The saved address that `initialDraft` changes. */
  initialAddress?: CustomerAddress;
  /**
   * The sheet stays open after a choice; closing it is up to the caller.
   */
  onSelect: (address: CustomerAddress) => void;
  /**
   * Called after every change that the backend confirmed, with the new address book and the id of the address to
   * select. The caller then closes the sheet or shows it again.
   */
  onSaved: (addresses: CustomerAddress[], id: string) => void;
  onClose: () => void;
};

/**
 * What the form works on: `draft` is what it begins with, and `saved` is the address being
 * changed, undefined for a new one.
 */
type Opened = { draft: AddressDraft; saved?: CustomerAddress };

/** The customer's saved addresses: choose, add, change and delete them, and set the default. */
export function ShipmentAddressSheet({
  addresses,
  selectedId,
  repository,
  mode = 'select',
  requireEmail = false,
  requireTaxNo = false,
  defaultCountryCode = '',
  initialDraft,
  initialAddress,
  onSelect,
  onSaved,
  onClose,
}: Props) {
  const managing = mode === 'manage';
  const book = useAddressBook({ addresses, selectedId, repository, onSaved });
  // Read on the first render only. A caller that passes another `initialDraft` later must mount
  // the sheet anew, for example with a new `key`.
  const [opened, setOpened] = useState<Opened | undefined>(initialDraft && { draft: initialDraft, saved: initialAddress });
  /** A new address that was typed and not saved. The form begins with it the next time. */
  const [unsaved, setUnsaved] = useState<AddressDraft>();

  // A saved address begins with its own values each time, so edits that were left without saving
  // are gone. A new address begins with the unsaved draft if there is one, and otherwise with a
  // fresh draft. The unsaved draft lives as long as the sheet is mounted.
  const open = (saved?: CustomerAddress) => {
    const draft = saved ? draftOf(saved) : (unsaved ?? newDraft(book.addresses, selectedId, defaultCountryCode));
    setOpened({ draft, saved });
  };
  // Does nothing while the book is busy. It closes the whole sheet if the list is in front, if the
  // form is all there is, or if the book is locked, since the list's own actions are disabled
  // then. Otherwise it goes from the form back to the list and removes the message, which would
  // else stay open over the list.
  const back = () => {
    if (book.busy) return;
    if (!opened || initialDraft || book.isLocked) return onClose();
    book.dismissMessage();
    setOpened(undefined);
  };
  // on its own screen there is no window that handles the back button
  useBackLayers([{ open: managing && !initialDraft && book.busy, close: back }]);

  // The list stays mounted below the open form, and `isCovered` turns its actions off. The look of
  // the fields is set here for the whole form: lined in the address book, boxed when choosing.
  return (
    <AddressFieldVariant value={managing ? 'lined' : 'boxed'}>
      {!initialDraft && (
        <AddressList
          book={book}
          managing={managing}
          isCovered={opened !== undefined}
          selectedId={selectedId}
          onSelect={onSelect}
          onOpen={open}
          onBack={back}
        />
      )}
      {opened && (
        <AddressForm
          book={book}
          managing={managing}
          needs={{ email: requireEmail, taxNo: requireTaxNo }}
          {...opened}
          saved={opened.saved}
          onBack={(typed) => {
            // Only a new address is remembered. Keeping the typing of a saved one would put its
            // values into the next new address.
            if (!opened.saved) setUnsaved(typed);
            back();
          }}
        />
      )}
      <ShipmentErrorDialog message={book.message} onClose={book.dismissMessage} />
    </AddressFieldVariant>
  );
}

type ListProps = {
  book: AddressBook;
  managing: boolean;
  isCovered: boolean;
  selectedId: string;
  onSelect: (address: CustomerAddress) => void;
  /**
   * Without an address, it opens the form for a new one.
   */
  onOpen: (address?: CustomerAddress) => void;
  onBack: () => void;
};

function AddressList({ book, managing, isCovered, selectedId, onSelect, onOpen, onBack }: ListProps) {
  const text = useTexts(TEXTS);
  const isEmpty = book.addresses.length === 0;
  const disabled = isCovered || book.busy || book.isLocked;
  // Decides where a new address is added. An address book with entries has "New" in the header and
  // no footer; an empty one, or the sheet for choosing, has the button in the footer. If the book
  // is locked, the header button is disabled and the footer button is shown as well.
  const hasHeaderAction = managing && !isEmpty;
  // `onOpen` is called through arrow functions because the press event would otherwise arrive as
  // the address to edit. While the form is open, the footer is left out entirely, whatever the
  // other conditions say.
  return (
    <ShipmentFormPage
      presentation={managing ? 'screen' : 'page'}
      title={managing ? text.book : text.choice}
      backLabel={text.back}
      headerDivider={false}
      onBack={onBack}
      headerAction={
        hasHeaderAction ? (
          <Pressable role="button" aria-label={text.add} disabled={disabled} onPress={() => onOpen()} style={styles.new}>
            <Text style={s.strong}>{text.new}</Text>
          </Pressable>
        ) : undefined
      }
      footer={
        !isCovered && (!hasHeaderAction || book.isLocked) && <BookButton book={book} label={text.add} onPress={() => onOpen()} />
      }
    >
      {!managing && <Text style={[s.muted, styles.note]}>{text.note}</Text>}
      {isEmpty && (
        <View style={styles.empty}>
          <MaterialIcon name="add-location-alt" size={44} color={colors.muted} />
          <Text role="heading" style={s.title}>
            {text.empty}
          </Text>
          <Text style={[s.muted, styles.centred]}>{text.emptyHint}</Text>
        </View>
      )}
      <View style={!managing && styles.cards}>
        {book.addresses.map((address) => (
          <ShipmentSavedAddress
            key={address.id}
            address={address}
            managing={managing}
            selected={address.id === selectedId}
            disabled={disabled}
            onSelect={() => onSelect(address)}
            onEdit={() => onOpen(address)}
            onDefault={() => void book.makeDefault(address)}
          />
        ))}
      </View>
    </ShipmentFormPage>
  );
}

const TEXTS = texts({
  book: ['Shipping Addresses', '收货地址'],
  choice: ['Delivery Addresses', '收货地址'],
  back: ['Back', '返回'],
  new: ['New', '新增'],
  add: ['Add a New Address', '新增地址'],
  note: ['Saved to your account for shopping and warehouse deliveries.', '地址保存在账户中，可用于购物下单和仓库发货。'],
  empty: ['Your next delivery starts here', '为下一次收货做好准备'],
  emptyHint: [
    'Add an address once and use it for shopping and warehouse deliveries.',
    '添加一次地址，即可在购物下单和仓库发货时重复使用。',
  ],
});

/**
 * `new` is at least 44 by 44 so that a short word is still easy to hit. `cards` puts a gap between
 * the cards for choosing; the rows of the address book have none, as each draws its own line
 * below.
 */
const styles = StyleSheet.create({
  new: { minWidth: 44, minHeight: 44, paddingHorizontal: 12, alignItems: 'center', justifyContent: 'center' },
  note: { paddingHorizontal: 20, paddingVertical: 12 },
  empty: { paddingHorizontal: 32, paddingVertical: 72, gap: 12, alignItems: 'center' },
  centred: { textAlign: 'center' },
  cards: { gap: 12 },
});
