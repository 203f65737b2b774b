/*
 * Lets the customer say what is wrong with the puzzle and sends it through the flow. The component
 * is controlled: each change goes to the parent as a complete new draft, and the parent keeps it
 * and shows the outcome below the card. Whether a report is being sent is known to the flow,
 * whether it was sent to the draft.
 */
import { Keyboard, ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import type { CaptchaReportReason } from '@/core/contracts/authFlow';
import type { AuthFlowController } from '@/core/state/authFlowState';
import { AuthButton } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { authColors, authFonts } from '@/features/auth/tokens';
import { Choice } from '@/ui/Choice';

/**
 * Reason is null until one is chosen, which keeps Submit disabled. Once sent is true, the form
 * stays locked for as long as the parent keeps this draft.
 */
type ReportDraft = { reason: CaptchaReportReason | null; details: string; sent: boolean };
export const EMPTY_REPORT: ReportDraft = { reason: null, details: '', sent: false };

type Props = { flow: AuthFlowController; report: ReportDraft; onChange: (report: ReportDraft) => void };

export function CaptchaReportForm({ flow, report, onChange }: Props) {
  const { reason, details, sent } = report;
  // Locked during sending too, because submit() writes back the draft it started with and would
  // undo edits made in the meantime.
  const isLocked = flow.captchaReportBusy || sent;

  // A new reason also removes the message of the last failed attempt.
  const choose = (next: CaptchaReportReason) => {
    onChange({ ...report, reason: next });
    flow.clearCaptchaReportError();
  };

  const submit = async () => {
    if (!reason) return;
    Keyboard.dismiss();
    // A result of false keeps reason and details, so the customer can submit again without typing
    // anything anew.
    onChange({ ...report, sent: await flow.reportCaptcha(reason, details) });
  };

  // Taps that a control handles work while the keyboard is open; otherwise the first tap on a
  // reason or on Submit would just close it. Without a puzzle, "load_failed" is the one reason
  // that can be chosen, since the others describe a puzzle that was there.
  return (
    <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
      <Text role="heading" style={styles.title}>
        Report CAPTCHA
      </Text>
      <Text style={authStyles.body}>{'Having trouble with the puzzle?\nTell us what went wrong.'}</Text>
      <Text style={styles.label}>What happened?</Text>
      <View role="radiogroup" style={styles.reasons}>
        {REASONS.map(([code, label]) => (
          <Choice
            key={code}
            role="radio"
            label={label}
            chosen={code === reason}
            disabled={isLocked || (!flow.captcha && code !== 'load_failed')}
            onPress={() => choose(code)}
            style={styles.reason}
          >
            {({ chosen, disabled }) => (
              <>
                <View style={[styles.radio, chosen === true && styles.chosenRadio]} />
                <Text style={[authStyles.body, disabled && !chosen && styles.disabled]}>{label}</Text>
              </>
            )}
          </Choice>
        ))}
      </View>
      <Text style={styles.label}>Details (optional)</Text>
      <TextInput
        multiline
        aria-label="CAPTCHA report details"
        placeholder="Describe what happened..."
        placeholderTextColor={authColors.muted}
        value={details}
        onChangeText={(text) => onChange({ ...report, details: text })}
        maxLength={MAX_DETAILS}
        editable={!isLocked}
        style={styles.details}
      />
      <Text style={[authStyles.caption, styles.count]}>{`${details.length} / ${MAX_DETAILS}`}</Text>
      <AuthButton
        label="Submit"
        onPress={submit}
        disabled={!reason || sent}
        disabledTone="subtle"
        busy={flow.captchaReportBusy}
        busyLabel="Submitting..."
      />
    </ScrollView>
  );
}

/**
 * Used for the input's limit and for the counter, so the two agree.
 */
const MAX_DETAILS = 400;

/**
 * Pairs the code that the flow receives with the text on the screen, in the order shown.
 */
const REASONS: [CaptchaReportReason, string][] = [
  ['load_failed', 'The puzzle won’t load'],
  ['slider_unresponsive', 'The slider isn’t responding'],
  ['answer_incorrect', 'My answer was marked incorrect'],
  ['other', 'Something else'],
];

/**
 * The chosen radio needs no inner view: a border of 6 on both sides of 20 leaves a dot of 8 in the
 * background colour.
 */
const styles = StyleSheet.create({
  content: { gap: 12 },
  title: { paddingRight: 32, ...authFonts.medium, fontSize: 18, lineHeight: 24, color: authColors.ink },
  label: { ...authFonts.medium, fontSize: 14, lineHeight: 20, color: authColors.ink },
  reasons: { gap: 4 },
  reason: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 12 },
  radio: { width: 20, height: 20, borderWidth: 1.5, borderColor: authColors.ink, borderRadius: 10 },
  chosenRadio: { borderWidth: 6, borderColor: authColors.accent, backgroundColor: authColors.ink },
  disabled: { color: authColors.disabledText },
  details: {
    minHeight: 88,
    padding: 12,
    borderWidth: 1,
    borderColor: authColors.border,
    borderRadius: 6,
    ...authFonts.regular,
    fontSize: 14,
    lineHeight: 20,
    color: authColors.ink,
    textAlignVertical: 'top',
  },
  count: { textAlign: 'right' },
});
