import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useCommand } from '@/ui/hooks/useCommand';

/** A text field takes the focus. Any other, such as a choice, can only be brought into view. */
export type FormField = { focus?(): void; reveal?(): void };

type Errors<T> = { readonly [K in keyof T]?: string };
type TextName<T> = { [K in keyof T]-?: T[K] extends string | undefined ? K : never }[keyof T];

type Options<T> = {
  /** Read once: a form for another record takes another key. */
  initial: T;
  /** The fields from top to bottom. Those that aren't drawn are passed over. */
  order: readonly (keyof T)[];
  /** What is wrong with each field, in words. */
  check(values: T): Errors<T>;
  /** Runs once at a time, and only without errors. What it throws is in `failure`, with a `retry()`. */
  submit(values: T): Promise<unknown>;
};

/**
 * A form shows its errors from the first attempt to send it, then with every keystroke.
 * `<Field {...form.text('city')} />` is a text field of it, `form.field(name)` any other.
 */
export function useForm<T extends object>({ initial, order, check, submit }: Options<T>) {
  const [values, setValues] = useState(initial);
  const [tried, setTried] = useState(false);
  const [fields] = useState(() => new Map<keyof T, FormField>());

  const shownErrors: Errors<T> = tried ? check(values) : {};

  const set = (change: Partial<T>) => setValues((old) => ({ ...old, ...change }));

  const { run, busy, failure, dismiss } = useCommand(async () => {
    const errors = check(values);
    const first = fields.get(order.find((name) => errors[name])!);
    setTried(true);
    if (first?.focus) return first.focus();
    Keyboard.dismiss();
    if (!Object.values(errors).some(Boolean)) return submit(values);
    first?.reveal?.();
  });

  const field = (name: keyof T) => ({
    ref: (drawn: FormField | null) => {
      if (drawn) fields.set(name, drawn);
      else fields.delete(name);
    },
    error: shownErrors[name],
  });

  /** Goes to the next text field, and closes the keyboard at the last one. */
  const returnKey = (name: keyof T) => {
    const below = order.slice(order.indexOf(name) + 1);
    if (below.length === 0) return { returnKeyType: 'done', submitBehavior: 'blurAndSubmit' } as const;
    const goOn = () => below.map((next) => fields.get(next)).find((next) => next?.focus)?.focus?.();
    return { returnKeyType: 'next', submitBehavior: 'submit', onSubmitEditing: goOn } as const;
  };

  const text = (name: TextName<T>) => ({
    ...field(name),
    ...returnKey(name),
    value: (values[name] as string | undefined) ?? '',
    editable: !busy,
    onChangeText: (typed: string) => set({ [name]: typed } as Partial<T>),
  });

  return { values, set, text, field, submit: run, busy, failure, dismiss };
}

export type Form<T extends object> = ReturnType<typeof useForm<T>>;
