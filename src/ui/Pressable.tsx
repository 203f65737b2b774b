import { type ComponentProps, createContext, isValidElement, type ReactNode, use, useEffect, useRef } from 'react';
import { type GestureResponderEvent, Pressable as PlainPressable, StyleSheet } from 'react-native';

/** Nobody reads a new button, or wants to press the same one again, in less time. */
const READING_MS = 500;
const SAME_PLACE = 24;

/**
 * A button looks pressed only after this time, or when the finger leaves it. So nothing flickers when a finger begins to
 * scroll.
 */
const LOOK_DELAY_MS = 100;

type Tap = { x: number; y: number; at: number; button: unknown; name: string };
let lastTap: Tap | undefined;

/** When the dialog or page around a button has appeared. That can happen while a finger is on its way to something else. */
export const OpenedAt = createContext({ current: -Infinity });

type Props = ComponentProps<typeof PlainPressable> & {
  /** For buttons that are pressed several times in a row, such as "+". All others ignore the second tap of a double tap. */
  repeats?: boolean;
};

/**
 * Everything that can be pressed. While it is pressed, it is a little transparent, unless `style` or `children` is a
 * function and decides that. A double tap presses it once, and never a button that has just appeared at the same
 * place or has changed its text: a double tap on "Review payment" doesn't also press "Pay". In a dialog, it ignores every
 * tap of the first half second.
 *
 * Keyboards and screen readers aren't affected, because they choose the button and not the place.
 */
export function Pressable({ onPressIn, onPress, onLongPress, repeats = false, style, ...props }: Props) {
  const name = props['aria-label'] ?? textIn(props.children);
  const dialogOpenedAt = use(OpenedAt);
  const changedAt = useRef(0);
  const touch = useRef<{ name: string; isMeant: boolean }>(undefined);
  useEffect(() => {
    changedAt.current = performance.now();
  }, [name]);

  const isTooEarly = () => performance.now() - dialogOpenedAt.current < READING_MS;
  const isSecondTap = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    if (!lastTap || Math.hypot(pageX - lastTap.x, pageY - lastTap.y) >= SAME_PLACE) return false;
    const isSameButton = lastTap.button === changedAt && lastTap.name === name;
    if (isSameButton && repeats) return false;
    const since = isSameButton ? lastTap.at : Math.max(lastTap.at, changedAt.current);
    return performance.now() - since < READING_MS;
  };

  // `start` runs late, and the text can change while the finger is already down
  const hasJustChanged = () => performance.now() - changedAt.current < LOOK_DELAY_MS;

  const start = (event: GestureResponderEvent) => {
    const isMeant = !isByFinger(event) || !(isTooEarly() || hasJustChanged() || isSecondTap(event));
    touch.current = { name, isMeant };
    if (isMeant) onPressIn?.(event);
  };
  const press = (event: GestureResponderEvent) => {
    if (isByFinger(event)) {
      // The text can also change while the finger is down.
      if (touch.current && (!touch.current.isMeant || touch.current.name !== name)) return;
      const { pageX: x, pageY: y } = event.nativeEvent;
      lastTap = { x, y, at: performance.now(), button: changedAt, name };
    }
    onPress?.(event);
  };
  const pressLong = (event: GestureResponderEvent) => {
    if (touch.current?.isMeant) onLongPress?.(event);
  };
  const hasOwnLook = typeof style === 'function' || typeof props.children === 'function';
  return (
    <PlainPressable
      unstable_pressDelay={LOOK_DELAY_MS}
      {...props}
      onPressIn={start}
      onPress={onPress && press}
      onLongPress={onLongPress && pressLong}
      style={hasOwnLook ? style : ({ pressed }) => [style, pressed && styles.pressed]}
    />
  );
}

const styles = StyleSheet.create({ pressed: { opacity: 0.7 } });

/** Keyboards and screen readers report no place, or the corner of the screen. */
const isByFinger = ({ nativeEvent }: GestureResponderEvent) => Boolean(nativeEvent.pageX || nativeEvent.pageY);

/** The text that is written directly into an element. Text that a component adds by itself isn't known here. */
function textIn(node: ReactNode | ((state: never) => ReactNode)): string {
  if (typeof node === 'string' || typeof node === 'number') return `${node}`;
  if (Array.isArray(node)) return node.map(textIn).join(' ');
  return isValidElement<{ children?: ReactNode }>(node) ? textIn(node.props.children) : '';
}
