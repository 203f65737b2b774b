/*
 * Runs the notification page in a test router with a fake repository, through one failed and one
 * successful save. The switches are read after the presses and again after the second save, to
 * tell the customer's choices from the stored ones.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import type { MessagingRepository, NotificationPreference } from '@/core/contracts/messaging';
import { NotificationPreferencesScreen } from '@/features/account/settings/NotificationPreferencesScreen';
import { press, settle } from '@/ui/testing';

const preference = (category: NotificationPreference['category'], mandatory: boolean): NotificationPreference => ({
  channel: 'email',
  category,
  mandatory,
  enabled: true,
});

/**
 * Only the order preference is mandatory, so its switch has to stay on when it is pressed.
 */
const stored = [preference('order', true), preference('marketing', false), preference('activity', false)];
const isOn = (name: string) => screen.getByRole('switch', { name }).props.accessibilityState.checked;

async function toggle(name: string) {
  await fireEvent.press(screen.getByRole('switch', { name }));
}

test('choices survive a failure, and the page then shows what the backend has stored', async () => {
  const update = jest.fn<ReturnType<MessagingRepository['updateNotificationPreferences']>, [object]>();
  const repository = { getNotificationPreferences: async () => stored, updateNotificationPreferences: update };
  await renderRouter({ index: () => <NotificationPreferencesScreen repository={repository} /> });
  await settle();
  await toggle('Order via Email');
  await toggle('Marketing via Email');
  await toggle('Activity via Email');
  expect([isOn('Order via Email'), isOn('Marketing via Email')]).toEqual([true, false]);

  // Fails the first save only; the second gets its own answer below.
  update.mockRejectedValueOnce(new Error('offline'));
  await press('Save preferences');
  screen.getByText('Preferences could not be saved. Your changes are still here; try again.');
  // the backend refuses to switch off the activity
  update.mockResolvedValueOnce([stored[0]!, { ...stored[1]!, enabled: false }, stored[2]!]);
  await press('Save preferences');
  screen.getByText('Preferences saved.');
  // Activity was switched off but is on again, because the answer replaces the choices in the
  // form.
  expect([isOn('Marketing via Email'), isOn('Activity via Email')]).toEqual([false, true]);
  // The second request still has both choices as false although no switch was pressed again, so
  // they survived the failure. It also shows that the mandatory field isn't sent.
  expect(update.mock.calls[1]).toEqual([
    {
      preferences: [
        { channel: 'email', category: 'order', enabled: true },
        { channel: 'email', category: 'marketing', enabled: false },
        { channel: 'email', category: 'activity', enabled: false },
      ],
    },
  ]);
});
