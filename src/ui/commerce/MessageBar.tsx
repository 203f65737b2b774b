import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { Pressable } from '@/ui/Pressable';

type Props = {
  message: string;
  /** What the customer can do about it, such as "Undo". */
  action?: { label: string; onPress(): void; disabled?: boolean };
  /** How long the message stays, in milliseconds. The time starts again with every message. */
  showsFor?: number;
  onEnd?(): void;
};

/** A short message within a page, with an action next to it. */
export function MessageBar({ message, action, showsFor, onEnd }: Props) {
  const end = useEffectEvent(() => onEnd?.());
  useEffect(() => {
    if (showsFor === undefined) return undefined;
    const timer = setTimeout(end, showsFor);
    return () => clearTimeout(timer);
  }, [message, showsFor]);
  return (
    <View aria-live="polite" style={styles.bar}>
      <Text style={styles.message}>{message}</Text>
      {action && (
        <Pressable role="button" hitSlop={12} disabled={action.disabled} onPress={action.onPress}>
          <Text style={styles.action}>{action.label}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    margin: 12,
    padding: 14,
    gap: 14,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: commerceColors.ink,
  },
  message: { flex: 1, ...commerceFonts.regular, fontSize: 14, lineHeight: 20, color: commerceColors.surface },
  action: { ...commerceFonts.semibold, fontSize: 14, lineHeight: 20, color: commerceColors.accent },
});
