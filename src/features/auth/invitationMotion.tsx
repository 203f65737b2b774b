/*
 * Plays the looping motion of the reward card. One `Animated.Value` runs from 0 to 1, and each
 * `InvitationMotion` turns it into the opacity and transform of its own layer. All layers that
 * receive the same value stay in step without timers of their own.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, Platform, type StyleProp, type ViewStyle } from 'react-native';
import { invitationKeyframes, invitationMotion } from '@/features/auth/invitationKeyframes';
import { useInFront } from '@/ui/hooks/useInFront';
import { useReducedMotion } from '@/ui/hooks/useReducedMotion';

/** Runs from 0 to 1 repeatedly while the card is visible, unless the customer has asked for less motion. */
export function useInvitationTimeline(): Animated.Value {
  // Created once and kept, so that the layers stay connected to the same value after a render.
  const [progress] = useState(() => new Animated.Value(0));
  const isRunning = !useReducedMotion();
  const isInFront = useInFront();
  useEffect(() => {
    // When nothing runs, the layers rest at their first keyframe, not wherever the loop stopped.
    progress.setValue(0);
    if (!isRunning || !isInFront) return undefined;
    const { durationMs: duration } = invitationMotion;
    const once = Animated.timing(progress, {
      toValue: 1,
      duration,
      easing: Easing.linear,
      useNativeDriver: Platform.OS !== 'web',
      isInteraction: false,
    });
    const loop = Animated.loop(once);
    loop.start();
    return () => loop.stop();
  }, [progress, isRunning, isInFront]);
  return progress;
}

type Props = { nodeId: string; progress: Animated.Value; style?: StyleProp<ViewStyle>; children: ReactNode };

/** Moves one picture of the reward card. */
export function InvitationMotion({ nodeId, progress, style, children }: Props) {
  // An id without tracks gives no motion, but the `transform` below still replaces one in `style`.
  const { opacity, translate, rotate, scale } = invitationMotion.nodes.get(nodeId) ?? {};
  const at = (...keyframes: Parameters<typeof invitationKeyframes>) => progress.interpolate(invitationKeyframes(...keyframes));
  // Translation comes before rotation, so a coin moves along the axes of the screen and not along
  // its own tilted ones.
  const moving = {
    ...(opacity && { opacity: at(opacity) }),
    transform: [
      ...(translate ? [{ translateX: at(translate) }, { translateY: at(translate, 1) }] : []),
      ...(rotate ? [{ rotate: at(rotate, 0, true) }] : []),
      ...(scale ? [{ scaleX: at(scale) }, { scaleY: at(scale, 1) }] : []),
    ],
  };
  return <Animated.View style={[style, moving, { pointerEvents: 'none' }]}>{children}</Animated.View>;
}
