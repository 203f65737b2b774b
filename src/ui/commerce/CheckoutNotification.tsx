/*
 * Shows a message that floats above the bottom of a screen, slides in, and can close itself. The
 * parent owns the message: `onDismiss` only asks it to take the component away. One effect runs
 * both the slide and the timer, so a new message restarts the two together, while a new handler
 * alone restarts neither.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { Image } from '@/platform/image';
import { pictures } from '@/ui/assets/picture';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { Pressable } from '@/ui/Pressable';

const DISMISS_AFTER_MS = 4500;

export const checkoutNotificationIcons = pictures({
  error: require('@assets/toast/error.svg'),
  success: require('@assets/toast/success.svg'),
});

type Props = {
  message: string;
  tone?: 'error' | 'success';
  /** The distance from the bottom edge, for screens with a bar there. */
  bottom?: number;
  onRetry?: () => void;
  /** If set, the message closes by itself after a while. */
  onDismiss?: () => void;
};

/**
 * With `onRetry`, the message is a button and a press only retries. Without it, the message is an
 * alert and a press dismisses it early, if `onDismiss` is set.
 */
export function CheckoutNotification({ message, tone = 'error', bottom = 106, onRetry, onDismiss }: Props) {
  const translateY = useEntrance(message, onDismiss);
  // Larger text fits fewer words on a line, so the line limit grows with it: 3 lines at a scale of
  // 1, and 4 at 1.3, as 3.9 is rounded up.
  const { fontScale } = useWindowDimensions();
  return (
    <View style={[styles.place, { bottom }]}>
      <Animated.View style={[styles.width, { transform: [{ translateY }] }]}>
        <Pressable
          role={onRetry ? 'button' : 'alert'}
          aria-live="polite"
          aria-label={onRetry ? `${message} Try again` : message}
          onPress={onRetry ?? onDismiss}
          style={[styles.toast, styles[tone]]}
        >
          <Image source={checkoutNotificationIcons[tone]} style={styles.icon} />
          <Text numberOfLines={Math.ceil(3 * fontScale)} style={[styles.message, tone === 'error' && styles.errorMessage]}>
            {message}
          </Text>
        </Pressable>
      </Animated.View>
    </View>
  );
}

/** Starts the animation and the timer again for every new message. */
function useEntrance(message: string, onDismiss?: () => void) {
  // The function makes the animated value once; the same one then serves every message.
  const [translateY] = useState(() => new Animated.Value(16));
  // The timer calls the handler of the latest render, so a parent can pass a new inline function
  // each time without restarting the effect.
  const dismiss = useEffectEvent(() => onDismiss?.());
  // Only whether there is a handler counts as a dependency, not which one.
  const passing = Boolean(onDismiss);
  useEffect(() => {
    // A component that is already on screen has ended at 0, so it must go back to 16 before it can
    // slide in again.
    translateY.setValue(16);
    const entrance = Animated.timing(translateY, {
      toValue: 0,
      duration: 180,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: Platform.OS !== 'web',
    });
    entrance.start();
    // Without a handler no timer is set, and `clearTimeout(undefined)` in the cleanup does
    // nothing.
    const timer = passing ? setTimeout(dismiss, DISMISS_AFTER_MS) : undefined;
    return () => {
      entrance.stop();
      clearTimeout(timer);
    };
  }, [message, passing, translateY]);
  return translateY;
}

/**
 * The error box has 1 less padding on each side to make up for its border, so both tones take the
 * same space: 15 + 1 = 16 across and 7 + 1 = 8 down. `box-none` lets touches beside the message
 * reach the screen below.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', left: 16, right: 16, zIndex: 20, alignItems: 'center', pointerEvents: 'box-none' },
  width: { width: '100%', maxWidth: 370 },
  toast: {
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 8,
    gap: 16,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 2,
  },
  error: {
    paddingHorizontal: 15,
    paddingVertical: 7,
    borderWidth: 1,
    borderColor: commerceColors.danger,
    backgroundColor: '#FACCCC',
  },
  success: { backgroundColor: 'rgba(0,0,0,0.8)' },
  icon: { width: 18, height: 18 },
  message: { flex: 1, ...commerceFonts.regular, fontSize: 12, lineHeight: 16, color: commerceColors.surface },
  errorMessage: { color: commerceColors.danger },
});
