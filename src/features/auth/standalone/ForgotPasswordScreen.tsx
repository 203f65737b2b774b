/*
 * Shows a page with a single e-mail field that asks the repository for a password reset link.
 * Pressing the button runs the request through `useCommand`, and the command's `busy`, `failure`
 * and `done` decide what is drawn. After a failure the form stays, with the address still in it.
 * After a success the form gives way to an `Outcome` that leads back to the sign-in page. The
 * picture, the heading and the note at the end are shown in both cases.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import { Heading, Outcome, toSignIn } from '@/features/auth/standalone/accountFormParts';
import { VelmoraButton, VelmoraField, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraColors, velmoraRadius, velmoraSpacing, velmoraTypography } from '@/ui/brand/tokens';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { VelmoraSubHeader } from '@/ui/brand/VelmoraSubHeader';
import { useCommand } from '@/ui/hooks/useCommand';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

/**
 * Only the one function that the page calls is required, so a test can pass a plain object instead
 * of the app's repository.
 */
type Props = { repository?: Pick<typeof mobileRepositories.auth, 'requestPasswordReset'> };

/** Requests a reset e-mail. The sign-in page has its own way to do this. */
export function ForgotPasswordScreen({ repository = mobileRepositories.auth }: Props) {
  // Kept exactly as typed and trimmed only where it is used. It must outlive the form, because the
  // outcome repeats the address after the fields are gone.
  const [email, setEmail] = useState('');
  const request = useCommand(() => repository.requestPasswordReset({ email: email.trim() }));
  const send = () => {
    // The promise is dropped on purpose, since the page reads the result from `request` when it is
    // drawn again.
    if (email.includes('@')) void request.run();
  };

  return (
    <VelmoraScreen contentContainerStyle={styles.page}>
      <VelmoraSubHeader title="Velmora" />
      <Envelope />
      <Heading title="Reset your password">Enter your email address and we'll send you a link to reset your password.</Heading>
      {request.done ? (
        <Outcome
          icon="mark-email-read"
          title="Check your inbox"
          text={`Reset instructions were requested for ${email.trim()}.`}
          action="Back to sign in"
        />
      ) : (
        <>
          <VelmoraField
            label="Email"
            placeholder="Enter your email address"
            inputMode="email"
            autoComplete="email"
            autoCapitalize="none"
            value={email}
            onChangeText={setEmail}
          />
          <VelmoraFormError>{request.failure && 'The reset request could not be sent. Try again.'}</VelmoraFormError>
          <VelmoraButton large disabled={request.busy} onPress={send}>
            {request.busy ? 'Sending…' : 'Send reset link'}
          </VelmoraButton>
          <Pressable role="link" hitSlop={8} onPress={toSignIn} style={styles.back}>
            <MaterialIcon name="arrow-back" size={18} color={velmoraColors.ink} />
            <Text style={styles.backLabel}>Back to sign in</Text>
          </Pressable>
        </>
      )}
      <SecurityNote />
    </VelmoraScreen>
  );
}

/**
 * Decoration only, so it is hidden from screen readers, which could otherwise read out the stars.
 * The lock lies over the lower edge of the envelope because its style is positioned absolutely
 * within that view.
 */
const Envelope = () => (
  <View aria-hidden style={styles.scene}>
    <MaterialIcon name="auto-awesome" size={18} color={velmoraColors.accent} style={styles.sparkle} />
    <View style={styles.envelope}>
      <MaterialIcon name="mail" size={96} color={velmoraColors.accent} />
      <View style={styles.lock}>
        <MaterialIcon name="lock" size={18} color={velmoraColors.ink} />
        <Text style={styles.stars}>****</Text>
      </View>
    </View>
    <MaterialIcon name="send" size={28} color={velmoraColors.ink} style={styles.plane} />
    <MaterialIcon name="auto-awesome" size={14} color={velmoraColors.accentPressed} />
  </View>
);

const SecurityNote = () => (
  <View style={styles.note}>
    <MaterialIcon name="verified-user" size={22} color={velmoraColors.success} />
    <View style={styles.noteTexts}>
      <Text style={styles.noteTitle}>Your security is our priority</Text>
      <Text style={styles.noteText}>
        We will never ask for your password. Velmora support will never contact you to request your password or verification
        codes.
      </Text>
    </View>
  </View>
);

/**
 * The row of the picture centres its icons, so a bottom margin lifts an icon by half its size: 64
 * raises the sparkle by 32, and 48 raises the plane by 24. In the note, `flex: 1` keeps the texts
 * in the width beside the icon, where they wrap.
 */
const styles = StyleSheet.create({
  page: { gap: velmoraSpacing[4] },
  scene: {
    height: 140,
    gap: velmoraSpacing[3],
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: velmoraRadius.hero,
    backgroundColor: velmoraColors.accentSoft,
  },
  sparkle: { marginBottom: 64 },
  envelope: { alignItems: 'center', justifyContent: 'center' },
  lock: {
    position: 'absolute',
    bottom: 4,
    paddingHorizontal: velmoraSpacing[2],
    gap: velmoraSpacing[1],
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.surface,
  },
  stars: { ...velmoraTypography.label, color: velmoraColors.ink },
  plane: { marginBottom: 48, transform: [{ rotate: '-24deg' }] },
  back: { gap: 6, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  backLabel: { ...velmoraTypography.body, fontWeight: '700', color: velmoraColors.ink },
  note: {
    padding: velmoraSpacing[3],
    gap: velmoraSpacing[3],
    flexDirection: 'row',
    borderRadius: velmoraRadius.lg,
    backgroundColor: velmoraColors.successSoft,
  },
  noteTexts: { flex: 1, gap: 2 },
  noteTitle: { ...velmoraTypography.body, fontWeight: '700', color: velmoraColors.ink },
  noteText: { ...velmoraTypography.label, fontWeight: '400', color: velmoraColors.secondary },
});
