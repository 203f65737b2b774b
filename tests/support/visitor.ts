export interface Visitor {
  language?: 'en' | 'zh';
  currency?: string;
  /** False opens the app as after its installation, with the onboarding. */
  onboarded?: boolean;
  session?: { customerId: string; displayName: string; accessToken: string };
  /** More records that the app stores on the phone. */
  kept?: Record<string, unknown>;
}

/** The records that the phone would have from this visitor's earlier use. */
export function recordsOf({
  language = 'en',
  currency = 'USD',
  onboarded = true,
  session,
  kept,
}: Visitor): Record<string, unknown> {
  const locale = language === 'zh' ? 'zh-CN' : 'en-US';
  const identity = session ? { ...session, sessionId: session.customerId } : { customerId: null };
  const preferences = {
    version: 1,
    countryIso2: language === 'zh' ? 'CN' : 'US',
    phoneCountryIso2: 'US',
    locale,
    currency,
    manualCountry: false,
    manualLanguage: true,
    manualCurrency: true,
    onboardingVersion: 1,
  };
  return {
    ...(onboarded || session
      ? { 'velmora.session': { version: 1, ...identity, locale, currency, currencyPreferenceSet: true } }
      : {}),
    ...(onboarded ? { 'velmora.mobile.preferences.v1': preferences } : {}),
    ...kept,
  };
}
