/*
 * Checks the order in which error messages appear and who is told when one is closed, first with
 * several dialogs in one provider, then with a single dialog on its own.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { ShipmentErrorDialog, ShipmentErrorProvider } from '@/ui/shipment/ShipmentErrorDialog';

beforeEach(() => mobileSessionStore.setState({ locale: 'en-US' }));

const confirm = () => fireEvent.press(screen.getByText('Got it'));
/**
 * Undefined when no dialog is open.
 */
const shown = () => screen.queryByRole('alert')?.props.children;

// The queue starts as parts 0, 1, 2. The new message of part 0 puts it at the end, so the order
// becomes "No quote", "No coupons", "Too heavy". Part 0 is never told, because its first message
// was withdrawn and its second is still open.
test('one press closes a message in all components that report it, and the next one appears', async () => {
  const told: string[] = [];
  const part = (name: string, message: string) => (
    <ShipmentErrorDialog key={name} message={message} onClose={() => told.push(name)} />
  );
  const screenWith = (...messages: [string, string, string]) => (
    <ShipmentErrorProvider>{messages.map((message, index) => part(`part ${index}`, message))}</ShipmentErrorProvider>
  );
  const { rerender } = await render(screenWith('No coupons', 'No quote', 'No coupons'));
  expect(shown()).toBe('No coupons');
  await rerender(screenWith('Too heavy', 'No quote', 'No coupons'));
  expect(shown()).toBe('No quote');
  await confirm();
  expect(shown()).toBe('No coupons');
  await confirm();
  expect(shown()).toBe('Too heavy');
  expect(told).toEqual(['part 1', 'part 2']);
});

// A closed dialog opens again only because its message changes.
test('without a provider, it shows each message once', async () => {
  const { rerender } = await render(<ShipmentErrorDialog message="Too heavy" />);
  await confirm();
  expect(shown()).toBeUndefined();
  await rerender(<ShipmentErrorDialog message="Too large" />);
  expect(shown()).toBe('Too large');
});
