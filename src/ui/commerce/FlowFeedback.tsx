import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Action } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';

type Props = {
  page: string;
  status: string;
  title: string;
  description: string;
  action?: string;
  onAction?: () => void;
  /** Adds a second button that goes back. The arrow in the header does the same then. */
  onBack?: () => void;
  busy?: boolean;
};

/** Replaces the page while a step of a purchase is loading, has failed or needs attention. */
export function FlowFeedback({
  page,
  status,
  title,
  description,
  action = 'Back',
  onAction,
  onBack,
  busy = false,
}: Props) {
  const bottom = useFixedFooterSpace();
  return (
    <View style={ui.page}>
      <CommerceHeader title={page} titleStyle={styles.page} onBack={onBack ?? onAction} />
      <View style={styles.content}>
        <Text style={styles.status}>{status}</Text>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.description}>{description}</Text>
        {busy && <ActivityIndicator color={commerceColors.ink} style={styles.spinner} />}
      </View>
      <View style={[styles.buttons, { paddingBottom: bottom + 16 }]}>
        {onBack && (
          <Pressable role="button" onPress={onBack} style={styles.back}>
            <Text style={styles.backText}>Back</Text>
          </Pressable>
        )}
        <Action
          label={action}
          // a busy page with no other button must not lock the customer in
          disabled={busy && action !== 'Back'}
          onPress={onAction}
          style={styles.action}
          textStyle={styles.actionText}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { fontSize: 20, lineHeight: 28 },
  content: { flex: 1, padding: 16, paddingTop: 70, gap: 16 },
  status: { ...commerceFonts.semibold, fontSize: 14, lineHeight: 20, color: commerceColors.muted },
  title: { ...commerceFonts.semibold, fontSize: 18, lineHeight: 22, color: commerceColors.ink },
  description: { ...commerceFonts.regular, fontSize: 14, lineHeight: 20, color: commerceColors.muted },
  spinner: { alignSelf: 'flex-start' },
  buttons: { padding: 16, gap: 8, flexDirection: 'row' },
  // both buttons have the same width, whatever the length of their texts
  back: {
    flex: 1,
    flexBasis: 0,
    paddingHorizontal: 16,
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: commerceColors.divider,
  },
  backText: { ...commerceFonts.regular, fontSize: 16, lineHeight: 24, color: commerceColors.muted },
  action: { flex: 1, flexBasis: 0, borderRadius: 10 },
  actionText: { fontSize: 16, lineHeight: 24 },
});
