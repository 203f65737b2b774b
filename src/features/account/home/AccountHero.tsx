/*
 * Draws the coloured top of the account page: shortcuts, the member's name and level, and the
 * wallet card. `AccountHero` receives the loaded data and the sign-in state and passes them down,
 * while navigation goes through `useOpenDestination`. `Identity` also reads the session store, so
 * a name can appear before the profile has loaded. Data that is still absent falls back to neutral
 * texts and icons.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { useAccountStore } from '@/core/state/useStore';
import { accountCopy } from '@/features/account/home/copy';
import type { AccountHomeData } from '@/features/account/home/useAccountHome';
import { useOpenDestination } from '@/features/account/home/useOpenDestination';
import { WalletCard } from '@/features/account/home/WalletCard';
import { AccountIcon } from '@/features/account/kit';
import { accountColors, accountFonts } from '@/features/account/tokens';
import { accountAssets, type AccountIconName } from '@/ui/assets/account';
import { oneLineTitle, velmoraRadius } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

/**
 * `isSignedIn` is passed separately because empty `data` doesn't tell a guest from a member whose
 * data is still loading.
 */
type Props = { data: AccountHomeData; isSignedIn: boolean };

export function AccountHero({ data, isSignedIn }: Props) {
  const text = useTexts(accountCopy);
  const open = useOpenDestination();
  // An unknown unread count is treated as 0, so the plain bell shows until a positive number
  // arrives. The `messages` icon is drawn at 44, the full size of the shortcut button, against 22
  // for the bell.
  const hasNews = (data.unread ?? 0) > 0;
  // The gradient stays pure accent for its first fifth and then fades to the surface colour. Only
  // the settings shortcut passes `forGuests`; for the other two, `useOpenDestination` decides what
  // a guest gets.
  return (
    <LinearGradient colors={[accountColors.accent, accountColors.surface]} locations={[0.2, 1]} style={styles.hero}>
      <View style={styles.shortcuts}>
        <Shortcut
          label={text.messages}
          icon={hasNews ? 'messages' : 'bell'}
          size={hasNews ? 44 : 22}
          onPress={() => open('/messages')}
        />
        <Shortcut label={text.support} icon="headset" onPress={() => open('/member-center/consult')} />
        <Shortcut label={text.settings} icon="settings" onPress={() => open('/settings', { forGuests: true })} />
      </View>
      <Identity data={data} isSignedIn={isSignedIn} />
      <WalletCard wallet={data.wallet} other={data.otherWallet} affiliate={data.affiliate} />
    </LinearGradient>
  );
}

type ShortcutProps = { label: string; icon: AccountIconName; size?: number; onPress(): void };

/**
 * The icon has no text, so `label` is the only name a screen reader gets. The button's size is
 * fixed by its style, which means a larger icon doesn't move its neighbours.
 */
const Shortcut = ({ label, icon, size = 22, onPress }: ShortcutProps) => (
  <Pressable role="button" aria-label={label} onPress={onPress} style={styles.shortcut}>
    <AccountIcon name={icon} size={size} />
  </Pressable>
);

function Identity({ data, isSignedIn }: Props) {
  const text = useTexts(accountCopy);
  const open = useOpenDestination();
  // Selects just the name, since nothing else from the session is needed here.
  const sessionName = useAccountStore(mobileSessionStore, (state) => state.displayName);
  // The profile's name wins, then the session's, then the general word for a member. `||` skips
  // empty strings too, so a profile name of '' with the session name 'Ana' shows 'Ana'. A guest
  // sees the guest text even if the session still holds a name.
  const name = isSignedIn ? data.profile?.displayName || sessionName || text.member : text.guest;
  const label = isSignedIn ? text.profile : text.signIn;
  // For a guest the level badge turns into a sign-in button: it shows this text and opens
  // `/account` instead of the membership page.
  const level = isSignedIn ? data.membership?.name || text.member : text.signIn;
  const openProfile = () => open('/account/profile');
  // The avatar and the name are separate buttons with one target. The name and level go into
  // `aria-valuetext` because the label hides the visible text from screen readers. A guest's level
  // has no value text, as it would only repeat the label "sign in".
  return (
    <View style={styles.identity}>
      <Pressable role="button" aria-label={label} onPress={openProfile}>
        <RecoverableAssetImage aria-hidden source={accountAssets.avatar} style={styles.avatar} />
      </Pressable>
      <View style={styles.names}>
        <Pressable role="button" aria-label={label} aria-valuetext={name} hitSlop={6} onPress={openProfile}>
          <Text {...oneLineTitle} style={styles.name}>
            {name}
          </Text>
        </Pressable>
        <Pressable
          role="button"
          aria-label={isSignedIn ? text.membership : text.signIn}
          aria-valuetext={isSignedIn ? level : undefined}
          hitSlop={8}
          onPress={() => open(isSignedIn ? '/account/membership' : '/account')}
          style={styles.level}
        >
          <AccountIcon name="medal" size={14} />
          <Text {...oneLineTitle} style={styles.levelText}>
            {level}
          </Text>
          <AccountIcon name="memberChevron" size={12} />
        </Pressable>
      </View>
    </View>
  );
}

/**
 * Sets the width, the height and, halved to 30, the radius, so the picture stays a circle when
 * this number changes.
 */
const AVATAR = 60;

/**
 * A 22-point icon in a 44-point shortcut has 11 points of space beside it; the negative margin
 * nearly lines the last icon up with the page padding. `names` aligns its children to the start,
 * so the level badge is only as wide as its content, and `maxWidth` with `flexShrink` holds back a
 * long level name.
 */
const styles = StyleSheet.create({
  hero: { paddingBottom: 16, paddingHorizontal: 16 },
  shortcuts: { marginRight: -10, flexDirection: 'row', justifyContent: 'flex-end' },
  shortcut: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  identity: { marginBottom: 16, gap: 12, flexDirection: 'row', alignItems: 'center' },
  avatar: {
    width: AVATAR,
    height: AVATAR,
    borderWidth: 2,
    borderColor: accountColors.surface,
    borderRadius: AVATAR / 2,
  },
  names: { flex: 1, gap: 6, alignItems: 'flex-start' },
  name: { ...accountFonts.bold, fontSize: 20, lineHeight: 27, color: accountColors.ink },
  level: {
    minHeight: 24,
    maxWidth: '100%',
    paddingHorizontal: 8,
    gap: 4,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: accountColors.ink,
  },
  levelText: { ...accountFonts.medium, flexShrink: 1, fontSize: 11, lineHeight: 16, color: accountColors.memberInk },
});
