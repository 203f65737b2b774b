/*
 * Draws the inputs of an address on top of a form that its parent owns, and keeps no state itself.
 * Typed values go straight into the form, while country and state are only displayed here and
 * chosen in a picker that the parent opens through a callback. One flag switches between two
 * layouts, for the address book and for an order, which place the country differently and offer
 * the label in different ways. The exported field order has to follow the layout that is drawn,
 * because the form uses it to move between fields and to find the first error.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { AddressDraft } from '@/core/contracts/account';
import type { Complete } from '@/core/contracts/complete';
import { hasPostalCodes } from '@/core/rules/addressNeeds';
import { countryOptions } from '@/core/rules/countries';
import { texts } from '@/core/rules/texts';
import { addressCountryName } from '@/features/addresses/countries';
import { addressRegionName } from '@/features/addresses/provinces';
import { ShipmentAddressField } from '@/features/addresses/ShipmentAddressField';
import { ShipmentAddressLabels } from '@/features/addresses/ShipmentAddressLabels';
import type { Form } from '@/ui/hooks/useForm';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { s } from '@/ui/shipment/styles';
import { Switch } from '@/ui/Switch';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

type Props = {
  /**
   * Holds the values and receives every change. The checks belong to its owner, not to the fields.
   */
  form: Form<AddressDraft>;
  editable: boolean;
  /** True in the address book, false when the customer enters an address for an order. */
  managing: boolean;
  /**
   * Changes only the label of the email field. That an email is really there has to be checked by
   * the form.
   */
  emailRequired: boolean;
  /**
   * Must be the same value that addressFieldOrder gets, or the order would name fields that aren't
   * on the screen, or miss some that are.
   */
  showsDetails: boolean;
  /**
   * Asks the parent to open a picker. The choice comes back through the values of the form.
   */
  onPick: (what: 'country' | 'state') => void;
};

/** The visible fields from top to bottom, for the return key and the first error. */
export const addressFieldOrder = (managing: boolean, showsDetails: boolean): (keyof AddressDraft)[] => [
  ...(managing ? (['countryCode'] as const) : []),
  ...(['address', 'houseNo', 'city', 'province', 'postalCode'] as const),
  ...(managing ? [] : (['countryCode', 'addressLabel'] as const)),
  ...(['receiver', 'contact', 'email'] as const),
  ...(showsDetails ? (['customsCode', 'identityNo', 'district'] as const) : []),
];

/**
 * With managing, the country comes first and the postal code has a line of its own. Without it,
 * the two share a row below the city, and a heading with a "Clear" button takes the top.
 */
export function AddressFields({ form, editable, managing, emailRequired, showsDetails, onPick }: Props) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  // A draft may lack the label and the default flag. They then count as an empty label and as
  // switched off.
  const { countryCode, province, addressLabel = '', defaultAddress = false } = form.values;
  // Serves only as a hint in the phone field and is never added to the number. For a country that
  // isn't in the list, the hint becomes "+ Phone number".
  const callingCode = countryOptions(language).find(({ code }) => code === countryCode)?.callingCode ?? '+';
  // For fields that the customer types into. Country and state use form.field instead, because
  // they show a name while the form holds another value.
  const field = (name: Parameters<typeof form.text>[0]) => ({ ...form.text(name), editable });
  // Shared by the additional details. The two number fields build on it through secret, the
  // district uses it as it is.
  const detail = { maxLength: 160, autoCapitalize: 'sentences' } as const;
  // otherwise the keyboard learns the number, and suggests it in other apps
  const secret = { ...detail, autoCorrect: false };

  // Built once and placed in one of two positions below. It fills the width only in the order
  // layout, where it stands beside the postal code.
  const country = (
    <ShipmentAddressField
      {...form.field('countryCode')}
      label={text.country}
      selectorPlaceholder={text.select}
      value={addressCountryName(countryCode, language)}
      editable={editable}
      fill={!managing}
      onPress={() => onPick('country')}
    />
  );
  // In a country without postal codes the field stays visible and can be filled in, but its label
  // says that it is optional. The placeholder is the same in both cases.
  const postalCode = (
    <ShipmentAddressField
      {...field('postalCode')}
      label={hasPostalCodes(countryCode) ? text.postalCode : text.postalCodeOptional}
      placeholder={text.postalCode}
      maxLength={32}
      autoCapitalize="characters"
      autoComplete="postal-code"
      fill={!managing}
    />
  );

  // A field that is moved here has to move in addressFieldOrder too. The label is in that order
  // only for an order, where it is a text field; in the address book it is picked from
  // ShipmentAddressLabels, and the return key has nothing to stop at.
  return (
    <>
      {managing ? country : <ShippingHeading editable={editable} onClear={() => form.set(NO_ADDRESS)} />}
      <ShipmentAddressField
        {...field('address')}
        label={text.address}
        placeholder={text.addressHint}
        maxLength={1000}
        autoComplete="street-address"
      />
      <ShipmentAddressField {...field('houseNo')} label={text.houseNo} placeholder={text.houseNoHint} maxLength={120} />
      <View style={styles.pair}>
        <ShipmentAddressField
          {...field('city')}
          label={text.city}
          placeholder={text.city}
          maxLength={160}
          autoComplete="postal-address-locality"
          fill
        />
        <ShipmentAddressField
          {...form.field('province')}
          label={text.state}
          selectorPlaceholder={text.select}
          value={addressRegionName(countryCode, province)}
          editable={editable}
          fill
          onPress={() => onPick('state')}
        />
      </View>
      {managing ? (
        postalCode
      ) : (
        <View style={styles.pair}>
          {postalCode}
          {country}
        </View>
      )}

      {!managing && (
        <>
          <Text role="heading" style={styles.heading}>
            {text.recipient}
          </Text>
          <ShipmentAddressField {...field('addressLabel')} label={text.label} placeholder={text.labelHint} maxLength={80} />
        </>
      )}
      <ShipmentAddressField
        {...field('receiver')}
        label={text.receiver}
        placeholder={text.receiverHint}
        maxLength={160}
        autoCapitalize="words"
        autoComplete="name"
      />
      <ShipmentAddressField
        {...field('contact')}
        label={text.phone}
        placeholder={`${callingCode} ${text.phone}`}
        maxLength={64}
        keyboardType="phone-pad"
        autoComplete="tel"
      />
      <ShipmentAddressField
        {...field('email')}
        label={emailRequired ? text.email : text.emailOptional}
        placeholder={text.emailHint}
        maxLength={320}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
      />

      {managing && (
        <ShipmentAddressLabels
          value={addressLabel}
          disabled={!editable}
          onChange={(label) => form.set({ addressLabel: label })}
        />
      )}
      <View style={styles.default}>
        <View style={s.grow}>
          <Text style={s.body}>{text.isDefault}</Text>
          <Text style={s.muted}>{text.isDefaultHint}</Text>
        </View>
        <Switch
          label={text.isDefault}
          on={defaultAddress}
          disabled={!editable}
          onChange={(on) => form.set({ defaultAddress: on })}
        />
      </View>
      {showsDetails && (
        <>
          <ShipmentAddressField {...field('customsCode')} {...secret} label={text.taxNo} />
          <ShipmentAddressField {...field('identityNo')} {...secret} label={text.identityNo} />
          <ShipmentAddressField {...field('district')} {...detail} label={text.district} />
        </>
      )}
    </>
  );
}

/**
 * Used only in the order layout. The visible word is just "Clear", so the button has a longer name
 * for screen readers, and hitSlop enlarges the small area that can be pressed.
 */
function ShippingHeading({ editable, onClear }: { editable: boolean; onClear: () => void }) {
  const text = useTexts(TEXTS);
  return (
    <View style={styles.headingRow}>
      <Text role="heading" style={styles.heading}>
        {text.shipping}
      </Text>
      <Pressable role="button" aria-label={text.clearAll} disabled={!editable} hitSlop={12} onPress={onClear}>
        <Text style={s.muted}>{text.clear}</Text>
      </Pressable>
    </View>
  );
}

/** What "Clear" leaves as it is. */
type Kept = 'receiver' | 'contact' | 'email' | 'countryCode' | 'addressLabel' | 'customsCode' | 'identityNo' | 'defaultAddress';
/**
 * Goes into the form as one change. Each field of the draft belongs either here or in Kept, so
 * decide for a new one whether "Clear" should empty it. The district is emptied even while the
 * details are hidden, whereas the recipient, the country and the two number fields stay.
 */
const NO_ADDRESS: Complete<Omit<AddressDraft, Kept>> = {
  address: '',
  houseNo: '',
  city: '',
  province: '',
  postalCode: '',
  district: '',
};

/**
 * Each entry has the English text first and the Chinese one second. Both components here read from
 * this table, and the pairs with a "Hint" are placeholders or explanations, not labels.
 */
const TEXTS = texts({
  shipping: ['Shipping Address', '收货地址'],
  clear: ['Clear', '清空'],
  clearAll: ['Clear shipping address', '清空收货地址'],
  country: ['Country / region', '国家 / 地区'],
  select: ['Select', '请选择'],
  address: ['Street address', '街道地址'],
  addressHint: ['Start typing your street address', '请输入街道地址'],
  houseNo: ['Apartment, suite, etc. (optional)', '公寓 / 房间号（选填）'],
  houseNoHint: ['Apartment, suite, etc.', '公寓 / 房间号'],
  city: ['City', '城市'],
  state: ['State', '州 / 省'],
  postalCode: ['ZIP code', '邮政编码'],
  postalCodeOptional: ['ZIP code (optional)', '邮政编码（选填）'],
  recipient: ['Recipient Details', '收件人信息'],
  label: ['Address label (optional)', '地址名称（选填）'],
  labelHint: ['Home, work, etc.', '例如：家、公司'],
  receiver: ['Full name', '收件人姓名'],
  receiverHint: ['First and last name', '收件人姓名'],
  phone: ['Phone number', '电话号码'],
  email: ['Email', '邮箱'],
  emailOptional: ['Email (optional)', '邮箱（选填）'],
  emailHint: ['Email address', '邮箱地址'],
  isDefault: ['Use as default address', '设为默认地址'],
  isDefaultHint: ['Automatically selected for future orders.', '下次下单时自动选用。'],
  taxNo: ['Tax / customs number', '清关税号'],
  identityNo: ['Recipient ID (when required)', '收件人证件号（按需填写）'],
  district: ['District', '区县'],
});

/**
 * Fields in a pair are aligned at the top, so one that grows taller doesn't stretch or shift its
 * neighbour.
 */
const styles = StyleSheet.create({
  pair: { gap: 12, flexDirection: 'row', alignItems: 'flex-start' },
  headingRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  heading: { ...fonts.semibold, fontSize: 16, lineHeight: 24, color: colors.ink },
  default: { paddingVertical: 16, gap: 16, flexDirection: 'row', alignItems: 'center' },
});
