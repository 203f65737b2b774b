/*
 * Draws one saved address, either as a card to choose or as a row of the address book. It keeps no
 * state: the parent says what is selected or disabled and gets the presses back through callbacks.
 * In both layouts the large body is one button, and the smaller actions lie over it as siblings
 * with absolute positions. A press on one of them therefore doesn't also trigger the body, and the
 * styles must keep room free for them.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { CustomerAddress } from '@/core/contracts/account';
import { displayPhoneNumber } from '@/core/rules/phone';
import { texts } from '@/core/rules/texts';
import { placeInBook, placeToChoose } from '@/features/addresses/writtenAddress';
import { velmoraColors } from '@/ui/brand/tokens';
import { Choice } from '@/ui/Choice';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

type Props = {
  address: CustomerAddress;
  /** True in the address book, false when the customer chooses an address. */
  managing?: boolean;
  /**
   * Only the card shows it; a row of the address book ignores it.
   */
  selected: boolean;
  disabled?: boolean;
  onSelect: () => void;
  onEdit: () => void;
  /**
   * Called only from a row of the address book, and only for an address that isn't the default
   * yet.
   */
  onDefault: () => void;
};

export const ShipmentSavedAddress = ({ managing = false, ...props }: Props) =>
  managing ? <BookRow {...props} /> : <ChoiceCard {...props} />;

/**
 * The body acts as a radio button with the receiver as its label and the place as its value. The
 * row of tags is left out if there is neither a label nor the default mark, because an empty view
 * would still add a gap of 6 between the receiver and the place.
 */
function ChoiceCard({ address, selected, disabled = false, onSelect, onEdit }: Props) {
  const text = useTexts(TEXTS);
  const { receiver, contact, countryCode, addressLabel, defaultAddress } = address;
  const place = placeToChoose(address, useLanguage());
  return (
    <View style={[styles.card, selected && styles.selected]}>
      <Choice
        role="radio"
        label={receiver}
        aria-valuetext={place}
        chosen={selected}
        disabled={disabled}
        onPress={onSelect}
        style={styles.cardBody}
      >
        <Text style={styles.receiver}>{receiver}</Text>
        {(addressLabel || defaultAddress) && (
          <View style={styles.tags}>
            {addressLabel !== '' && <Text style={styles.small}>{addressLabel}</Text>}
            {defaultAddress && <Badge color={colors.accent}>{text.isDefault}</Badge>}
          </View>
        )}
        <Text style={styles.line}>{place}</Text>
        <Text style={styles.line}>{displayPhoneNumber(contact, countryCode)}</Text>
      </Choice>
      {selected && (
        <View style={styles.corner}>
          <Badge color={colors.accent}>{text.selected}</Badge>
        </View>
      )}
      <Pressable role="button" aria-label={text.edit} disabled={disabled} onPress={onEdit} style={styles.editText}>
        <Text style={styles.link}>{text.editShort}</Text>
      </Pressable>
    </View>
  );
}

/**
 * The body and the pencil both open the form. The labels of the pencil and the default button end
 * with the receiver's name, so that a screen reader can tell the buttons of several rows apart.
 */
function BookRow({ address, disabled = false, onEdit, onDefault }: Props) {
  const text = useTexts(TEXTS);
  const { receiver, contact, countryCode, addressLabel, defaultAddress } = address;
  const { street, region } = placeInBook(address, useLanguage());
  // `as const` keeps the type of `role` at 'button'; as a plain string it wouldn't fit the prop.
  const button = { role: 'button', disabled } as const;
  // `filter(Boolean)` drops an empty part, so an address without a region is read as "12 Harbour
  // Road" with no comma after it. The default address shows a badge in the place where others
  // offer the button. That button's text grows by 1.2 at most with the system font size, since the
  // room for it is fixed.
  return (
    <View style={styles.row}>
      <Pressable
        {...button}
        aria-label={receiver}
        aria-valuetext={[street, region].filter(Boolean).join(', ')}
        onPress={onEdit}
        style={styles.rowBody}
      >
        <Text style={styles.region}>{region}</Text>
        <Text style={styles.street}>{street}</Text>
        <View style={styles.contact}>
          <Text style={styles.person}>{receiver}</Text>
          <Text style={[styles.person, styles.phone]}>{displayPhoneNumber(contact, countryCode)}</Text>
        </View>
        <View style={[styles.tags, !defaultAddress && styles.besideAction]}>
          {defaultAddress && <Badge color={velmoraColors.accentSoft}>{text.isDefault}</Badge>}
          {addressLabel !== '' && <Badge color={colors.canvas}>{addressLabel}</Badge>}
        </View>
      </Pressable>
      <Pressable {...button} aria-label={`${text.edit} ${receiver}`} onPress={onEdit} style={styles.editIcon}>
        <MaterialIcon name="edit" size={23} color={colors.muted} />
      </Pressable>
      {!defaultAddress && (
        <Pressable {...button} aria-label={`${text.makeDefault} ${receiver}`} onPress={onDefault} style={styles.makeDefault}>
          <Text maxFontSizeMultiplier={1.2} style={styles.link}>
            {text.makeDefaultShort}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The colour is the caller's, so it is added inline after the shared style.
 */
const Badge = ({ color, children }: { color: string; children: ReactNode }) => (
  <View style={[styles.badge, { backgroundColor: color }]}>
    <Text style={styles.badgeText}>{children}</Text>
  </View>
);

const TEXTS = texts({
  selected: ['Selected', '已选择'],
  isDefault: ['Default', '默认'],
  editShort: ['Edit', '编辑'],
  edit: ['Edit address', '编辑地址'],
  makeDefaultShort: ['Set as default', '设为默认'],
  makeDefault: ['Set as default', '设为默认地址'],
});

/**
 * Several numbers depend on each other. The pencil takes 8 + 48 = 56 from the right edge, and
 * `rowBody` keeps 64 free. `besideAction` adds another 64, so the tags end 128 from the edge and
 * leave 108 for the default button, which starts at 20. Its `minHeight` of 22 holds that line open
 * even without tags, where a badge would be 16 + 2 + 2 = 20 high. That height also fits the
 * "Selected" badge into the card's top padding of 24, above the receiver.
 */
const styles = StyleSheet.create({
  card: { borderTopWidth: 1, borderBottomWidth: 1, borderColor: colors.border, backgroundColor: colors.surface },
  selected: { borderColor: colors.accent, backgroundColor: colors.canvas },
  cardBody: { paddingHorizontal: 20, paddingVertical: 24, gap: 6 },
  receiver: { paddingRight: 64, ...fonts.medium, fontSize: 18, lineHeight: 26, color: colors.ink },
  small: { ...fonts.regular, fontSize: 12, lineHeight: 18, color: colors.description },
  line: { maxWidth: 260, ...fonts.regular, fontSize: 13, lineHeight: 20, color: colors.ink },
  corner: { position: 'absolute', top: 0, left: 0 },
  editText: {
    position: 'absolute',
    top: 14,
    right: 12,
    minWidth: 48,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  link: { ...fonts.medium, fontSize: 13, lineHeight: 20, color: colors.ink, textDecorationLine: 'underline' },

  row: { borderBottomWidth: 1, borderBottomColor: colors.canvas, backgroundColor: colors.surface },
  rowBody: { paddingVertical: 24, paddingLeft: 20, paddingRight: 64, gap: 6 },
  region: { ...fonts.regular, fontSize: 12, lineHeight: 18, color: colors.muted },
  street: { ...fonts.medium, fontSize: 18, lineHeight: 26, color: colors.ink },
  contact: { columnGap: 12, flexDirection: 'row', flexWrap: 'wrap' },
  person: { ...fonts.regular, fontSize: 13, lineHeight: 20, color: colors.ink },
  phone: { color: colors.description },
  tags: { gap: 8, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  besideAction: { minHeight: 22, paddingRight: 64 },
  badge: { flexShrink: 1, paddingHorizontal: 8, paddingVertical: 2, borderRadius: 4 },
  badgeText: { ...fonts.medium, fontSize: 11, lineHeight: 16, color: colors.ink },
  editIcon: { position: 'absolute', top: 46, right: 8, width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  makeDefault: { position: 'absolute', right: 20, bottom: 12, minHeight: 40, justifyContent: 'center' },
});
