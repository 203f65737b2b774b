/*
 * Checks which way a picture leaves the app: straight to a named app, or through the system's
 * list. `shareImage` and the phone's `shareTargets` run for real, and only the Expo modules
 * beneath them are replaced. Each test therefore looks at which of the two ends,
 * `mockDirectShare.share` or `shareAsync`, was reached.
 */
import { shareAsync } from 'expo-sharing';
import { shareImage } from './shareImage';

/**
 * Jest moves `jest.mock` calls above this line and lets their factories use outer variables only
 * if the name starts with "mock".
 */
const mockDirectShare = { accepts: jest.fn(), share: jest.fn() };

jest.mock('expo-sharing', () => ({ shareAsync: jest.fn(async () => {}) }));
jest.mock('expo', () => ({ ...jest.requireActual('expo'), requireNativeModule: () => mockDirectShare }));
jest.mock('expo-file-system', () => ({
  File: class {
    contentUri: string;
    constructor(uri: string) {
      this.contentUri = uri.replace('file:///', 'content://');
    }
  },
}));

/**
 * Reddit is installed here but has no entry in `PACKAGES`, so its case shows that being installed
 * is not enough.
 */
const INSTALLED = ['com.whatsapp', 'com.reddit.frontpage'];

beforeEach(() => {
  // This forgets the calls but keeps implementations, so `shareAsync` still resolves.
  jest.clearAllMocks();
  mockDirectShare.accepts.mockImplementation((app: string) => INSTALLED.includes(app));
  mockDirectShare.share.mockResolvedValue(undefined);
});

it('gives the picture directly to an installed app', async () => {
  await shareImage('file:///cache/a.png', 'WhatsApp');
  expect(mockDirectShare.share).toHaveBeenCalledWith('com.whatsapp', 'content://cache/a.png');
  expect(shareAsync).not.toHaveBeenCalled();
});

it.each([
  ['a missing app', 'X', 'Share with X'],
  ['an app that gets no pictures directly', 'Reddit', 'Share with Reddit'],
  ['no app', undefined, 'Share Velmora'],
])('lets the customer choose for %s', async (_, channel, dialogTitle) => {
  await shareImage('file:///cache/a.png', channel);
  expect(mockDirectShare.share).not.toHaveBeenCalled();
  expect(shareAsync).toHaveBeenCalledWith('file:///cache/a.png', { mimeType: 'image/png', dialogTitle });
});

it('says what to do when the app could not be opened', async () => {
  mockDirectShare.share.mockRejectedValue(new Error('No activity'));
  await expect(shareImage('file:///cache/a.png', 'WhatsApp')).rejects.toThrow(
    'Could not open WhatsApp. Try More to choose another app.',
  );
});
