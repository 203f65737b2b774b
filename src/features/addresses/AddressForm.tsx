/*
 * Lets a customer add, change or delete one address, as a sheet in the address book or as a page
 * during an order. What the fields show is put together at each render from the draft, the address
 * as the book has it now, and the customer's own changes, so only the changes are kept as state.
 * Saving and deleting go through the address book, which also decides when the form can be edited.
 * Pickers and the deletion dialog share one state, so at most one of them is open.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { AddressDraft, CustomerAddress } from '@/core/contracts/account';
import { texts } from '@/core/rules/texts';
import { changedFields, draftOf } from '@/features/addresses/addressBook';
import { AddressFields, addressFieldOrder } from '@/features/addresses/AddressFields';
import { type AddressNeeds, checkAddress } from '@/features/addresses/checkAddress';
import { CountryPicker, StatePicker } from '@/features/addresses/RegionPickers';
import { regionIn } from '@/features/addresses/provinces';
import type { AddressBook } from '@/features/addresses/useAddressBook';
import { useForm } from '@/ui/hooks/useForm';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { ShipmentButton } from '@/ui/shipment/controls';
import { ShipmentFormPage } from '@/ui/shipment/ShipmentFormPage';
import { ShipmentSheet } from '@/ui/shipment/ShipmentSheet';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

type Props = {
  book: AddressBook;
  managing: boolean;
  /**
   * Decides what checkAddress demands, and also whether the email is labelled optional and whether
   * the details are open at the start.
   */
  needs: AddressNeeds;
  draft: AddressDraft;
  /** The saved address that is being changed, or undefined for a new one. */
  saved: CustomerAddress | undefined;
  /**
   * Gets everything that is on the screen, not only the changes, so the parent can hand it back as
   * a draft.
   */
  onBack: (typed: AddressDraft) => void;
};

export function AddressForm({ book, managing, needs, draft, saved, onBack }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  const [open, setOpen] = useState<'country' | 'state' | 'deletion'>();
  // Read only at the first render. A tax number that is needed must be visible from the start, and
  // once the details are open nothing closes them again.
  const [showsDetails, setShowsDetails] = useState(needs.taxNo === true);
  // Everything below uses this address instead of saved. If the book returns none, the form has
  // the title for a new address and offers no deletion.
  const address = book.current(saved);
  // the other fields follow the address, which can change on another phone
  const [changes, setChanges] = useState(() => changedFields(saved, draft));
  // Later parts win. If the customer has typed a new city and another phone has changed the house
  // number, the form shows the typed city with the new house number.
  const values = { ...draft, ...(address && draftOf(address)), ...changes };
  // Also closes the fields while the result of an earlier change is unknown, since typing on would
  // build on an uncertain address.
  const editable = !book.busy && !book.isLocked;
  const form = useForm({
    values,
    // Adds to the earlier changes instead of replacing them, so fields that were edited before
    // keep their values.
    onChange: (change) => setChanges((earlier) => ({ ...earlier, ...change })),
    order: addressFieldOrder(managing, showsDetails),
    check: (typed) => checkAddress(typed, needs, language),
    // Passes the current address along, so the book knows which one to change. For a new address
    // it is undefined.
    submit: (typed) => book.save(typed, address),
  });
  const { countryCode, province = '' } = values;

  const chooseCountry = (code: string) => {
    // Country and province change together, so the form never holds the new country with a
    // province that wasn't looked up for it. Choosing the same country again leaves the province
    // alone.
    if (code !== countryCode) form.set({ countryCode: code, province: regionIn(code, province) });
  };
  const close = () => setOpen(undefined);
  const presentation = managing ? 'sheet' : 'page';

  return (
    <ShipmentFormPage
      presentation={presentation}
      title={address ? text.edit : text.add}
      backLabel={managing ? text.close : text.back}
      onBack={() => onBack(values)}
      footer={<BookButton book={book} label={managing ? text.save : text.saveAndDeliver} onPress={form.submit} />}
    >
      <View style={managing ? styles.lined : styles.boxed}>
        <AddressFields
          form={form}
          editable={editable}
          managing={managing}
          emailRequired={needs.email === true}
          showsDetails={showsDetails}
          onPick={setOpen}
        />
        {!showsDetails && (
          <Pressable role="button" disabled={!editable} onPress={() => setShowsDetails(true)} style={s.link}>
            <Text style={[s.body, managing && s.grow]}>{text.details}</Text>
            {managing && <MaterialIcon name="expand-more" size={22} color={colors.ink} />}
          </Pressable>
        )}
        {address && (
          <Pressable
            role="button"
            disabled={!editable}
            onPress={() => setOpen('deletion')}
            style={[s.link, managing && styles.wide]}
          >
            <Text style={[s.body, managing && styles.warning]}>{text.remove}</Text>
          </Pressable>
        )}
      </View>

      {open === 'country' && <CountryPicker presentation={presentation} onChoose={chooseCountry} onClose={close} />}
      {open === 'state' && (
        <StatePicker
          presentation={presentation}
          country={countryCode}
          province={province}
          onChange={(name) => form.set({ province: name })}
          onClose={close}
        />
      )}
      {open === 'deletion' && address && (
        <DeleteDialog
          onClose={close}
          onDelete={() => {
            // The dialog goes away first and the deletion runs on without being awaited. Its
            // progress shows in the main button, through the state of the book.
            close();
            void book.remove(address);
          }}
        />
      )}
    </ShipmentFormPage>
  );
}

/** The main button of the page. While the result of a change is unknown, it only loads the address book again. */
export function BookButton({ book, label, onPress }: { book: AddressBook; label: string; onPress: () => void }) {
  const text = useTexts(TEXTS);
  // Busy comes before locked, so that a reload can't be started a second time while one is
  // running.
  if (book.busy) return <ShipmentButton disabled>{text.busy}</ShipmentButton>;
  if (book.isLocked) return <ShipmentButton onPress={book.reload}>{text.reload}</ShipmentButton>;
  return <ShipmentButton onPress={onPress}>{label}</ShipmentButton>;
}

/**
 * Deletes nothing itself and doesn't close itself either: both are left to the callbacks. The
 * button that keeps the address does the same as closing the dialog.
 */
function DeleteDialog({ onClose, onDelete }: { onClose: () => void; onDelete: () => void }) {
  const text = useTexts(TEXTS);
  const footer = <ShipmentButton onPress={onDelete}>{text.confirmRemoval}</ShipmentButton>;
  return (
    <ShipmentSheet presentation="dialog" title={text.asksRemoval} onClose={onClose} footer={footer}>
      <Text style={s.body}>{text.aboutRemoval}</Text>
      <ShipmentButton secondary onPress={onClose}>
        {text.keep}
      </ShipmentButton>
    </ShipmentSheet>
  );
}

/**
 * Shared by the form, its main button and the dialog, with English first and Chinese second in
 * each pair.
 */
const TEXTS = texts({
  add: ['Add a New Address', '新增地址'],
  edit: ['Edit Address', '编辑地址'],
  close: ['Close address form', '关闭地址表单'],
  back: ['Back', '返回'],
  save: ['Save address', '保存地址'],
  saveAndDeliver: ['Save and Deliver Here', '保存并配送至此'],
  busy: ['Processing…', '处理中…'],
  reload: ['Reload address book', '重新加载地址簿'],
  details: ['Additional delivery details', '其他收货信息'],
  remove: ['Delete this address', '删除此地址'],
  asksRemoval: ['Delete this address?', '删除此地址？'],
  aboutRemoval: [
    'This removes the address from your address book. Existing shipment snapshots are kept.',
    '地址将从地址簿移除，已有运单的地址快照会保留。',
  ],
  confirmRemoval: ['Delete address', '确认删除地址'],
  keep: ['Keep address', '保留地址'],
});

/**
 * The first two are the frames for the order page and for the address book. The other two change
 * the delete link in the address book only.
 */
const styles = StyleSheet.create({
  boxed: { padding: 16, gap: 12 },
  lined: { paddingHorizontal: 20, paddingBottom: 20 },
  wide: { justifyContent: 'center' },
  warning: { color: colors.overdue },
});
