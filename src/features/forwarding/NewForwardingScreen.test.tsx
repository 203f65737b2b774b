/*
 * Drives the forwarding page through a router as a customer would: typing, leaving, switching
 * customers, coming back and submitting twice. One memory storage and one mock repository serve
 * all the mounts, so text that reappears after an unmount can only have come from that storage.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import { createMockRepositories } from '@/backend/mock/repositories';
import { createMemoryStorage } from '@/core/state/storage';
import { NewForwardingScreen } from '@/features/forwarding/NewForwardingScreen';
import { press, settle } from '@/ui/testing';

test('an announcement waits on the phone until it is sent, and a second press sends the same again', async () => {
  mobileSessionStore.setState({ hasHydrated: true, customerId: '1', locale: 'en-US' });
  const { forwarding } = createMockRepositories({ seed: 'test', latencyMs: 0 });
  // Passes through to the mock's own method, so calls are recorded and still get the mock's
  // answers.
  const createPreAlert = jest.fn(forwarding.createPreAlert);
  const storage = createMemoryStorage();
  const Page = () => <NewForwardingScreen repository={{ ...forwarding, createPreAlert }} storage={storage} />;
  const open = async () => {
    await renderRouter({ 'forwarding/new': Page }, { initialUrl: '/forwarding/new' });
    await settle();
  };
  const type = (field: string, text: string) => fireEvent.changeText(screen.getByLabelText(field), text);

  await open();
  await type('Tracking number', 'YT123456');
  await type('Parcel name', 'Shoes');
  await screen.unmount();
  // The screen reads the customer id once, while mounting, so the switch has to happen between
  // unmount and open.
  mobileSessionStore.setState({ customerId: '2' });
  await open();
  expect(screen.getByLabelText('Tracking number').props.value).toBe('');
  await screen.unmount();
  mobileSessionStore.setState({ customerId: '1' });
  await open();
  screen.getByText('This is what you entered last time.');
  await type('Declared value CNY', '12');
  await press('General', 'radio');
  await press(/^I confirm/, 'checkbox');
  await press('Submit pre-declaration');
  screen.getByText('Package pre-declared');
  // The form keeps its values after a success, so this press submits the same parcel again.
  await press('Submit pre-declaration');
  expect(createPreAlert).toHaveBeenCalledTimes(2);
  const [[first], [second]] = createPreAlert.mock.calls as [[object], [object]];
  expect(first).toMatchObject({ trackingNo: 'YT123456', parcelName: 'Shoes' });
  // The comparison covers the idempotency key too, so both presses must carry the same one.
  expect(second).toEqual(first);
  await press('Pre-declare another package');
  expect(screen.getByLabelText('Tracking number').props.value).toBe('');
  expect(screen.queryByText('Package pre-declared')).toBeNull();

  await screen.unmount();
  await open();
  // The sent draft must not come back on a new mount.
  expect(screen.getByLabelText('Tracking number').props.value).toBe('');
});
