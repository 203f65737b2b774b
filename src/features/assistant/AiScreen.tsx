import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { mobileAiRepository } from '@/backend/app/assistant';
import { mobileSessionStore } from '@/backend/app/session';
import { useAccountStore } from '@/core/state/useStore';
import { AiPage } from '@/features/assistant/AiPage';
import { aiColors } from '@/features/assistant/tokens';

/** The shopping assistant. It begins again for another customer or session. */
export function AiScreen({ repository = mobileAiRepository }) {
  const customer = useAccountStore(mobileSessionStore, (state) => state.customerId);
  const session = useAccountStore(mobileSessionStore, (state) => state.sessionId);
  const isRestored = useAccountStore(mobileSessionStore, (state) => state.hasHydrated);
  if (!isRestored) {
    return (
      <View style={styles.waiting}>
        <ActivityIndicator accessibilityLabel="Restoring AI session" color={aiColors.ink} />
      </View>
    );
  }
  const owner = `${customer ?? 'guest'}:${session ?? 'anonymous'}`;
  return <AiPage key={owner} owner={owner} authenticated={!!customer && !!session} repository={repository} />;
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: aiColors.surface },
});
