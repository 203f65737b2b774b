/*
 * Renders the shop's quantity buttons, price and feedback page, and checks what a customer reads
 * and which callbacks a press reaches. The components take their language from the session store,
 * so it is set before they are rendered.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { Price } from '@/ui/commerce/controls';
import { FlowFeedback } from '@/ui/commerce/FlowFeedback';
import { Quantity } from '@/ui/commerce/Quantity';

// Sets the language again for each test, because one of them switches the shared store to Chinese.
beforeEach(() => mobileSessionStore.setState({ locale: 'en-US' }));

const names = { minus: 'Decrease quantity', plus: 'Increase quantity' };

// Each row has the props, the hint, and what the minus and then the plus button report. With 3
// chosen and 2 in stock, minus gives "change 2" and plus only reports the maximum.
test.each([
  [{ value: 3, maximum: 0 }, 'No Stock', [], []],
  [{ value: 3, maximum: 2 }, 'Stock changed', ['change 2'], ['maximum']],
  [{ value: 1, maximum: 9 }, '', ['minimum'], ['change 2']],
  [{ value: 4, maximum: 4, stockKnown: true }, 'Max 4', ['change 3'], ['maximum']],
  [{ value: 2, maximum: 4, stockKnown: true }, 'Low Stock', ['change 1'], ['change 3']],
])('the quantity buttons with %j say "%s"', async (props, hint, minus, plus) => {
  // All callbacks write to one list, so an unexpected extra call fails the test too. At the
  // minimum, "minimum" without "remove" shows that `onBoundary` takes the place of `onRemove`.
  const told: string[] = [];
  await render(
    <Quantity
      {...props}
      onChange={(next) => told.push(`change ${next}`)}
      onRemove={() => told.push('remove')}
      onBoundary={(which) => told.push(which)}
    />,
  );
  expect(screen.getByText(hint)).toBeOnTheScreen();
  await fireEvent.press(screen.getByRole('button', { name: names.minus }));
  // `splice(0)` also empties the list, so the next check sees only the plus button. `value` is
  // still the one from the row, because `onChange` just records.
  expect(told.splice(0)).toEqual(minus);
  await fireEvent.press(screen.getByRole('button', { name: names.plus }));
  expect(told).toEqual(plus);
});

test('the quantity buttons use the customer’s language', async () => {
  mobileSessionStore.setState({ locale: 'zh-CN' });
  await render(<Quantity value={2} maximum={4} stockKnown onChange={() => {}} />);
  expect(screen.getByText('库存紧张')).toBeOnTheScreen();
});

test('without `onBoundary`, a press at the minimum removes the line', async () => {
  const onRemove = jest.fn();
  await render(<Quantity value={1} maximum={5} onChange={() => {}} onRemove={onRemove} label="Cup" />);
  await fireEvent.press(screen.getByRole('button', { name: 'Decrease Cup quantity' }));
  expect(onRemove).toHaveBeenCalledTimes(1);
});

test('shows the price in China first, and the customer’s currency below it', async () => {
  await render(<Price minor={199} reference={990} currency="USD" />);
  expect(screen.getByText('¥9.90')).toBeOnTheScreen();
  expect(screen.getByText('$1.99')).toBeOnTheScreen();
});

test.each([
  ['Back', 1],
  ['Saving…', 0],
])('a busy page with "%s" can be closed: %d', async (action, presses) => {
  const onAction = jest.fn();
  await render(<FlowFeedback page="Checkout" status="" title="" description="" action={action} onAction={onAction} busy />);
  const buttons = screen.getAllByRole('button', { name: action });
  // More than one button can have this name, so the last one is pressed.
  await fireEvent.press(buttons.at(-1)!);
  expect(onAction).toHaveBeenCalledTimes(presses);
});
