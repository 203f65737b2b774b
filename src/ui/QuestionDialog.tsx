/*
 * Lets code outside React ask the customer something and await the answer. `ask` puts a question
 * with its resolver at the end of a module store, and `QuestionHost` draws the one at the front. A
 * press resolves the promise at once, but the question leaves the store only when its dialog has
 * faded out, and then the next one appears. Without a mounted host, a promise stays pending.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { velmoraColors, velmoraRadius, velmoraSpacing, velmoraTypography } from '@/ui/brand/tokens';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';

/**
 * The label is also the React key of the button, so the labels within one question must differ.
 */
type Action<Value> = { label: string; value: Value; role?: 'cancel' | 'destructive' };
type Question<Value> = { title: string; message?: string; actions: Action<Value>[] };

/**
 * `answer` takes the index of an action, not its value. Without an index it means that the dialog
 * was closed.
 */
type Waiting = { id: number; question: Question<unknown>; answer(action?: number): void };

const waiting = createStore<Waiting[]>(() => []);
/**
 * Gives each question its own key, even if two have the same text.
 */
let lastId = 0;

/**
 * Asks the customer a question and returns the chosen value. Closing the dialog returns the value of the "cancel"
 * action, or undefined if there is none. (React Native's own alert does nothing in a browser.)
 */
export function ask<Value>(question: Question<Value>): Promise<Value | undefined> {
  return new Promise((resolve) => {
    const cancel = question.actions.findIndex(({ role }) => role === 'cancel');
    // With the actions [keep, remove] and "cancel" on keep, closing gives index 0 and the value of
    // keep. Without a "cancel" it is -1, and `?.` turns the missing action into undefined.
    const answer = (action = cancel) => resolve(question.actions[action]?.value);
    // `true` replaces the state. Without it, zustand would merge the array into a plain object,
    // which the host couldn't destructure. The new array is what tells the host about the change.
    waiting.setState([...waiting.getState(), { id: ++lastId, question, answer }], true);
  });
}

/** Asks before something that can't be undone. Closing the dialog means no. */
export const isSure = async ({ title, message, yes, no }: { title: string; message?: string; yes: string; no: string }) =>
  (await ask({
    title,
    message,
    actions: [
      { label: no, value: false, role: 'cancel' },
      { label: yes, value: true, role: 'destructive' },
    ],
  })) === true;

/** Shows the customer a message, and waits until they have closed it. */
export async function tell(title: string, message?: string, label = 'OK'): Promise<void> {
  await ask({ title, message, actions: [{ label, value: undefined }] });
}

/** Shows the questions, one after another. The root layout contains the only one. */
export function QuestionHost() {
  const [first] = useStore(waiting);
  // The key mounts a new dialog for each question. Otherwise `open` would still be false from the
  // last one, and the next would never show.
  return first && <QuestionDialog key={first.id} {...first} />;
}

function QuestionDialog({ question: { title, message, actions }, answer }: Waiting) {
  const [open, setOpen] = useState(true);
  // Up to two actions stand side by side with equal widths; from three on they are stacked at full
  // width.
  const share = actions.length <= 2 && styles.share;
  const close = (action?: number) => {
    // The caller continues while the dialog fades out. A question that it asks now goes behind
    // this one and shows after it.
    answer(action);
    setOpen(false);
  };
  return (
    <ModalSurface
      label={title}
      visible={open}
      onClose={() => close()}
      onClosed={() => waiting.setState(waiting.getState().slice(1), true)}
      enter="fade"
      place="center"
      backdrop={velmoraColors.overlay}
    >
      <View role="alert" style={styles.card}>
        <ScrollView style={styles.text} contentContainerStyle={styles.textContent}>
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
          {message && <Text style={styles.message}>{message}</Text>}
        </ScrollView>
        <View style={share ? styles.row : styles.column}>
          {actions.map(({ label, role }, index) => (
            <Pressable
              key={label}
              role="button"
              onPress={() => close(index)}
              style={({ pressed }) => [styles.action, share, styles[role ?? 'main'], pressed && styles.pressed]}
            >
              <Text style={[styles.label, role === 'destructive' && styles.destructiveLabel]}>{label}</Text>
            </Pressable>
          ))}
        </View>
      </View>
    </ModalSurface>
  );
}

/**
 * `main` and the two roles are looked up by name, so a new role needs a style of the same name.
 * When the card is too high, only the text shrinks and scrolls, and the buttons stay in view. On a
 * window 400 wide the card is 344, and from about 419 on it stays at 360.
 */
const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    alignSelf: 'center',
    width: '86%',
    maxWidth: 360,
    marginVertical: velmoraSpacing[6],
    padding: velmoraSpacing[5],
    gap: velmoraSpacing[5],
    borderRadius: velmoraRadius.hero,
    backgroundColor: velmoraColors.surface,
  },
  text: { flexGrow: 0, flexShrink: 1 },
  textContent: { gap: velmoraSpacing[2] },
  title: { ...velmoraTypography.title, color: velmoraColors.ink },
  message: { ...velmoraTypography.body, color: velmoraColors.secondary },
  row: { flexDirection: 'row', gap: velmoraSpacing[3] },
  column: { gap: velmoraSpacing[2] },
  action: {
    minHeight: 48,
    paddingHorizontal: velmoraSpacing[3],
    paddingVertical: velmoraSpacing[2],
    justifyContent: 'center',
    borderRadius: velmoraRadius.full,
  },
  share: { flex: 1 },
  main: { backgroundColor: velmoraColors.accent },
  cancel: { backgroundColor: velmoraColors.surfacePressed },
  destructive: { backgroundColor: velmoraColors.price },
  pressed: { opacity: 0.7 },
  label: { ...velmoraTypography.body, color: velmoraColors.ink, fontWeight: '600', textAlign: 'center' },
  destructiveLabel: { color: velmoraColors.surface },
});
