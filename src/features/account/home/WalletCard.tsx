/*
 * Shows the wallet balance and the affiliate commission on one card, each with its own action
 * button. `balanceTexts` turns both amounts into finished texts and tells whether they are in
 * different currencies; the card then picks the headline and, if there is one, adds the balance of
 * a second wallet. Window width, font scale and the length of the amounts decide between the
 * normal and the compact layout.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { AvailableCommission } from '@/core/contracts/accountHome';
import type { WalletSummary } from '@/core/contracts/wallet';
import { balanceTexts } from '@/features/account/home/balances';
import { accountCopy } from '@/features/account/home/copy';
import { useOpenDestination } from '@/features/account/home/useOpenDestination';
import { AccountIcon, WalletAction } from '@/features/account/kit';
import { accountColors, accountFonts } from '@/features/account/tokens';
import { accountMoney } from '@/features/account/money';
import { FittedText } from '@/platform/fittedText';
import { accountAssets } from '@/ui/assets/account';
import { velmoraRadius } from '@/ui/brand/tokens';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

/**
 * `wallet` is the main balance and `other` a further one, mentioned only if it adds something. All
 * three may be absent, for example after a failed request.
 */
type Props = { wallet?: WalletSummary; other?: WalletSummary; affiliate?: AvailableCommission };

export function WalletCard({ wallet, other, affiliate }: Props) {
  const text = useTexts(accountCopy);
  const open = useOpenDestination();
  const language = useLanguage();
  // Texts ready for display, with a dash for an unknown amount. If `isMixed` is true, `total` is a
  // dash too, since amounts in two currencies can't be added.
  const shown = balanceTexts(wallet, affiliate, language);
  // a dash in place of the sum would hide what the customer has
  const headline = shown.isMixed ? shown.wallet : shown.total;
  // The second wallet counts only if it has money in a different currency. Without a main wallet,
  // `wallet?.currency` is undefined, so a second wallet with a positive balance is still shown.
  const hasOther = other && other.currency !== wallet?.currency && other.availableMinor > 0;
  // False or undefined when there is nothing to add, which React renders as nothing; the value
  // text below relies on the same check.
  const also = hasOther && text.also(accountMoney(other.availableMinor, other.currency, language));
  const { width, fontScale } = useWindowDimensions();
  // Either reason is enough. At a font scale of 1.3 the width limit is 468, so a window of 390 is
  // compact. "$999.99" has 7 characters and still fits beside its button, while "$1,234.56" has 9
  // and stacks both halves at any width. Both halves switch together, even if just one amount is
  // long.
  const isCompact = width < 360 * fontScale || Math.max(shown.wallet.length, shown.affiliate.length) > LONG_AMOUNT;
  // The artwork comes first so that the rest is drawn over it. The upper part is one button whose
  // label hides its texts from screen readers, hence the value text with the headline and the
  // second balance. `filter(Boolean)` drops a missing currency, so the overview line doesn't end
  // in a stray dot. With mixed currencies that line says that the amounts are separate, because
  // the headline is then the wallet alone.
  return (
    <View testID="account-wallet" style={[styles.card, isCompact && styles.compactCard]}>
      <View style={styles.artwork}>
        <RecoverableAssetImage aria-hidden source={accountAssets.walletArt} blurRadius={8} style={styles.picture} />
        <View style={styles.glass} />
      </View>
      <Pressable
        role="button"
        aria-label={text.wallet}
        aria-valuetext={also ? `${headline}, ${also}` : headline}
        onPress={() => open('/wallet')}
      >
        <View style={styles.heading}>
          <Text style={styles.title}>{text.wallet}</Text>
          <Text style={styles.small}>{text.view}</Text>
          <AccountIcon name="chevron" size={14} />
        </View>
        <Text style={styles.overview}>
          {shown.isMixed ? text.separate : [text.overview, shown.currency].filter(Boolean).join(' · ')}
        </Text>
        <FittedText style={styles.total}>{headline}</FittedText>
        {also && <Text style={styles.also}>{also}</Text>}
      </Pressable>
      <View style={styles.balances}>
        <View style={[styles.balance, isCompact && styles.stacked]}>
          <Balance amount={shown.wallet} label={text.gift} onPress={() => open('/wallet')} />
          <WalletAction icon="plus" label={text.topUp} onPress={() => open('/wallet/recharge')} />
        </View>
        <View style={[styles.balance, isCompact && styles.stacked]}>
          <Balance amount={shown.affiliate} label={text.affiliate} onPress={() => open('/affiliate')} />
          <WalletAction icon="invite" label={text.invite} onPress={() => open('/affiliate')} />
        </View>
      </View>
    </View>
  );
}

/**
 * One half's amount with its name, both in the label because it replaces the visible text for
 * screen readers. The action button stays outside, as it has its own destination.
 */
const Balance = ({ amount, label, onPress }: { amount: string; label: string; onPress(): void }) => (
  <Pressable role="button" aria-label={`${label} ${amount}`} hitSlop={6} onPress={onPress} style={styles.amounts}>
    <FittedText style={styles.amount}>{amount}</FittedText>
    <View style={styles.label}>
      <Text style={styles.small}>{label}</Text>
      <AccountIcon name="chevron" size={12} />
    </View>
  </Pressable>
);

/** A longer amount doesn't fit beside its button. */
const LONG_AMOUNT = 7;

/**
 * `overflow: 'hidden'` cuts the artwork to the card's round corners, and `pointerEvents: 'none'`
 * keeps it from taking touches. The compact card is at least 200 high instead of 160, since each
 * button then sits under its amount. `stacked` only works after `balance` in the style list, whose
 * row direction it overrides. `maxWidth` on `amounts` keeps a long amount inside its column.
 */
const styles = StyleSheet.create({
  card: {
    minHeight: 160,
    padding: 14,
    justifyContent: 'space-between',
    overflow: 'hidden',
    borderRadius: velmoraRadius.hero,
    backgroundColor: accountColors.surface,
    boxShadow: '0 4px 16px rgba(34, 34, 34, 0.1)',
  },
  compactCard: { minHeight: 200 },
  artwork: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  picture: { ...StyleSheet.absoluteFill, opacity: 0.5 },
  glass: {
    ...StyleSheet.absoluteFill,
    borderWidth: 1,
    borderColor: accountColors.glassBorder,
    borderRadius: velmoraRadius.hero,
    backgroundColor: accountColors.glass,
  },
  heading: { flexDirection: 'row', alignItems: 'center' },
  title: { ...accountFonts.semibold, flex: 1, fontSize: 15, lineHeight: 21, color: accountColors.ink },
  small: { ...accountFonts.regular, flexShrink: 1, fontSize: 11, lineHeight: 16, color: accountColors.walletMuted },
  overview: { ...accountFonts.medium, fontSize: 10, lineHeight: 14, letterSpacing: 0.4, color: accountColors.walletMuted },
  total: { ...accountFonts.bold, fontSize: 24, lineHeight: 32, color: accountColors.ink },
  also: { ...accountFonts.medium, marginBottom: 8, fontSize: 13, lineHeight: 18, color: accountColors.ink },
  balances: { gap: 16, flexDirection: 'row' },
  balance: { flex: 1, gap: 8, flexDirection: 'row', alignItems: 'center' },
  stacked: { flexDirection: 'column', alignItems: 'flex-start' },
  amounts: { flexGrow: 1, flexShrink: 1, maxWidth: '100%' },
  amount: { ...accountFonts.semibold, fontSize: 15, lineHeight: 21, color: accountColors.ink },
  label: { gap: 2, flexDirection: 'row', alignItems: 'center' },
});
