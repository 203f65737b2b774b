import { type ComponentProps, createContext, isValidElement, type ReactNode, use, useEffect, useRef } from 'react';
import { type GestureResponderEvent, Pressable as PlainPressable } from 'react-native';

/** Nobody reads a new button and presses it in less time. */
const READING_MS = 500;
const SAME_PLACE = 24;

type Tap = { x: number; y: number; at: number; button: unknown; name: string };
let lastTap: Tap | undefined;

/** When the dialog around a button has opened. It can open by itself, while a finger is on its way to something else. */
export const OpenedAt = createContext({ current: 0 });

/**
 * Everything that can be pressed. It ignores the second tap of somebody who has just pressed another button at the same
 * place, until half a second after this one has appeared there or changed its text. So a double tap on "Review payment"
 * doesn't also press "Pay". In a dialog, it ignores every tap of the first half second.
 *
 * Keyboards and screen readers aren't affected, because they choose the button and not the place.
 */
export function Pressable({ onPressIn, onPress, onLongPress, ...props }: ComponentProps<typeof PlainPressable>) {
  const name = props['aria-label'] ?? textIn(props.children);
  const dialogOpenedAt = use(OpenedAt);
  const changedAt = useRef(0);
  const touch = useRef<{ name: string; isMeant: boolean }>(undefined);
  useEffect(() => {
    changedAt.current = Date.now();
  }, [name]);

  const isTooEarly = () => Date.now() - dialogOpenedAt.current < READING_MS;
  const isForAnother = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
    lastTap !== undefined &&
    Math.hypot(pageX - lastTap.x, pageY - lastTap.y) < SAME_PLACE &&
    (lastTap.button !== changedAt || lastTap.name !== name) &&
    Date.now() - Math.max(lastTap.at, changedAt.current) < READING_MS;

  const start = (event: GestureResponderEvent) => {
    const isMeant = !isByFinger(event) || !(isTooEarly() || isForAnother(event));
    touch.current = { name, isMeant };
    if (isMeant) onPressIn?.(event);
  };
  const press = (event: GestureResponderEvent) => {
    if (isByFinger(event)) {
      // The text can also change while the finger is down.
      if (touch.current && (!touch.current.isMeant || touch.current.name !== name)) return;
      const { pageX: x, pageY: y } = event.nativeEvent;
      lastTap = { x, y, at: Date.now(), button: changedAt, name };
    }
    onPress?.(event);
  };
  const pressLong = (event: GestureResponderEvent) => {
    if (touch.current?.isMeant) onLongPress?.(event);
  };
  return <PlainPressable {...props} onPressIn={start} onPress={onPress && press} onLongPress={onLongPress && pressLong} />;
}

/** Keyboards and screen readers report no place, or the corner of the screen. */
const isByFinger = ({ nativeEvent }: GestureResponderEvent) => Boolean(nativeEvent.pageX || nativeEvent.pageY);

/** The text that is written directly into an element. Text that a component adds by itself isn't known here. */
function textIn(node: ReactNode | ((state: never) => ReactNode)): string {
  if (typeof node === 'string' || typeof node === 'number') return `${node}`;
  if (Array.isArray(node)) return node.map(textIn).join(' ');
  return isValidElement<{ children?: ReactNode }>(node) ? textIn(node.props.children) : '';
}
