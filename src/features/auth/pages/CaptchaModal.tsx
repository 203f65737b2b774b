/*
 * Shows the security check in a modal while the flow is in its captcha phase, and switches between
 * the puzzle and a form for reporting it. The flow owns the puzzle, its errors and the phase; this
 * component owns which view is shown and the draft of the report. It also requests a puzzle when
 * the flow needs one that nobody has loaded.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { AuthFlowController } from '@/core/state/authFlowState';
import { AuthIcon, AuthNotice } from '@/features/auth/kit/controls';
import { CaptchaPuzzle } from '@/features/auth/pages/CaptchaPuzzle';
import { CaptchaReportForm, EMPTY_REPORT } from '@/features/auth/pages/CaptchaReportForm';
import { authColors } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';

type Props = {
  flow: AuthFlowController;
  /** Called after the closing animation. */
  onClosed: () => void;
};

/** The security check before each one-time code. It opens when the flow asks for it. */
export function CaptchaModal({ flow, onClosed }: Props) {
  const [isReporting, setReporting] = useState(false);
  const isOpen = flow.phase === 'captcha';
  // Set during render, so the next check opens with the puzzle and not with the form left over
  // from the last one.
  if (isReporting && !isOpen) setReporting(false);
  // From the form this leads back to the puzzle; from the puzzle it leaves the check.
  const close = () => (isReporting ? setReporting(false) : flow.back());

  // The backend can ask for the check or for a code by itself. Then nobody has loaded a puzzle yet.
  const isMissing = isOpen ? !flow.captcha : flow.phase === 'otp' && !flow.otp;
  // Waiting for busy and error to clear keeps the effect from asking twice, or from repeating a
  // failed request endlessly. After an error the customer has to refresh.
  const isUntried = isMissing && !flow.busy && !flow.error;
  const { refreshCaptcha } = flow;
  useEffect(() => {
    if (isUntried) void refreshCaptcha();
  }, [isUntried, refreshCaptcha]);

  return (
    <ModalSurface
      label="Security check"
      visible={isOpen}
      onClose={close}
      onClosed={onClosed}
      enter="fade"
      // covers the backdrop, so that a press beside the puzzle doesn't close the check by accident
      place="full"
      backdrop={authColors.scrim}
      liftWithKeyboard
    >
      <SecurityCheck flow={flow} isReporting={isReporting} onReport={() => setReporting(true)} onClose={close} />
    </ModalSurface>
  );
}

type CheckProps = { flow: AuthFlowController; isReporting: boolean; onReport: () => void; onClose: () => void };

/**
 * Holds the draft here because the form unmounts when the customer returns to the puzzle; reason
 * and details are still there on the next visit. The puzzle is keyed by its challenge, so a new
 * one starts with the piece at the left and no image failure.
 */
function SecurityCheck({ flow, isReporting, onReport, onClose }: CheckProps) {
  const [report, setReport] = useState(EMPTY_REPORT);
  return (
    <View style={styles.window}>
      <View style={styles.card}>
        <Pressable
          role="button"
          aria-label={isReporting ? 'Close CAPTCHA report' : 'Close security check'}
          hitSlop={10}
          onPress={onClose}
          style={styles.close}
        >
          <AuthIcon source={authAssets.close} />
        </Pressable>
        {isReporting ? (
          <CaptchaReportForm flow={flow} report={report} onChange={setReport} />
        ) : (
          <CaptchaPuzzle key={flow.captcha?.challengeId} flow={flow} onReport={onReport} />
        )}
      </View>
      {isReporting && (
        <View style={styles.outcome}>
          <AuthNotice text={report.sent ? 'Thanks for your feedback' : flow.captchaReportError} success={report.sent} />
        </View>
      )}
    </View>
  );
}

/**
 * The close button floats above the card's content, and the headings inside leave 32 free on the
 * right for it.
 */
const styles = StyleSheet.create({
  window: { flex: 1, padding: 16, gap: 16, alignItems: 'center', justifyContent: 'center' },
  card: {
    width: '100%',
    maxWidth: 370,
    maxHeight: '90%',
    flexShrink: 1,
    padding: 16,
    borderRadius: 16,
    backgroundColor: authColors.surface,
  },
  close: { position: 'absolute', top: 16, right: 16, zIndex: 1 },
  outcome: { width: '100%', maxWidth: 370 },
});
