/*
 * Shows the referral code and the referral link in one card and the share tools in a second one.
 * Both rows and the tools copy through the same `useCopy`, but only the link can also be sent
 * through the share function of the platform.
 */
import { StyleSheet, View } from 'react-native';
import type { AffiliateDashboard } from '@/core/contracts/affiliate';
import { affiliateCopy } from '@/features/account/affiliate/affiliateCopy';
import { ReferralRow } from '@/features/account/affiliate/ReferralRow';
import { ShareTools } from '@/features/account/affiliate/ShareTools';
import { shareText } from '@/platform/share';
import { VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors } from '@/ui/brand/tokens';
import { useCopy } from '@/ui/hooks/useCopy';
import { useTexts } from '@/ui/hooks/useTexts';

/** The customer's code and link, and ways to share the link. */
export function ReferralCard({ dashboard: { referralCode, referralUrl } }: { dashboard: AffiliateDashboard }) {
  const copy = useTexts(affiliateCopy);
  // `isCopied` is asked about a text and not about a button. So the link row asks about the very
  // text that the share tools copy as well.
  const { copy: copyText, isCopied } = useCopy();
  // What is shared is a sentence with the link in it, while copying takes the bare link. A
  // rejected share is dropped on purpose, since nothing on the card depends on its result.
  const shareLink = () => void shareText(copy.shareMessage(referralUrl)).catch(() => {});
  return (
    <>
      <VelmoraCard>
        <ReferralRow
          icon="person-add"
          label={copy.referralCode}
          value={referralCode}
          copyLabel={copy.copyReferralCode}
          copied={isCopied(referralCode)}
          onCopy={() => copyText(referralCode)}
        />
        <View style={styles.divider} />
        <ReferralRow
          icon="link"
          label={copy.referralLink}
          value={referralUrl}
          copyLabel={copy.copyReferralLink}
          copied={isCopied(referralUrl)}
          onCopy={() => copyText(referralUrl)}
          onShare={shareLink}
          shareLabel={copy.shareLink}
          shareAccessibilityLabel={copy.shareReferralLink}
        />
      </VelmoraCard>
      <VelmoraCard title={copy.shareToolsTitle}>
        <ShareTools disabled={!referralUrl} onPress={() => copyText(referralUrl)} />
      </VelmoraCard>
    </>
  );
}

const styles = StyleSheet.create({ divider: { height: 1, backgroundColor: velmoraColors.border } });
