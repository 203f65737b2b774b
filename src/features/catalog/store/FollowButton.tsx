/*
 * A button that follows or unfollows a store. It does not keep the state itself: following comes
 * from the parent, a press asks the backend for the opposite, and onChange hands the answer up so
 * the parent can pass the new value down.
 */
import { ActivityIndicator, StyleSheet, Text } from 'react-native';
import type { ProductCommerceRepository } from '@/core/contracts/productCommerce';
import { texts } from '@/core/rules/texts';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useCommand } from '@/ui/hooks/useCommand';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';

type Props = {
  storeId: string;
  following: boolean;
  repository: Pick<ProductCommerceRepository, 'followStore'>;
  /** Runs instead for guests, who have to sign in first. */
  onSignIn?: () => void;
  /**
   * Called before the request, so the parent can remove an earlier error message.
   */
  onStart(): void;
  /** Gets the backend's answer. */
  onChange(now: { following: boolean }): void;
  onFailure(): void;
};

/** Shows a change only after the backend has confirmed it. */
export function FollowButton({ storeId, following, repository, onSignIn, onStart, onChange, onFailure }: Props) {
  const text = useTexts(TEXTS);
  const { run, busy } = useCommand(async () => {
    onStart();
    try {
      // Sends the wanted state, not a toggle. If following is true and the request fails, the next
      // press sends false again.
      onChange(await repository.followStore(storeId, !following));
    } catch {
      onFailure();
    }
  });
  // Matches the background: ink on accent while following, surface on ink otherwise.
  const color = following ? ink : surface;
  // Disabled while busy, so a second press can't send another request. The spinner takes the place
  // of icon and label.
  return (
    <Pressable
      role="button"
      aria-label={following ? 'Unfollow store' : 'Follow store'}
      aria-selected={following}
      aria-busy={busy}
      disabled={busy}
      hitSlop={5}
      onPress={onSignIn ?? (() => void run())}
      style={[styles.button, following && styles.following]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={surface} />
      ) : (
        <>
          <MaterialIcon name={following ? 'star' : 'star-border'} size={20} color={color} />
          <Text style={[styles.label, { color }]}>{following ? text.following : text.follow}</Text>
        </>
      )}
    </Pressable>
  );
}

const TEXTS = texts({ follow: ['Follow', '关注'], following: ['Following', '已关注'] });

const { ink, surface, accent } = commerceColors;

/**
 * The minimum sizes keep the button from collapsing around the spinner. With a hitSlop of 5, the
 * touch height is 34 + 5 + 5 = 44.
 */
const styles = StyleSheet.create({
  button: {
    minWidth: 100,
    minHeight: 34,
    paddingHorizontal: 10,
    gap: 4,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2,
    backgroundColor: ink,
  },
  following: { backgroundColor: accent },
  label: { ...commerceFonts.medium, fontSize: 14, lineHeight: 20 },
});
