/*
 * Shows a registration form and sends it once all its conditions hold. The fields live in separate
 * states, from which `canSend` is worked out anew on each drawing, so the button follows every
 * keystroke. The command sends the trimmed name and address with the unchanged password. A failure
 * leaves the form filled in for another attempt, and a success replaces it with an `Outcome` that
 * leads to the sign-in page. Registering here doesn't open the account's pages itself; the
 * customer is asked to sign in.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import { AuthFooter, Heading, Outcome, PasswordRequirement, toSignIn } from '@/features/auth/standalone/accountFormParts';
import { Image } from '@/platform/image';
import { VELMORA_MASCOT_SOURCE } from '@/ui/assets/brand';
import { VelmoraButton, VelmoraField, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraSpacing, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { Choice } from '@/ui/Choice';
import { useCommand } from '@/ui/hooks/useCommand';
import { MaterialIcon } from '@/ui/MaterialIcon';

/**
 * Narrowed to the one function in use, so that a test can hand over an object with just
 * `register`.
 */
type Props = { repository?: Pick<typeof mobileRepositories.auth, 'register'> };

/** Registers with e-mail and password on one page. The sign-in page does it in steps. */
export function RegisterScreen({ repository = mobileRepositories.auth }: Props) {
  const [displayName, setDisplayName] = useState('');
  // Stays in state after the form has gone, because the outcome names the trimmed address to sign
  // in with.
  const [email, setEmail] = useState('');
  // Not trimmed anywhere: spaces count towards the eight characters and are sent as typed.
  // Trimming it in one place only would register a password other than the one that was confirmed.
  const [password, setPassword] = useState('');
  // Only compared with the password and never sent. The message about a mismatch depends on the
  // password being filled, so it already appears while this field is still empty.
  const [confirmation, setConfirmation] = useState('');
  // Consent only unlocks the button. It isn't part of what `register` receives.
  const [accepted, setAccepted] = useState(false);
  // All five conditions must hold. The name is measured after trimming, so " A " counts as one
  // character and fails, while " Al " counts as two and passes. "abcdefgh" is long enough although
  // it meets just one of the four points of the advice, and a password of 21 characters passes as
  // well.
  const canSend =
    displayName.trim().length >= 2 && email.includes('@') && password.length >= 8 && confirmation === password && accepted;

  // Name and address are trimmed here in the same way as in the check and in the outcome, so " Al
  // " is sent as "Al".
  const register = useCommand(() => repository.register({ displayName: displayName.trim(), email: email.trim(), password }));

  return (
    <VelmoraScreen contentContainerStyle={styles.page}>
      <VelmoraSubHeader title="Velmora" />
      <Banner />
      <Heading title="Create your account">
        {'Join Velmora and shop from China.\nWe handle the rest—secure, fast, and worldwide.'}
      </Heading>
      {register.done ? (
        <Outcome
          icon="check-circle"
          title="Account created"
          text={`Sign in with ${email.trim()} to continue.`}
          action="Continue to sign in"
        />
      ) : (
        <>
          <VelmoraField
            label="Display name"
            placeholder="Enter your display name"
            autoComplete="name"
            value={displayName}
            onChangeText={setDisplayName}
          />
          <VelmoraField
            label="Email"
            placeholder="Enter your email address"
            inputMode="email"
            autoComplete="email"
            autoCapitalize="none"
            value={email}
            onChangeText={setEmail}
          />
          <VelmoraField
            label="Password"
            placeholder="Create a password"
            secureTextEntry
            autoComplete="new-password"
            value={password}
            onChangeText={setPassword}
          />
          <VelmoraField
            label="Confirm password"
            placeholder="Confirm your password"
            secureTextEntry
            value={confirmation}
            onChangeText={setConfirmation}
          />
          <PasswordAdvice password={password} />
          <Consent accepted={accepted} onPress={() => setAccepted(!accepted)} />
          <VelmoraFormError>{password && password !== confirmation ? 'Passwords do not match.' : ''}</VelmoraFormError>
          <VelmoraFormError>{register.failure && 'Registration could not be completed. Check your details.'}</VelmoraFormError>
          <VelmoraButton large disabled={!canSend || register.busy} onPress={() => void register.run()}>
            {register.busy ? 'Creating account…' : 'Create account'}
          </VelmoraButton>
          <AuthFooter copy="Already have an account?" action="Sign in" onPress={toSignIn} />
        </>
      )}
    </VelmoraScreen>
  );
}

/**
 * Hidden from screen readers because it is decoration. The mascot is 120 high in a banner of 140,
 * which leaves 10 above and below, so a larger mascot needs a higher banner.
 */
const Banner = () => (
  <View aria-hidden style={styles.banner}>
    <MaterialIcon name="public" size={34} color={velmoraColors.accentPressed} />
    <MaterialIcon name="flight" size={28} color={velmoraColors.ink} style={styles.plane} />
    <Image source={VELMORA_MASCOT_SOURCE} contentFit="contain" style={styles.mascot} />
    <MaterialIcon name="inventory-2" size={32} color={velmoraColors.accentPressed} />
  </View>
);

/** Only a recommendation: any eight characters are accepted. */
const PasswordAdvice = ({ password }: { password: string }) => (
  <View style={styles.advice}>
    <Text style={styles.adviceTitle}>Password must include:</Text>
    <View style={styles.requirements}>
      <PasswordRequirement label="8–20 characters" ok={password.length >= 8 && password.length <= 20} />
      <PasswordRequirement label="One uppercase letter" ok={/[A-Z]/.test(password)} />
      <PasswordRequirement label="One number" ok={/[0-9]/.test(password)} />
      <PasswordRequirement label="One special character" ok={/[^A-Za-z0-9]/.test(password)} />
    </View>
  </View>
);

/**
 * Holds no state: the parent flips `accepted` and passes it back. The box and the sentence lie
 * inside the same `Choice`, so the checkbox is as wide as the row and not just the small square.
 * Its label is given separately as a short text.
 */
const Consent = ({ accepted, onPress }: { accepted: boolean; onPress: () => void }) => (
  <Choice role="checkbox" label="Accept terms and privacy policy" chosen={accepted} onPress={onPress} style={styles.consent}>
    <View style={[styles.box, accepted && styles.checkedBox]}>
      {accepted && <MaterialIcon name="check" size={16} color={velmoraColors.ink} />}
    </View>
    <Text style={styles.sentence}>
      I have read and agree to the <Text style={styles.link}>Terms of Service</Text> and{' '}
      <Text style={styles.link}>Privacy Policy</Text>.
    </Text>
  </Choice>
);

/**
 * The requirements have a gap between rows only. Each is half as wide as the row, so a gap between
 * columns would make two of them too wide together and put each on a line of its own. The plane's
 * margin of 56 lifts it by 28, because the banner centres its icons.
 */
const styles = StyleSheet.create({
  page: { gap: velmoraSpacing[4] },
  banner: {
    height: 140,
    gap: velmoraSpacing[4],
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: velmoraRadius.hero,
    backgroundColor: velmoraColors.accentSoft,
  },
  mascot: { width: 120, height: 120 },
  plane: { marginBottom: 56 },
  advice: {
    padding: velmoraSpacing[3],
    gap: velmoraSpacing[2],
    borderRadius: velmoraRadius.lg,
    backgroundColor: velmoraColors.surfaceMuted,
  },
  adviceTitle: { ...velmoraTypography.label, color: velmoraColors.ink },
  requirements: { rowGap: velmoraSpacing[2], flexDirection: 'row', flexWrap: 'wrap' },
  consent: { gap: velmoraSpacing[3], flexDirection: 'row', alignItems: 'center' },
  box: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.borderStrong,
    borderRadius: velmoraRadius.sm,
    backgroundColor: velmoraColors.surface,
  },
  checkedBox: { borderColor: velmoraColors.accent, backgroundColor: velmoraColors.accent },
  sentence: { ...velmoraTypography.body, flex: 1, color: velmoraColors.secondary },
  link: { fontWeight: '700', color: velmoraColors.ink, textDecorationLine: 'underline' },
});
