import { envelope, lineOf, scriptedClient } from '@/backend/client/scripted';
import { createScreenshotSharingRepository, parseScreenshotShareProfile } from '@/backend/repositories/screenshotSharing';

const profile = {
  code: 'ANN007',
  displayName: ' Ann ',
  referralUrl: 'https://www.velmora.example/join?invitationCode=ANN007&invitationCode=OTHER1',
  appUrl: 'velmora-native://register?invitationCode=ANN007',
};

test('reads the invitation, but not for the next customer', async () => {
  let epoch = 1;
  const { client, sent } = scriptedClient({ '*': envelope(profile) }, { getSessionEpoch: () => epoch });
  const sharing = createScreenshotSharingRepository(client);
  expect(await sharing.profile()).toEqual({ ...profile, displayName: 'Ann' });
  expect(sent.map(lineOf)).toEqual(['POST /client/screenshot-sharing/profile']);

  const late = sharing.profile();
  epoch++;
  await expect(late).rejects.toThrow('PAYMENT_SESSION_CHANGED');
});

test('an invitation doesn’t need a web page', () => {
  expect(parseScreenshotShareProfile({ ...profile, referralUrl: null }).referralUrl).toBeNull();
});

test.each([
  [{ code: 'ANN07', appUrl: 'velmora-native://register?invitationCode=ANN07', referralUrl: null }],
  [{ code: 'Ann007', appUrl: 'velmora-native://register?invitationCode=Ann007', referralUrl: null }],
  [{ displayName: ' ' }],
  [{ appUrl: 'velmora-usb://register?invitationCode=ANN007' }],
  [{ referralUrl: undefined }],
  [{ referralUrl: 'http://www.velmora.example/join?invitationCode=ANN007' }],
  [{ referralUrl: 'https://me:secret@www.velmora.example/join?invitationCode=ANN007' }],
  [{ referralUrl: 'https://www.velmora.example/join?invitationCode=OTHER1' }],
])('refuses an invitation with %j', (change) => {
  const refusal = expect.objectContaining({
    messageKey: 'errors.api.unavailable',
    details: { method: 'screenshotSharing.profile' },
  });
  expect(() => parseScreenshotShareProfile({ ...profile, ...change })).toThrow(refusal);
});
