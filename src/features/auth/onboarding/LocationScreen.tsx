/*
 * Asks for the customer's location to suggest a country, then opens the preferences, where the
 * choice can be confirmed or changed. Nobody gets stuck here: closing the sheet leads to the same
 * page, and so does a lookup that finds nothing. Only an error keeps the customer on this page,
 * with a message and a link to choose manually.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { AuthButton, AuthIcon, AuthNotice } from '@/features/auth/kit/controls';
import { AuthSheet } from '@/features/auth/kit/AuthSheet';
import { authStyles } from '@/features/auth/kit/styles';
import { requestCountrySuggestion } from '@/features/auth/onboarding/countrySuggestion';
import { mobileOnboarding } from '@/features/auth/onboarding/mobileOnboarding';
import { authColors } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLatest } from '@/ui/hooks/useLatest';
import { startWith } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/**
 * Also the way on after a finished lookup, not only after a decision against it.
 */
const chooseByHand = () => startWith('/onboarding/preferences');

/**
 * `suggest` can be replaced, for example to render the page without a real location request.
 */
export function LocationScreen({ suggest = requestCountrySuggestion }) {
  const [failure, setFailure] = useState<string | null>(null);
  const latest = useLatest();
  // The sheet grows with the system font size, so its text keeps its room: at a scale of 1.5 it is
  // 600 points high, or 675 with the error message. Scales below 1 count as 1.
  const { fontScale } = useWindowDimensions();

  // The stored preferences are read before the lookup, so the suggestion is compared with what the
  // customer chose earlier and not with defaults.
  const locate = useCommand(async () => {
    const { isCurrent } = latest.begin();
    setFailure(null);
    try {
      await mobileOnboarding.getState().hydrate();
      const suggestion = await suggest();
      // stored even if the customer has left this page; a choice that they made themselves is not replaced
      if (suggestion.status === 'found') mobileOnboarding.getState().suggestCountry(suggestion.country);
      // Reached for every status, not just "found". The check stops a late answer from moving a
      // customer who has already gone elsewhere.
      if (isCurrent()) chooseByHand();
    } catch {
      // Covers a failed read of the preferences as well as a failed lookup. The buttons stay in
      // place, so the customer can try again, which clears this message first.
      setFailure('Location is unavailable. You can choose your country manually.');
    }
  });
  // Both buttons run this, and both show as busy meanwhile.
  const start = () => void locate.run();

  return (
    <View style={styles.page}>
      <AuthSheet
        visible
        title="Location Services"
        height={(failure ? 450 : 400) * Math.max(1, fontScale)}
        backdrop={authColors.scrim}
        onClose={chooseByHand}
        footer={
          <View style={styles.buttons}>
            <AuthButton label="Enable Location" busy={locate.busy} onPress={start} />
            <AuthButton label="Only While Using the App" secondary quiet busy={locate.busy} onPress={start} />
          </View>
        }
      >
        <ScrollView contentContainerStyle={styles.body}>
          <AuthIcon source={authAssets.location} width={25} />
          <Text style={[authStyles.body, styles.text]}>
            Velmora uses your location to set your country, currency, and language, so prices switch to your local market.
          </Text>
          {failure && (
            <>
              <Pressable role="button" disabled={locate.busy} hitSlop={12} onPress={chooseByHand}>
                <Text style={authStyles.link}>Choose manually</Text>
              </Pressable>
              <AuthNotice text={failure} />
            </>
          )}
        </ScrollView>
      </AuthSheet>
    </View>
  );
}

/**
 * `flexGrow` lets the content fill the sheet and sit in its middle when it is short, and scroll
 * when it is longer.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: authColors.surface },
  body: { flexGrow: 1, paddingHorizontal: 16, gap: 16, alignItems: 'center', justifyContent: 'center' },
  text: { textAlign: 'center' },
  buttons: { gap: 8 },
});
