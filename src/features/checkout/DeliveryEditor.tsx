import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, Text, TextInput, type TextInputInstance, type TextInputProps, View, type ViewInstance } from 'react-native';
import type { CheckoutAddress } from '@/core/contracts/checkout';
import { texts } from '@/core/rules/texts';
import { addressCountryCode } from '@/features/addresses/countries';
import { StateProvinceField } from '@/features/addresses/StateProvinceField';
import { checkoutCopy } from '@/features/checkout/copy';
import { faultyFields } from '@/features/checkout/preparePayment';
import type { DeliveryAddress } from '@/features/checkout/useDeliveryAddress';
import { Action, LinkButton } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { focusSoon } from '@/ui/focusSoon';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

type Field = keyof CheckoutAddress;

/** From top to bottom. */
const FIELDS: Field[] = ['recipient', 'line1', 'city', 'region', 'postalCode', 'country', 'phone', 'email'];

const INPUTS: Partial<Record<Field, TextInputProps>> = {
  recipient: { autoComplete: 'name', autoCapitalize: 'words' },
  line1: { autoComplete: 'street-address' },
  city: { autoComplete: 'postal-address-locality' },
  postalCode: { autoComplete: 'postal-code' },
  country: { autoComplete: 'country' },
  phone: { autoComplete: 'tel', keyboardType: 'phone-pad' },
  email: { autoComplete: 'email', keyboardType: 'email-address', autoCapitalize: 'none', autoCorrect: false },
};

type Props = {
  delivery: DeliveryAddress;
  /** How often the address was refused. After the first time, the fields show their errors. */
  refusals: number;
  onDone: () => void;
  /** Scrolls to this part of the page. */
  onReveal: (part: ViewInstance) => void;
  /** Saves the typed address in the address book. Undefined without an address book. */
  onSave?: () => void;
};

/** The customer chooses another saved address, or types one. */
export function DeliveryEditor({ delivery, refusals, onDone, onReveal, onSave }: Props) {
  const text = useTexts(TEXTS);
  const { address, addresses, type } = delivery;
  const inputs = useRef(new Map<Field, TextInputInstance>());
  const rows = useRef(new Map<Field, ViewInstance>());
  const faulty = refusals > 0 ? faultyFields(address) : [];

  const inputBelow = (index: number) => FIELDS.slice(index + 1).flatMap((name) => inputs.current.get(name) ?? [])[0];
  const showFaulty = useEffectEvent(() => {
    const first = FIELDS.find((name) => faulty.includes(name));
    const row = first && rows.current.get(first);
    if (row) onReveal(row);
    const input = first && inputs.current.get(first);
    return input && focusSoon({ current: input });
  });
  useEffect(() => (refusals > 0 ? showFaulty() : undefined), [refusals]);

  return (
    <View style={styles.editor}>
      {addresses.map((saved) => (
        <Pressable
          key={saved.id}
          role="button"
          aria-label={`${text.use} ${saved.addressLabel || saved.receiver}`}
          onPress={() => {
            delivery.select(saved.id);
            onDone();
          }}
          style={styles.saved}
        >
          <Text style={ui.body}>{`${saved.receiver} · ${saved.address} · ${saved.countryCode}`}</Text>
        </Pressable>
      ))}
      <LinkButton label={text.manage} onPress={() => openPage('/shipping-addresses')} />
      {FIELDS.map((name, index) => (
        <View
          key={name}
          ref={(row) => {
            if (row) rows.current.set(name, row);
            else rows.current.delete(name);
          }}
          style={styles.field}
        >
          {name === 'region' ? (
            <StateProvinceField
              country={addressCountryCode(address.country)}
              value={address.region}
              onChange={(region) => type({ region })}
            />
          ) : (
            <>
              <Text style={ui.body}>{text.fields[name]}</Text>
              <TextInput
                ref={(input) => {
                  if (input) inputs.current.set(name, input);
                  else inputs.current.delete(name);
                }}
                aria-label={text.fields[name]}
                value={address[name] ?? ''}
                onChangeText={(typed) => type({ [name]: typed })}
                returnKeyType={name === 'email' ? 'done' : 'next'}
                submitBehavior={name === 'email' ? 'blurAndSubmit' : 'submit'}
                onSubmitEditing={() => inputBelow(index)?.focus()}
                {...INPUTS[name]}
                style={[ui.body, styles.input, faulty.includes(name) && styles.faulty]}
              />
            </>
          )}
          {faulty.includes(name) && (
            <Text role="alert" accessibilityLiveRegion="polite" style={[ui.muted, styles.error]}>
              {errorText(name, address, text)}
            </Text>
          )}
        </View>
      ))}
      {onSave && <Action secondary label={text.save} disabled={delivery.loading || delivery.failed} onPress={onSave} />}
    </View>
  );
}

const errorText = (name: Field, address: CheckoutAddress, text: (typeof TEXTS)['en']) =>
  (address[name]?.trim() && text.wrong.get(name)) || text.required;

const TEXTS = texts({
  use: ['Use address', '使用地址'],
  manage: ['Manage account addresses', '管理账户地址'],
  save: ['Save to address book', '保存到账户地址簿'],
  required: ['Required', '必填'],
  wrong: [
    new Map<Field, string>([
      ['region', checkoutCopy.en.invalidRegion],
      ['country', 'Choose a country or region.'],
      ['email', 'Enter a valid email address.'],
    ]),
    new Map<Field, string>([
      ['region', checkoutCopy.zh.invalidRegion],
      ['country', '请选择国家或地区。'],
      ['email', '请填写有效的邮箱。'],
    ]),
  ],
  fields: [
    {
      recipient: 'Recipient',
      line1: 'Address line',
      city: 'City',
      region: 'State / Province',
      postalCode: 'Postal code',
      country: 'Country',
      phone: 'Phone',
      email: 'Email',
    },
    {
      recipient: '收件人',
      line1: '详细地址',
      city: '城市',
      region: '州 / 省',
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
  field: { gap: 6 },
  input: { minHeight: 48, padding: 12, borderWidth: 1, borderColor: commerceColors.border, borderRadius: 4 },
  faulty: { borderColor: commerceColors.danger },
  error: { color: commerceColors.danger },
});
