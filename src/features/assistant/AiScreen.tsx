/*
 * Decides whether the assistant can be shown for the present account. The session store says
 * whether the saved session is restored and the customer signed in, and the owner store says
 * whether the session has ended. Until both allow it there is a spinner, and then AiPage gets the
 * owner, the sign-in state and the repository.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileAiRepository } from '@/backend/app/assistant';
import { mobileSessionStore } from '@/backend/app/session';
import { ownerStore } from '@/core/state/owner';
import { useAccountStore } from '@/core/state/useStore';
import { AiPage } from '@/features/assistant/AiPage';
import { useSignInAgain } from '@/features/auth/signInAgain';
import { aiColors } from '@/features/assistant/tokens';

/** The shopping assistant. It begins again for another customer or session. */
export function AiScreen({ repository = mobileAiRepository }) {
  const { owner, hasEnded } = useStore(ownerStore);
  useSignInAgain(hasEnded);
  // Both ids are needed, so a customer id without a session id still counts as a guest.
  const isSignedIn = useAccountStore(mobileSessionStore, ({ customerId, sessionId }) => !!customerId && !!sessionId);
  const isRestored = useAccountStore(mobileSessionStore, (state) => state.hasHydrated);
  // a conversation is private, so it isn't shown before its customer has signed in again
  if (!isRestored || hasEnded) {
    return (
      <View style={styles.waiting}>
        <ActivityIndicator accessibilityLabel="Restoring AI session" color={aiColors.ink} />
      </View>
    );
  }
  // A different owner gives a different key, so React drops the old page with its state and mounts
  // a new one.
  return <AiPage key={owner} owner={owner} authenticated={isSignedIn} repository={repository} />;
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: aiColors.surface },
});
