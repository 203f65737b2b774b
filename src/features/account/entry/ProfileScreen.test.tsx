/*
 * Runs the profile page against a small backend in memory, inside a router with a second route, so
 * that leaving and coming back can be tested too. open renders the page and returns the update
 * mock together with a way to change the stored profile without the page knowing. The tests follow
 * a version conflict, a name changed elsewhere and names that must not be sent.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import type { CustomerProfile, ProfileChange } from '@/core/contracts/account';
import { ProfileScreen } from '@/features/account/entry/ProfileScreen';
import { press, settle } from '@/ui/testing';

// The tests find fields and buttons by their English texts.
beforeEach(() => mobileSessionStore.getState().setPreferences({ locale: 'en-US' }));

const profile = { id: '1', displayName: 'Ann', email: 'ann@example.com', phone: '', version: 4 } as CustomerProfile;

/** A backend that refuses changes of an old version. */
async function open() {
  let stored = profile;
  const updateProfile = jest.fn(async ({ expectedVersion, ...change }: ProfileChange) => {
    if (expectedVersion !== stored.version) throw new Error('VERSION_CONFLICT');
    stored = { ...stored, ...change, version: stored.version + 1 };
    // The answer leaves out both contact fields, so the page has to keep its own values for the
    // next change.
    const { email: _email, phone: _phone, ...summary } = stored;
    return summary;
  });
  const repository = { getProfile: async () => stored, updateProfile };
  await renderRouter({ index: () => <ProfileScreen repository={repository} />, orders: () => null });
  await settle();
  // The version is fixed at 5, one above the profile's first 4, so this fits only before the page
  // has saved anything.
  return { updateProfile, changeElsewhere: (change: object) => (stored = { ...stored, ...change, version: 5 }) };
}

const type = (name: string) => fireEvent.changeText(screen.getByLabelText('Display name'), name);

test('after a change on another phone, the second attempt saves the name and keeps that change', async () => {
  const { updateProfile, changeElsewhere } = await open();
  changeElsewhere({ email: 'new@example.com' });
  await type(' Anna ');
  await press('Save');
  screen.getByText('Could not save. Reload your profile and try again.');
  // The failed attempt leaves the text as it was typed, spaces included.
  screen.getByDisplayValue(' Anna ');
  await press('Save');
  // After the success the field shows the stored name, which was trimmed.
  screen.getByDisplayValue('Anna');
  expect(screen.queryByText(/^Could not save/)).toBeNull();

  await type('Annie');
  await press('Save');
  // The first change carries version 4 and is refused, because the stored one is already 5. The
  // reload brings 5 and the new address for the second, and its success makes the version 6 for
  // the third.
  const sent = updateProfile.mock.calls.map(([change]) => [change.expectedVersion, change.email, change.displayName]);
  expect(sent).toEqual([
    [4, 'ann@example.com', 'Anna'],
    [5, 'new@example.com', 'Anna'],
    [6, 'new@example.com', 'Annie'],
  ]);
});

test('a name that was changed on another phone appears, and isn’t replaced by the old one', async () => {
  const { changeElsewhere } = await open();
  changeElsewhere({ displayName: 'Bea' });
  // Going to the other route and back gives the page a reason to load the profile again.
  await act(async () => router.push('/orders'));
  await act(async () => router.back());
  await settle();
  screen.getByDisplayValue('Bea');
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
});

// The first two names trim to nothing and the third to the stored name, so Save has nothing to
// send.
test.each(['', '   ', ' Ann '])('the name "%s" is nothing to save', async (name) => {
  const { updateProfile } = await open();
  await type(name);
  await press('Save');
  expect(updateProfile).not.toHaveBeenCalled();
});
