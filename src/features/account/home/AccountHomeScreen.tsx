/*
 * Puts the account page together from the hero, two logistics sections and the tool and help rows.
 * `useAccountHome` supplies the data along with `loading`, `failed` and `reload`, and each section
 * gets the part it shows. The sections stay mounted while loading and after a failure; the notices
 * are added below them. Pulling down and the retry button run the same `reload`.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { mobileAccountHome } from '@/backend/app/accountHome';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { AccountHomeRepository } from '@/core/contracts/accountHome';
import { useAccountStore } from '@/core/state/useStore';
import { AccountHero } from '@/features/account/home/AccountHero';
import { accountCopy } from '@/features/account/home/copy';
import { DomesticLogistics, InternationalLogistics } from '@/features/account/home/Logistics';
import { HelpRows, ToolRows } from '@/features/account/home/ToolRows';
import { type AccountRepositories, useAccountHome, useSignedIn } from '@/features/account/home/useAccountHome';
import { accountColors, accountFonts } from '@/features/account/tokens';
import { VelmoraRefresh } from '@/ui/brand/VelmoraRefresh';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/**
 * Both sources can be replaced by the caller and default to the app's own. They only feed
 * `useAccountHome`: the restored state below and the name in the hero still come from
 * `mobileSessionStore`.
 */
type Props = { repository?: AccountHomeRepository; repositories?: AccountRepositories };

/** The "Me" tab. Guests see it too, without numbers. */
export function AccountHomeScreen({ repository = mobileAccountHome, repositories = mobileRepositories }: Props) {
  const text = useTexts(accountCopy);
  const { top } = useSafeAreaInsets();
  // Until the stored session has been read back, it isn't settled whether this is a guest. The
  // loading text therefore shows during that time even if no request is running.
  const isRestored = useAccountStore(mobileSessionStore, (state) => state.hasHydrated);
  const isSignedIn = useSignedIn();
  const { data, loading, failed, reload } = useAccountHome(repositories, repository);
  // The strip of height `top` lies outside the scroll view, so content can't slide under the
  // status bar; its accent colour runs on into the top of the hero's gradient. `refreshing`
  // follows `loading`, so the spinner ends only when the hook reports that loading is over. The
  // failure notice and the loading text have independent conditions and can appear together during
  // a retry if `failed` is still set.
  return (
    <View testID="account-home" style={styles.page}>
      <View style={[styles.statusBar, { height: top }]} />
      <ScrollView
        testID="account-scroll"
        showsVerticalScrollIndicator={false}
        refreshControl={<VelmoraRefresh colors={[accountColors.ink]} refreshing={loading} onRefresh={reload} />}
        contentContainerStyle={styles.content}
      >
        <AccountHero data={data} isSignedIn={isSignedIn} />
        <DomesticLogistics counts={data.domestic} />
        <InternationalLogistics counts={data.international} />
        <ToolRows data={data} />
        <HelpRows />
        {failed && (
          <View aria-live="polite" style={styles.notice}>
            <Text style={styles.muted}>{text.error}</Text>
            <Pressable role="button" hitSlop={8} onPress={reload} style={styles.retry}>
              <Text style={styles.retryText}>{text.retry}</Text>
            </Pressable>
          </View>
        )}
        {(loading || !isRestored) && (
          <Text accessibilityLiveRegion="polite" style={[styles.muted, styles.loading]}>
            {text.loading}
          </Text>
        )}
      </ScrollView>
    </View>
  );
}

/**
 * The sections paint their own surface colour, so the 8-point `gap` lets the canvas show through
 * as a divider. The retry button's radius is half its minimum height of 40, which gives round
 * ends.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: accountColors.canvas },
  statusBar: { backgroundColor: accountColors.accent },
  content: { gap: 8, paddingBottom: 24 },
  notice: { paddingVertical: 8, paddingHorizontal: 16, gap: 8, alignItems: 'center' },
  muted: { ...accountFonts.regular, fontSize: 13, lineHeight: 19, color: accountColors.muted, textAlign: 'center' },
  retry: {
    minHeight: 40,
    paddingHorizontal: 20,
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: accountColors.accent,
  },
  retryText: { ...accountFonts.semibold, fontSize: 14, color: accountColors.ink },
  loading: { paddingVertical: 8 },
});
