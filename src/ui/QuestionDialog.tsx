import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { ModalSurface } from '@/ui/ModalSurface';

type Action<Value> = { label: string; value: Value; role?: 'cancel' | 'destructive' };
type Question<Value> = { title: string; message?: string; actions: Action<Value>[] };

type Waiting = { id: number; question: Question<unknown>; answer(action?: number): void };

const waiting = createStore<Waiting[]>(() => []);
let lastId = 0;

/**
 * Asks the customer, from anywhere, and completes with the chosen value. Leaving without a choice is the answer of
 * the "cancel" action, or undefined where there is none. (React Native's own alert does nothing in a browser.)
 */
export function ask<Value>(question: Question<Value>): Promise<Value | undefined> {
  return new Promise((resolve) => {
    const cancel = question.actions.findIndex(({ role }) => role === 'cancel');
    const answer = (action = cancel) => resolve(question.actions[action]?.value);
    waiting.setState([...waiting.getState(), { id: ++lastId, question, answer }], true);
  });
}

/** Tells the customer something and completes when they have closed it. */
export async function tell(title: string, message?: string, label = 'OK'): Promise<void> {
  await ask({ title, message, actions: [{ label, value: undefined }] });
}

/** Draws the questions, one after another. Stands once, in the root layout. */
export function QuestionHost() {
  const [first] = useStore(waiting);
  return first && <QuestionDialog key={first.id} {...first} />;
}

function QuestionDialog({ question: { title, message, actions }, answer }: Waiting) {
  const [open, setOpen] = useState(true);
  const share = actions.length <= 2 && styles.share;
  const close = (action?: number) => {
    answer(action);
    setOpen(false);
  };
  return (
    <ModalSurface
      visible={open}
      onClose={() => close()}
      onClosed={() => waiting.setState(waiting.getState().slice(1), true)}
      enter="fade"
      place="center"
      backdrop="rgba(15, 23, 42, 0.48)"
    >
      <View role="alert" style={styles.card}>
        <ScrollView style={styles.text} contentContainerStyle={styles.textContent}>
          <Text role="heading" style={styles.title}>{title}</Text>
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

const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    alignSelf: 'center',
    width: '86%',
    maxWidth: 360,
    marginVertical: 24,
    padding: 20,
    gap: 20,
    borderRadius: 20,
    backgroundColor: '#FFFFFF',
  },
  text: { flexGrow: 0, flexShrink: 1 },
  textContent: { gap: 8 },
  title: { color: '#1A1A1A', fontSize: 18, lineHeight: 24, fontWeight: '700' },
  message: { color: '#666666', fontSize: 15, lineHeight: 22 },
  row: { flexDirection: 'row', gap: 12 },
  column: { gap: 8 },
  action: { minHeight: 48, paddingHorizontal: 12, paddingVertical: 8, justifyContent: 'center', borderRadius: 24 },
  share: { flex: 1 },
  main: { backgroundColor: '#FFCC00' },
  cancel: { backgroundColor: '#F0F0F0' },
  destructive: { backgroundColor: '#CF2E2E' },
  pressed: { opacity: 0.7 },
  label: { color: '#1A1A1A', fontSize: 15, lineHeight: 20, fontWeight: '600', textAlign: 'center' },
  destructiveLabel: { color: '#FFFFFF' },
});
