/*
 * Shows the step where a one-time code is typed, and sends the code as soon as it is complete.
 * Only the typed text is local state; expiry, the resend countdown and the choice of buttons are
 * worked out again at each render from the flow and the clock. Typing goes through `enter`, which
 * clears the old error and may submit. The result comes back through the flow's `error`,
 * `errorCode` and `busy`, which decide what the footer says and whether the input stays usable.
 */
import { type Ref, useState } from 'react';
import { Keyboard, StyleSheet, Text, type TextInputInstance, View } from 'react-native';
import { readDate } from '@/core/rules/dates';
import type { AuthFlowController } from '@/core/state/authFlowState';
import { AuthShell } from '@/features/auth/kit/AuthShell';
import { CodeInput } from '@/features/auth/kit/CodeInput';
import { AuthButton, AuthNotice } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { Identity } from '@/features/auth/pages/Identity';
import { mustStartAgain } from '@/features/auth/pages/startAgain';
import { useClock } from '@/ui/hooks/useClock';
import { Pressable } from '@/ui/Pressable';

type Props = {
  flow: AuthFlowController;
  message: string | null;
  codeInput: Ref<TextInputInstance>;
  onClose: () => void;
};

/** Asks for the one-time code. Give it a new `key` for every code that is sent. */
export function VerificationPage({ flow, message, codeInput, onClose }: Props) {
  const { channel, busy, otp, error, errorCode } = flow;
  const [code, setCode] = useState('');
  const now = useClock(flow.phase === 'otp');
  // Seconds until a new code may be requested. The resend button stays disabled while this is
  // above 0.
  const wait = secondsUntil(otp?.resendAvailableAt, now);
  // The code counts as expired by the backend's answer or by the clock, whichever comes first. The
  // comparison is negated so that a date that reads as NaN also counts as expired. Without an
  // `otp` only the error code can say so.
  const isExpired = errorCode === 'otp_expired' || (otp !== null && !(readDate(otp.expiresAt) > now));
  const isLimited = errorCode === 'rate_limited';
  const startAgain = mustStartAgain(flow);
  // Sending the same six characters again makes sense only if the failure wasn't about the code,
  // its age, a limit or an ended attempt.
  const canRetry = error && code.length === 6 && !startAgain && !isExpired && !isLimited && errorCode !== 'otp_invalid';
  // The message from the parent wins over the flow's error, and the expiry text appears when
  // neither is set.
  const problem = message ?? error ?? (isExpired ? 'Code expired. Request a new code to continue.' : null);

  const enter = (typed: string) => {
    setCode(typed);
    flow.clearError();
    if (typed.length < 6) return;
    Keyboard.dismiss();
    // Passes `typed`, because `code` still holds the previous text until the next render.
    void flow.submitOtp(typed);
  };

  return (
    <AuthShell onClose={onClose} footer={<AuthNotice text={problem ?? progress(flow)} success={!problem} />}>
      <Text role="heading" style={authStyles.title}>
        Verification
      </Text>
      <View>
        <Text style={authStyles.body}>Enter the code sent to your {channel}</Text>
        <Pressable role="button" disabled={wait > 0 || busy} hitSlop={8} onPress={flow.resendOtp} style={styles.resend}>
          <Text style={[authStyles.body, !busy && styles.resendText]}>
            {busy ? 'Verifying your code...' : wait > 0 ? `Resend code in ${wait}s` : 'Resend code'}
          </Text>
        </Pressable>
      </View>
      <Identity state={flow} />
      <Text style={authStyles.caption}>Verification code</Text>
      <CodeInput
        ref={codeInput}
        value={code}
        onChange={enter}
        disabled={busy || isExpired || isLimited}
        invalid={(error !== null && !isLimited) || isExpired}
      />
      <Text style={authStyles.caption}>
        {channel === 'phone'
          ? 'Your code arrives by SMS. Delivery may take a moment.'
          : 'Your code arrives by email. Check your spam folder if needed.'}
      </Text>
      {startAgain && <AuthButton secondary label="Start again" onPress={flow.back} />}
      {canRetry && <AuthButton secondary label="Try verification again" busy={busy} onPress={() => void flow.submitOtp(code)} />}
    </AuthShell>
  );
}

function progress({ busy, otpDeliveryCount }: AuthFlowController): string {
  if (busy) return 'Verifying code...';
  return otpDeliveryCount > 1 ? 'New verification code sent' : 'Verification code sent';
}

function secondsUntil(moment: string | undefined, now: number): number {
  // Rounds up, so 1200 ms left shows as 2 and the button doesn't open early. A past moment gives
  // 0, and so does NaN, because it fails the comparison below.
  const seconds = Math.ceil((readDate(moment ?? '') - now) / 1000);
  return seconds > 0 ? seconds : 0;
}

const styles = StyleSheet.create({
  resend: { alignSelf: 'flex-start' },
  resendText: { color: '#CC0000' },
});
