/*
 * Offers the expanded grid of sign-in providers; it keeps no state and hands the chosen provider
 * to the parent, which also supplies the message and the consent.
 */
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { AuthShell } from '@/features/auth/kit/AuthShell';
import { AuthNotice } from '@/features/auth/kit/controls';
import { ProviderGrid } from '@/features/auth/kit/ProviderGrid';
import { authStyles } from '@/features/auth/kit/styles';

type Props = {
  busy: boolean;
  message: string | null;
  /**
   * Stays visible below the message, whereas on IdentifierPage a notice takes its place.
   */
  consent: ReactNode;
  onChoose: (provider: string) => void;
  onBack: () => void;
};

export const MoreOptionsPage = ({ busy, message, consent, onChoose, onBack }: Props) => (
  <AuthShell
    onBack={onBack}
    footer={
      <>
        <AuthNotice text={message} />
        {consent}
      </>
    }
  >
    <Text role="heading" style={authStyles.title}>
      More sign-in options
    </Text>
    <Text style={authStyles.caption}>Sign in with another provider</Text>
    <ProviderGrid expanded busy={busy} onPress={onChoose} />
  </AuthShell>
);
