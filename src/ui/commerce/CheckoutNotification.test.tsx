/*
 * Checks on a fake clock when the notification asks to be closed, and that a retry press leaves
 * that moment alone.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { CheckoutNotification } from '@/ui/commerce/CheckoutNotification';

jest.useFakeTimers();
/**
 * The clock moves inside `act`, so that React has handled what the timers caused before the next
 * check. It returns a promise and must be awaited.
 */
const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));

test('a message closes 4.5 seconds after the last change', async () => {
  const told: string[] = [];
  const draw = (message: string, name: string) => <CheckoutNotification message={message} onDismiss={() => told.push(name)} />;
  await render(draw('Saved', 'first'));
  await pass(4000);
  await screen.rerender(draw('Saved again', 'second'));
  await pass(4000);
  await screen.rerender(draw('Saved again', 'third'));
  expect(told).toEqual([]);
  // The new message at 4000 restarted the time, so it ends at 8500. The redraw at 8000 changed
  // only the handler, which is why 500 more are enough and `third` is called.
  await pass(500);
  expect(told).toEqual(['third']);
});

test('a press tries again, and doesn’t change the time', async () => {
  const onRetry = jest.fn();
  const onDismiss = jest.fn();
  await render(<CheckoutNotification message="No connection" {...{ onRetry, onDismiss }} />);
  await fireEvent.press(screen.getByRole('button', { name: 'No connection Try again' }));
  expect(onRetry).toHaveBeenCalledTimes(1);
  expect(onDismiss).not.toHaveBeenCalled();
  await pass(4500);
  expect(onDismiss).toHaveBeenCalledTimes(1);
});
