/*
 * Drives `useForm` through a small real form, from typing and pressing to the texts on the screen,
 * because errors, locked fields and messages depend on renders between the steps. `send` stands
 * for the backend: it gets the values and the key from `once`, and each test decides whether it
 * resolves, rejects or hangs. One test uses the bare hook, for a submit without a key.
 */
import { act, fireEvent, render, renderHook, screen, userEvent } from '@testing-library/react-native';
import { Text, View } from 'react-native';
import { VelmoraButton, VelmoraField } from '@/ui/brand/controls';
import { useForm } from '@/ui/hooks/useForm';

type Values = { name: string; country: string; city: string };
/**
 * A valid field has the value undefined, not a missing name, so the form has to look at the values
 * of this object to see whether anything is wrong.
 */
const required = (values: Values) => ({
  name: values.name ? undefined : 'Name is missing.',
  city: values.city ? undefined : 'City is missing.',
});

function Form({ send }: { send: (values: Values, key: string) => Promise<void> }) {
  const form = useForm({
    initial: { name: '', country: 'US', city: '' },
    order: ['name', 'country', 'city'],
    check: required,
    submit: (values, once) => once((key) => send(values, key)),
  });
  return (
    <View>
      <VelmoraField label="Name" {...form.text('name')} />
      <VelmoraField label="City" {...form.text('city')} />
      <VelmoraButton onPress={form.submit}>{form.busy ? 'Sending' : 'Send'}</VelmoraButton>
      {form.done && <Text>Saved</Text>}
      {form.failure && <VelmoraButton onPress={form.failure.retry}>Retry</VelmoraButton>}
    </View>
  );
}

test('shows errors after the first attempt, then updates them while typing', async () => {
  const send = jest.fn(async () => {});
  await render(<Form send={send} />);
  expect(screen.queryByText('Name is missing.')).toBeNull();

  await userEvent.press(screen.getByText('Send'));
  expect(screen.getByText('Name is missing.')).toBeVisible();
  // From the first attempt on, the check runs with every render, so one keystroke removes the
  // error of this field and leaves the other.
  await fireEvent.changeText(screen.getByLabelText('Name'), 'Ann');
  expect(screen.queryByText('Name is missing.')).toBeNull();
  expect(screen.getByText('City is missing.')).toBeVisible();
  expect(send).not.toHaveBeenCalled();
});

test('two presses submit once, and the fields are locked during that time', async () => {
  // Takes over the promise's `resolve` once `send` runs, so the form stays busy until the test
  // calls it.
  let arrive = () => {};
  const send = jest.fn(() => new Promise<void>((resolve) => (arrive = resolve)));
  await render(<Form send={send} />);
  await fireEvent.changeText(screen.getByLabelText('Name'), 'Ann');
  await fireEvent.changeText(screen.getByLabelText('City'), 'Oslo');
  const button = screen.getByText('Send');
  await userEvent.press(button);
  // The form's own `submit` has no lock: the valid values reach `useCommand` a second time, and
  // its lock drops them.
  await userEvent.press(button);
  expect(send).toHaveBeenCalledTimes(1);
  // Nobody typed the country. It comes from `initial`, which each change is merged into.
  expect(send).toHaveBeenCalledWith({ name: 'Ann', country: 'US', city: 'Oslo' }, expect.any(String));
  expect(screen.getByLabelText('Name').props.editable).toBe(false);
  arrive();
  expect(await screen.findByText('Send')).toBeVisible();
});

test('the message about the last attempt ends with the next one, also when that is refused', async () => {
  await render(<Form send={async () => {}} />);
  await fireEvent.changeText(screen.getByLabelText('Name'), 'Ann');
  await fireEvent.changeText(screen.getByLabelText('City'), 'Oslo');
  await userEvent.press(screen.getByText('Send'));
  expect(await screen.findByText('Saved')).toBeVisible();
  // The success has reset the attempt, so the empty city shows no error until the next press. That
  // press never reaches `send`, so the form must dismiss the old outcome itself.
  await fireEvent.changeText(screen.getByLabelText('City'), '');
  await userEvent.press(screen.getByText('Send'));
  expect(screen.getByText('City is missing.')).toBeVisible();
  expect(screen.queryByText('Saved')).toBeNull();
});

test('"Retry" sends what the fields contain by then', async () => {
  const send = jest.fn<Promise<void>, [Values]>(async () => {}).mockRejectedValueOnce(new Error('offline'));
  await render(<Form send={send} />);
  await fireEvent.changeText(screen.getByLabelText('Name'), 'Ann');
  await fireEvent.changeText(screen.getByLabelText('City'), 'Olso');
  await userEvent.press(screen.getByText('Send'));
  await fireEvent.changeText(screen.getByLabelText('City'), 'Oslo');
  // This retry goes through the form's `send`, which checks and reads the current values. The
  // `retry` of `useCommand` alone would send 'Olso' again.
  await userEvent.press(screen.getByText('Retry'));
  expect(send.mock.calls.map(([{ city }]) => city)).toEqual(['Olso', 'Oslo']);
});

test('a form that creates nothing shows why it was refused, also after a lost answer', async () => {
  // A plain object, not an Error, to show that the failure passes on exactly what was thrown.
  const refusal = { details: { status: 409 } };
  const failures = [new Error('offline'), refusal];
  const submit = () => Promise.reject(failures.shift());
  const { result } = await renderHook(() => useForm({ initial: {}, order: [], check: () => ({}), submit }));
  await act(() => result.current.submit());
  await act(() => result.current.submit());
  expect(result.current.failure?.error).toBe(refusal);
});

test('what was sent keeps its key while it stays the same, also after a success', async () => {
  const keys: string[] = [];
  let isOffline = true;
  const send = async (_: Values, key: string) => {
    keys.push(key);
    if (isOffline) throw new Error('offline');
  };
  await render(<Form send={send} />);
  const type = (city: string) => fireEvent.changeText(screen.getByLabelText('City'), city);
  const press = () => userEvent.press(screen.getByText('Send'));
  await fireEvent.changeText(screen.getByLabelText('Name'), 'Ann');
  await type('Oslo');
  await press();
  isOffline = false;
  // The second press repeats the failed one, and the third follows a success. All three share a
  // key, because this form clears its ring only on a change after a success.
  await press();
  await press();
  expect(new Set(keys).size).toBe(1);
  // The first change after the success drops the key, so going back to the same 'Oslo' counts as
  // something new: the four sends use two keys.
  await type('Rome');
  await type('Oslo');
  await press();
  expect(new Set(keys).size).toBe(2);
});
