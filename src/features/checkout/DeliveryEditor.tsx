/*
 * Lets the customer pick one of the saved addresses or fill in the fields of the form. Picking
 * goes through `page.chooseAddress`, while typed text goes through the bindings that `form.text`
 * supplies for each field. The region is the exception: it has its own control and reports through
 * `page.typeAddress`. The fields come from `DELIVERY_FIELDS`, the list that `checkDelivery` also
 * walks, so the order on screen and the order of the checks stay the same.
 */
import { StyleSheet, Text, type TextInputProps, View, type ViewInstance } from 'react-native';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import { hasPostalCodes } from '@/core/rules/addressNeeds';
import { texts } from '@/core/rules/texts';
import { addressCountryCode } from '@/features/addresses/countries';
import { StateProvinceField } from '@/features/addresses/StateProvinceField';
import { DELIVERY_FIELDS } from '@/features/checkout/checkDelivery';
import type { CheckoutPage } from '@/features/checkout/checkoutPage';
import { DeliveryField, DeliveryRow } from '@/features/checkout/DeliveryField';
import type { Checkout } from '@/features/checkout/useCheckoutPage';
import { Action, LinkButton } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * The `Record` type forces an entry for every address field except the region, which isn't a plain
 * text input, so a field added to `CheckoutAddress` won't compile until it has one. These props
 * are spread before those of `form.text`, so the form wins if both set the same prop.
 */
const INPUTS: Record<Exclude<keyof CheckoutAddress, 'region'>, TextInputProps> = {
  recipient: { autoComplete: 'name', autoCapitalize: 'words' },
  line1: { autoComplete: 'street-address' },
  city: { autoComplete: 'postal-address-locality' },
  postalCode: { autoComplete: 'postal-code' },
  country: { autoComplete: 'country' },
  phone: { autoComplete: 'tel', keyboardType: 'phone-pad' },
  email: { autoComplete: 'email', keyboardType: 'email-address', autoCapitalize: 'none', autoCorrect: false },
};

type Props = {
  page: CheckoutPage;
  /**
   * The type is taken from the checkout hook, so a change to what the hook returns shows up here
   * as a type error.
   */
  delivery: Checkout['delivery'];
  /** Scrolls to this part of the page. */
  onReveal: (part: ViewInstance) => void;
  /** Saves the typed address in the address book. Undefined without an address book. */
  onSave?: () => void;
};

/** The customer chooses another saved address, or types one. */
export function DeliveryEditor({ page, delivery, onReveal, onSave }: Props) {
  const text = useTexts(TEXTS);
  // `form` holds the typed values, `addresses` the choices listed above the fields, and `saved`
  // the state of loading them. Saving to the address book is disabled while `saved` is loading or
  // has failed, but typing remains possible.
  const { form, addresses, saved } = delivery;
  // Worked out again on each render from the country in the form, so the region control and the
  // postal code label follow a change of country at once. The label says "optional" by the same
  // `hasPostalCodes` rule that lets `checkDelivery` accept an empty postal code.
  const country = addressCountryCode(form.values.country);
  return (
    <View style={styles.editor}>
      {addresses.map((address) => (
        <Pressable
          key={address.id}
          role="button"
          aria-label={`${text.use} ${address.addressLabel || address.receiver}`}
          aria-valuetext={`${address.receiver}, ${address.address}, ${address.countryCode}`}
          onPress={() => page.chooseAddress(address)}
          style={styles.saved}
        >
          <Text style={ui.body}>{`${address.receiver} · ${address.address} · ${address.countryCode}`}</Text>
        </Pressable>
      ))}
      <LinkButton label={text.manage} onPress={() => openPage('/shipping-addresses')} />
      {DELIVERY_FIELDS.map((name) =>
        name === 'region' ? (
          <DeliveryRow key={name} {...form.field(name)} onReveal={onReveal}>
            <StateProvinceField
              country={country}
              value={form.values.region}
              onChange={(region) => page.typeAddress({ region })}
            />
          </DeliveryRow>
        ) : (
          <DeliveryField
            key={name}
            label={name === 'postalCode' && !hasPostalCodes(country) ? text.postalCodeOptional : text.fields[name]}
            {...INPUTS[name]}
            {...form.text(name)}
            onBlur={delivery.leaveField}
            onReveal={onReveal}
          />
        ),
      )}
      {onSave && <Action secondary label={text.save} disabled={saved.loading || saved.failed} onPress={onSave} />}
    </View>
  );
}

/**
 * `fields` is a pair of objects and not an object of pairs, so that `text.fields[name]` finds a
 * label by field name. The region has no label here because its row never reads one.
 */
const TEXTS = texts({
  use: ['Use address', '使用地址'],
  manage: ['Manage account addresses', '管理账户地址'],
  save: ['Save to address book', '保存到账户地址簿'],
  postalCodeOptional: ['Postal code (optional)', '邮政编码（选填）'],
  fields: [
    {
      recipient: 'Recipient',
      line1: 'Address line',
      city: 'City',
      postalCode: 'Postal code',
      country: 'Country',
      phone: 'Phone',
      email: 'Email',
    },
    {
      recipient: '收件人',
      line1: '详细地址',
      city: '城市',
      postalCode: '邮政编码',
      country: '国家/地区',
      phone: '联系电话',
      email: '联系邮箱',
    },
  ],
});

const styles = StyleSheet.create({
  editor: { gap: 12 },
  saved: { minHeight: 44, padding: 12, justifyContent: 'center', borderRadius: 8, backgroundColor: commerceColors.field },
});
