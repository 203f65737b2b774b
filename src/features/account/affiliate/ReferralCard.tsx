import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AffiliateDashboard } from '@/core/contracts/affiliate';
import { affiliateCopy } from '@/features/account/affiliate/affiliateCopy';
import { ReferralRow } from '@/features/account/affiliate/ReferralRow';
import { ShareTools } from '@/features/account/affiliate/ShareTools';
import { writeClipboard } from '@/platform/clipboard';
import { shareText } from '@/platform/share';
import { VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

/** The customer's code and link, and ways to share the link. */
export function ReferralCard({ dashboard: { referralCode, referralUrl } }: { dashboard: AffiliateDashboard }) {
  const copy = useTexts(affiliateCopy);
  // a new object for each copy, so that its mark stays for the whole time
  const [copied, setCopied] = useState<{ text: string }>();
  useEffect(() => {
    if (!copied) return undefined;
    const timer = setTimeout(() => setCopied(undefined), 1600);
    return () => clearTimeout(timer);
  }, [copied]);
  const copyText = (text: string) => () => {
    writeClipboard(text).then(
      () => setCopied({ text }),
      () => {},
    );
  };
  const shareLink = () => void shareText(copy.shareMessage(referralUrl)).catch(() => {});
  return (
    <>
      <VelmoraCard>
        <ReferralRow
          icon="person-add"
          label={copy.referralCode}
          value={referralCode}
          copyLabel={copy.copyReferralCode}
          copied={!!referralCode && copied?.text === referralCode}
          onCopy={copyText(referralCode)}
        />
        <View style={styles.divider} />
        <ReferralRow
          icon="link"
          label={copy.referralLink}
          value={referralUrl}
          copyLabel={copy.copyReferralLink}
          copied={!!referralUrl && copied?.text === referralUrl}
          onCopy={copyText(referralUrl)}
          onShare={shareLink}
          shareLabel={copy.shareLink}
          shareAccessibilityLabel={copy.shareReferralLink}
        />
      </VelmoraCard>
      <VelmoraCard title={copy.shareToolsTitle}>
        <ShareTools disabled={!referralUrl} onPress={copyText(referralUrl)} />
      </VelmoraCard>
    </>
  );
}

const styles = StyleSheet.create({ divider: { height: 1, backgroundColor: velmoraColors.border } });
