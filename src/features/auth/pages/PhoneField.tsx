/*
 * Takes a phone number together with the country it is read in. The text lives in the parent, the
 * country in the mobileOnboarding store, and only the picker's visibility here. Typing and
 * choosing a country both go through enter, which hands the text and its international form to the
 * parent in one call.
 */
import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, Text } from 'react-native';
import { countryOptions } from '@/core/rules/countries';
import { normalizePhoneNumber } from '@/core/rules/phone';
import { useAccountStore } from '@/core/state/useStore';
import { AuthField } from '@/features/auth/kit/AuthField';
import { AuthIcon } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { CountryFlag } from '@/features/auth/onboarding/CountryFlag';
import { mobileOnboarding } from '@/features/auth/onboarding/mobileOnboarding';
import { PreferencePicker } from '@/features/auth/onboarding/PreferencePicker';
import { authAssets } from '@/ui/assets/auth';
import { Pressable } from '@/ui/Pressable';

type Props = {
  hint: string;
  /** The number as typed. */
  value: string;
  /** Gets the typed text and the international number, which is empty while the text is invalid. */
  onChange: (text: string, number: string) => void;
  onLeave: () => void;
  invalid: boolean;
};

export function PhoneField({ hint, value, onChange, onLeave, invalid }: Props) {
  const country = useAccountStore(mobileOnboarding, (state) => state.phoneCountryIso2);
  // Built once per mount, as the function passed to useState runs on the first render only.
  const [countries] = useState(() => countryOptions('en'));
  // Undefined if the list doesn't contain the country, and then the button shows no calling code.
  const callingCode = countries.find(({ code }) => code === country)?.callingCode;
  // Also drives the effect below, which runs on mount and whenever the picker opens or closes.
  const [choosing, setChoosing] = useState(false);
  // the phone may not have been able to read them at the start, and then no country could be chosen
  useEffect(() => void mobileOnboarding.getState().hydrate(), [choosing]);

  // If the text can't be normalized, the number becomes empty but the text is kept, so the
  // customer can go on typing. The default country is the one of the current render.
  const enter = (text: string, from = country) => onChange(text, normalizePhoneNumber(text, from) ?? '');

  const openPicker = () => {
    // Blurs the field if it has the focus, so onLeave is called before the picker opens.
    Keyboard.dismiss();
    setChoosing(true);
  };

  // The text stays, but its number depends on the country and has to be worked out again. The new
  // code is passed on explicitly, because country still holds the old one until the next render.
  const chooseCountry = (code: string) => {
    mobileOnboarding.getState().selectPhoneCountry(code);
    enter(value, code);
  };

  return (
    <>
      <Text style={authStyles.caption}>{hint}</Text>
      <AuthField
        label="Phone number"
        clearable
        value={value}
        onChangeText={(text) => enter(text)}
        onBlur={onLeave}
        invalid={invalid}
        maxLength={64}
        keyboardType="phone-pad"
        autoComplete="tel-national"
        textContentType="telephoneNumber"
        leading={
          <Pressable
            role="button"
            aria-label="Select phone country"
            aria-valuetext={callingCode}
            hitSlop={10}
            onPress={openPicker}
            style={styles.country}
          >
            <CountryFlag code={country} />
            <Text style={authStyles.body}>{callingCode}</Text>
            <AuthIcon source={authAssets.down} width={20} />
          </Pressable>
        }
      />
      <PreferencePicker
        visible={choosing}
        title="Country / Region"
        country
        options={countries}
        selected={country}
        onSelect={chooseCountry}
        onClose={() => setChoosing(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  country: { gap: 6, flexDirection: 'row', alignItems: 'center' },
});
