/*
 * Lets the customer confirm country, language and currency before using the app. The values and
 * the functions that change them come from the onboarding store; this page itself remembers only
 * which picker is open. Each field opens its picker, the picker writes the chosen code to the
 * store, and the page renders again with the new value. "Next" completes the onboarding and leaves
 * for the home page or the login. If the preferences can't be read, the fields stay locked and a
 * button offers to load them again.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { countryOptions } from '@/core/rules/countries';
import { useAccountStore } from '@/core/state/useStore';
import { currencies } from '@/features/auth/currencies';
import { AuthShell } from '@/features/auth/kit/AuthShell';
import { AuthButton, AuthIcon, AuthNotice } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { languages } from '@/features/auth/languages';
import { CountryFlag } from '@/features/auth/onboarding/CountryFlag';
import { mobileOnboarding } from '@/features/auth/onboarding/mobileOnboarding';
import { PreferencePicker } from '@/features/auth/onboarding/PreferencePicker';
import { AVAILABLE_LANGUAGES } from '@/features/auth/onboarding/preferences';
import { authColors, authFonts } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';
import { leaveTo } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * Currencies without an entry here are shown by their code.
 */
const CURRENCY_NAMES = new Map([
  ['USD', 'US$ - US Dollar'],
  ['CNY', 'CN¥ - Chinese Yuan'],
]);

export function PreferenceScreen() {
  // Takes the whole state, so the page renders again on any change, and the store's functions come
  // along with the values.
  const preferences = useAccountStore(mobileOnboarding, (state) => state);
  const { hasHydrated, busy, error, countryIso2, locale, currency } = preferences;
  // The initializer builds the list once per mount. Calling it directly would build it again on
  // each render, for example whenever a picker opens.
  const [countries] = useState(() => countryOptions('en'));
  // One value for three pickers, so two can never be open at once. Undefined means that all are
  // closed.
  const [picker, setPicker] = useState<'country' | 'language' | 'currency'>();
  // Undefined if the stored code is not in the list. The field then shows no name, and its label
  // for screen readers leaves the value out.
  const country = countries.find(({ code }) => code === countryIso2);
  // The picker gets the longer `languages` list, but the field takes its name from the available
  // ones, the only ones meant to be selected.
  const language = AVAILABLE_LANGUAGES.find(({ code }) => code === locale)?.name;
  const currencyName = CURRENCY_NAMES.get(currency) ?? currency;
  // Spread into each picker, because closing is the same for all three.
  const closed = { onClose: () => setPicker(undefined) };
  // Before the stored values are read, a choice could collide with them, and while the store is
  // busy, with the work in progress. "Next" gets the two conditions separately, because it shows a
  // spinner only for the second.
  const inactive = !hasHydrated || busy;

  // try again, because the first attempt to read the preferences may have failed
  useEffect(() => void mobileOnboarding.getState().hydrate(), []);

  // If `complete` doesn't succeed, the customer stays here with the choices as they are, and an
  // error in the store appears above the reload button.
  const next = async () => {
    if (!(await preferences.complete())) return;
    // Reads the token at this moment, after the wait, and not the one from the last render.
    // Customers who are already signed in skip the login.
    leaveTo(mobileSessionStore.getState().accessToken ? '/' : '/login');
  };

  return (
    <AuthShell footer={<AuthButton label="Next" disabled={!hasHydrated} busy={busy} onPress={() => void next()} />}>
      <Text role="heading" style={styles.heading}>
        Preference
      </Text>
      <Text style={authStyles.body}>
        Please confirm your language and currency preferences. Discover great finds from China at prices you’ll love.
      </Text>
      <Selector label="Country / Region" value={country?.name} disabled={inactive} onPress={() => setPicker('country')}>
        <CountryFlag code={countryIso2} round />
        <Text style={authStyles.body}>{country?.callingCode}</Text>
        <Text numberOfLines={1} style={[authStyles.body, styles.value]}>
          {country?.name}
        </Text>
      </Selector>
      <Selector label="Language" value={language} disabled={inactive} onPress={() => setPicker('language')}>
        <Text style={[authStyles.body, styles.value]}>{language}</Text>
      </Selector>
      <Selector label="Currency" value={currencyName} disabled={inactive} onPress={() => setPicker('currency')}>
        <Text style={[authStyles.body, styles.value]}>{currencyName}</Text>
      </Selector>
      <AuthNotice text={error} />
      {!hasHydrated && !busy && <AuthButton secondary label="Reload preferences" onPress={() => void preferences.hydrate()} />}
      <PreferencePicker
        {...closed}
        country
        visible={picker === 'country'}
        title="Country / Region"
        options={countries}
        selected={countryIso2}
        onSelect={preferences.selectCountry}
      />
      <PreferencePicker
        {...closed}
        visible={picker === 'language'}
        title="Language"
        options={languages}
        selected={locale}
        onSelect={preferences.selectLanguage}
      />
      <PreferencePicker
        {...closed}
        visible={picker === 'currency'}
        title="Currency"
        options={currencies}
        selected={currency}
        onSelect={preferences.selectCurrency}
      />
    </AuthShell>
  );
}

/**
 * `value` is only spoken; what the field displays comes from `children`, so a flag or a calling
 * code can be added.
 */
type SelectorProps = { label: string; value?: string; disabled: boolean; onPress: () => void; children: ReactNode };

/**
 * Gives screen readers the field and its value in one label, such as "Select Currency, US$ - US
 * Dollar", or just "Select Currency" when there is no value.
 */
const Selector = ({ label, value, disabled, onPress, children }: SelectorProps) => (
  <View style={styles.selector}>
    <Text style={authStyles.body}>{label}</Text>
    <Pressable
      role="button"
      aria-label={value ? `Select ${label}, ${value}` : `Select ${label}`}
      disabled={disabled}
      onPress={onPress}
      style={styles.field}
    >
      {children}
      <AuthIcon source={authAssets.down} width={20} />
    </Pressable>
  </View>
);

/**
 * `flex` on the value makes it take the free width, which pushes the arrow to the right edge and
 * lets a long country name be cut off instead of pushing it out.
 */
const styles = StyleSheet.create({
  heading: { ...authFonts.semibold, fontSize: 30, lineHeight: 48, color: authColors.ink },
  selector: { gap: 8 },
  field: {
    height: 60,
    paddingHorizontal: 16,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: authColors.border,
    borderRadius: 6,
  },
  value: { flex: 1 },
});
