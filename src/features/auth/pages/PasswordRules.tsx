/*
 * Shows two password rules as a checklist, worked out again from the text on each render. The
 * first rule is the same everywhere, and registration decides the second. It only displays: the
 * page with the button does its own check.
 */
import { StyleSheet, Text, View } from 'react-native';
import { passwordRules, registrationPasswordPolicy } from '@/core/rules/authInput';
import { AuthIcon } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { authColors } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';

type Props = {
  password: string;
  /** False for a password reset, which has fewer rules. */
  registration?: boolean;
};

export function PasswordRules({ password, registration = true }: Props) {
  const { length, mixed } = passwordRules(password);
  // An empty text is within the limit too, but it would show as passed before anything is typed. A
  // text of exactly maxLength passes.
  const isShortEnough = password !== '' && password.length <= registrationPasswordPolicy.maxLength;
  return (
    <View role="list" style={styles.box}>
      <Rule text="At least 8 characters" passed={length} />
      {registration ? (
        <Rule text="Mixture of letters and numbers" passed={mixed} />
      ) : (
        <Rule text="No more than 128 characters" passed={isShortEnough} />
      )}
    </View>
  );
}

/**
 * The label says "met" or "not met" in words, because on screen only the icon tells them apart.
 */
const Rule = ({ text, passed }: { text: string; passed: boolean }) => (
  <View role="listitem" aria-label={`${text}: ${passed ? 'met' : 'not met'}`} style={styles.rule}>
    <AuthIcon source={passed ? authAssets.rulePassed : authAssets.rule} width={14} />
    <Text style={authStyles.caption}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  box: { padding: 12, gap: 8, borderRadius: 6, backgroundColor: authColors.surfaceMuted },
  rule: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
