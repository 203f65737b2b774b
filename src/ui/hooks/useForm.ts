import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { createKeyRing } from '@/core/state/keyRing';
import { useCommand } from '@/ui/hooks/useCommand';

/** A text field can get the focus. Any other field, such as a choice, can only be scrolled into view. */
export type FormField = { focus?(): void; reveal?(): void };

type Errors<T> = { readonly [K in keyof T]?: string };
type TextName<T> = { [K in keyof T]-?: T[K] extends string | undefined ? K : never }[keyof T];

type Options<T, R> = Values<T> & {
  /** The fields from top to bottom. Fields that aren't visible are skipped. */
  order: readonly (keyof T)[];
  /** Returns the error text of each invalid field. */
  check(values: T): Errors<T>;
  /**
   * Called only when there are no errors, and never twice at a time. If it throws, `failure` has the error and a
   * `retry()`. Send what creates something with `once((key) => …)`: the same values have the same key, so that the backend
   * creates nothing twice. After a success, the first change begins something new.
   */
  submit(values: T, once: <A>(send: (key: string) => Promise<A>) => Promise<A>): Promise<R>;
  /** Called when there are errors, for example to open the part of the page with the field. The field then gets the focus. */
  onRefused?(errors: Errors<T>): void;
};

type Values<T> =
  /** Read only once. To show another record, give the component another React key. */
  | { initial: T; values?: undefined; onChange?: undefined }
  /** For values that live outside the form, such as an address that the phone stores. */
  | { initial?: undefined; values: T; onChange(change: Partial<T>): void };

/**
 * A form. It shows its errors after the first attempt to submit it, and then updates them with every keystroke. `<Field
 * {...form.text('city')} />` is a text field, `form.field(name)` is for all others.
 */
export function useForm<T extends object, R = unknown>(options: Options<T, R>) {
  const { initial, values: outer, onChange, order, check, submit, onRefused } = options;
  const [own, setOwn] = useState(initial);
  const values = (outer ?? own) as T;
  const [tried, setTried] = useState(false);
  const [fields] = useState(() => new Map<keyof T, FormField>());
  /** The first wrong field, if it isn't on the page yet. */
  const awaited = useRef<keyof T>(undefined);

  const shownErrors: Errors<T> = tried ? check(values) : {};

  const [keys] = useState(() => createKeyRing(''));
  const sending = useCommand(async (sent: T) => {
    const result = await submit(sent, (send) => keys.send(sent, send));
    // a form that stays open begins again
    setTried(false);
    return result;
  });
  const { busy, done, result, dismiss } = sending;

  const set = (change: Partial<T>) => {
    if (done) keys.clear();
    if (onChange) onChange(change);
    else setOwn((old) => ({ ...(old as T), ...change }));
  };

  async function send(): Promise<void> {
    const errors = check(values);
    const wrong = order.find((name) => errors[name]);
    const first = wrong && fields.get(wrong);
    setTried(true);
    if (!first?.focus) Keyboard.dismiss();
    if (!Object.values(errors).some(Boolean)) return void (await sending.run(values));
    dismiss();
    awaited.current = first ? undefined : wrong;
    onRefused?.(errors);
    if (first) show(first);
  }
  // sends what the fields contain by then
  const failure = sending.failure && { error: sending.failure.error, retry: () => void send() };

  const field = (name: keyof T) => ({
    ref: (drawn: FormField | null) => {
      if (drawn) fields.set(name, drawn);
      else fields.delete(name);
      if (!drawn || awaited.current !== name) return;
      awaited.current = undefined;
      // Android can't focus a field in the moment in which it appears
      setTimeout(() => show(fields.get(name)), 150);
    },
    error: shownErrors[name],
  });

  /** Moves to the next text field, or closes the keyboard at the last one. */
  const returnKey = (name: keyof T) => {
    const below = order.slice(order.indexOf(name) + 1);
    if (below.length === 0) return { returnKeyType: 'done', submitBehavior: 'blurAndSubmit' } as const;
    const goOn = () =>
      below
        .map((next) => fields.get(next))
        .find((next) => next?.focus)
        ?.focus?.();
    return { returnKeyType: 'next', submitBehavior: 'submit', onSubmitEditing: goOn } as const;
  };

  const text = (name: TextName<T>) => ({
    ...field(name),
    ...returnKey(name),
    value: (values[name] as string | undefined) ?? '',
    editable: !busy,
    onChangeText: (typed: string) => set({ [name]: typed } as Partial<T>),
  });

  return { values, set, text, field, submit: send, busy, done, result, failure, dismiss };
}

const show = (field: FormField | undefined) => (field?.focus ? field.focus() : field?.reveal?.());

export type Form<T extends object> = ReturnType<typeof useForm<T>>;
