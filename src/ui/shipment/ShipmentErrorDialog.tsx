/*
 * Shows error messages in a modal dialog, one at a time. Inside a provider, each
 * `ShipmentErrorDialog` draws nothing and registers its message in an effect; the provider keeps
 * these in a queue and draws the first. Closing it tells every component that reported the same
 * text and removes their entries, which brings up the next one. Without a provider, the component
 * draws the dialog itself and remembers in its own state that it was dismissed.
 */
import { createContext, type ReactNode, use, useEffect, useEffectEvent, useId, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { velmoraColors } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * One component's entry in the queue. The `id` comes from the component, so it has one entry at
 * most, and `close` tells it that its message was closed.
 */
type Registration = { id: string; message: string; close(): void };
/**
 * Returns the function that takes the entry out again, which suits the cleanup of an effect.
 */
type Register = (registration: Registration) => () => void;

/**
 * Null tells a dialog that it has no provider and must draw itself.
 */
const RegisterContext = createContext<Register | null>(null);

/** Lets all parts of a screen share one dialog. It shows one message at a time. */
export function ShipmentErrorProvider({ children }: { children: ReactNode }) {
  const [waiting, setWaiting] = useState<Registration[]>([]);
  // Kept in state so that the function stays the same on each render. The dialogs have it as an
  // effect dependency: a new one would make them register again, which changes the queue and
  // renders the provider again, without end.
  const [register] = useState(() => (registration: Registration) => {
    // Removing the old entry first prevents duplicates. A component that registers again goes to
    // the end of the queue.
    const without = (list: Registration[]) => list.filter(({ id }) => id !== registration.id);
    setWaiting((list) => [...without(list), registration]);
    return () => setWaiting(without);
  });
  // Undefined when the queue is empty, and then no dialog is drawn.
  const [shown] = waiting;

  // Entries are matched by text, not by id. With "A" from part 1, "B" from part 2 and "A" from
  // part 3, closing "A" tells parts 1 and 3 and leaves "B". The entries are removed here too, so
  // the dialog closes even if a component keeps its message: its effect doesn't run again for an
  // unchanged text.
  const close = () => {
    const isShown = ({ message }: Registration) => message === shown?.message;
    waiting.filter(isShown).forEach((registration) => registration.close());
    setWaiting((list) => list.filter((registration) => !isShown(registration)));
  };

  return (
    <RegisterContext value={register}>
      {children}
      {shown && <ErrorDialogView message={shown.message} onClose={close} />}
    </RegisterContext>
  );
}

type Props = {
  /** Empty when there is no error. */
  message?: string;

  onClose?: () => void;
};

/** Shows an error. Inside a `ShipmentErrorProvider`, it waits until the messages before it are closed. */
export function ShipmentErrorDialog({ message = '', onClose }: Props) {
  const register = use(RegisterContext);
  // The dismissal belongs to one text. When the text changes, the state is reset during rendering,
  // so a new message is visible at once. The same text can appear again only after a different or
  // an empty one.
  const [seen, setSeen] = useState({ message, dismissed: false });
  if (seen.message !== message) setSeen({ message, dismissed: false });
  const id = useId();
  // Calls the current `onClose` without being an effect dependency. Otherwise a parent that passes
  // a new function on each render would send the message to the end of the queue each time.
  const close = useEffectEvent(() => onClose?.());

  useEffect(() => {
    if (message) Keyboard.dismiss();
  }, [message]);

  // The cleanup withdraws the message when it changes, becomes empty or the component unmounts, so
  // the queue holds no outdated text.
  useEffect(() => (message && register ? register({ id, message, close: () => close() }) : undefined), [id, message, register]);

  // With a provider, the dialog is drawn there and not here.
  if (register || !message || seen.dismissed) return null;
  const dismiss = () => {
    setSeen({ message, dismissed: true });
    onClose?.();
  };
  return <ErrorDialogView message={message} onClose={dismiss} />;
}

/**
 * The cross, the button and the modal surface all close through the same `onClose`.
 */
function ErrorDialogView({ message, onClose }: { message: string; onClose: () => void }) {
  const text = useTexts(TEXTS);
  // The card leaves 24 on each side up to a width of 360: a window of 320 gives 272, one of 430
  // gives 360. Its height is limited to 85% of the window.
  const { width, height } = useWindowDimensions();
  return (
    <ModalSurface label={text.title} visible onClose={onClose} enter="fade" place="center" backdrop={warehouseColors.overlay}>
      <View style={[styles.card, { width: Math.min(360, width - 48), maxHeight: height * 0.85 }]}>
        <View style={styles.top}>
          <View aria-hidden style={styles.mark}>
            <MaterialIcon name="info-outline" size={24} color={warehouseColors.ink} />
          </View>
          <Pressable
            role="button"
            aria-label={text.dismiss}
            hitSlop={4}
            onPress={onClose}
            style={({ pressed }) => [styles.close, pressed && styles.pressed]}
          >
            <MaterialIcon name="close" size={20} color={warehouseColors.description} />
          </Pressable>
        </View>
        <ScrollView bounces={false} style={styles.body} contentContainerStyle={styles.text}>
          <Text role="heading" style={styles.title}>
            {text.title}
          </Text>
          <Text role="alert" accessibilityLiveRegion="polite" style={styles.message}>
            {message}
          </Text>
        </ScrollView>
        <Pressable role="button" onPress={onClose} style={({ pressed }) => [styles.confirm, pressed && styles.pressed]}>
          <Text style={styles.confirmText}>{text.confirm}</Text>
        </Pressable>
      </View>
    </ModalSurface>
  );
}

const TEXTS = texts({
  dismiss: ['Dismiss message', '关闭提示'],
  title: ['Unable to continue', '暂时无法继续'],
  confirm: ['Got it', '知道了'],
});

/**
 * In a card that reaches its maximum height, `body` is the part that shrinks and scrolls, so that
 * the cross and the confirm button stay visible. With a short message it doesn't grow.
 */
const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    alignSelf: 'center',
    marginVertical: 24,
    padding: 24,
    borderRadius: 24,
    backgroundColor: warehouseColors.surface,
    boxShadow: '0 8px 24px rgba(34,34,34,0.12)',
  },
  top: { flexDirection: 'row', justifyContent: 'space-between' },
  mark: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: velmoraColors.accentSoft,
  },
  close: { width: 40, height: 40, marginRight: -8, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.72 },
  body: { flexGrow: 0, flexShrink: 1, marginTop: 16 },
  text: { gap: 10 },
  title: { ...warehouseFonts.semibold, fontSize: 20, lineHeight: 28, color: warehouseColors.ink },
  message: { ...warehouseFonts.regular, fontSize: 14, lineHeight: 22, color: warehouseColors.description },
  confirm: {
    minHeight: 48,
    marginTop: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: warehouseColors.accent,
  },
  confirmText: { ...warehouseFonts.semibold, fontSize: 16, lineHeight: 24, color: warehouseColors.ink },
});
