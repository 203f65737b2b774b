import type { ComponentProps } from 'react';
import { ActivityIndicator, StyleSheet, Text } from 'react-native';
import { AuthShell } from '@/features/auth/kit/AuthShell';
import { Notice } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { authColors } from '@/features/auth/tokens';

type Props = Pick<ComponentProps<typeof AuthShell>, 'footer' | 'onBack' | 'onClose'> & {
  title: string;
  /** What a screen reader hears of the spinner; without it there is none. */
  waitingFor?: string;
  text?: string;
  message?: string | null;
};

/** While somebody else has the word: another service, the backend or the phone's storage. */
export const ProgressShell = ({ title, waitingFor, text, message, ...shell }: Props) => (
  <AuthShell {...shell} contentStyle={styles.content}>
    <Text role="heading" style={authStyles.title}>
      {title}
    </Text>
    {waitingFor && <ActivityIndicator accessibilityLabel={waitingFor} color={authColors.ink} style={styles.spinner} />}
    {text && <Text style={[authStyles.body, styles.text]}>{text}</Text>}
    <Notice text={message} />
  </AuthShell>
);

const styles = StyleSheet.create({
  content: { paddingTop: 48, gap: 24 },
  spinner: { alignSelf: 'flex-start' },
  text: { color: '#808080' },
});
