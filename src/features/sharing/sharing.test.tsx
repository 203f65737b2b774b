/*
 * Follows a screenshot from the start of sharing through the sheet to the deletion of its files,
 * in a small app with four pages. The phone's part is replaced: taking pictures, deleting files,
 * the share dialog and the size of an image; so is the loading of the invitation. `mockFiles`
 * gains an entry when a picture is taken and loses it when the file is deleted, so it shows what
 * is left at the end. A test first signs in or out, then opens a page, and calls `draw` before it
 * uses the share buttons.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Image } from 'react-native';
import { mobileScreenshotSharing } from '@/backend/app/screenshotSharing';
import { mobileSessionStore } from '@/backend/app/session';
import { whenRestored } from '@/core/state/useStore';
import { ScreenshotSharing } from '@/features/sharing/ScreenshotSharing';
import { screenshotOwner, takeScreenshot } from '@/features/sharing/screenshotHandoff';
import { sharing } from '@/features/sharing/sharing';
import { goBack, leaveTo } from '@/ui/navigation/openPage';
import { press, settle } from '@/ui/testing';

/** The pictures that the app has not deleted yet. */
const mockFiles = new Set<string>();

jest.mock('expo', () => {
  // The same name gives the same entry, so a picture that is taken again doesn't add to the set.
  const take = async (name: string) => {
    mockFiles.add(`file:///${name}.png`);
    return `file:///${name}.png`;
  };
  const phone = { takeScreen: take, takeView: (_view: number, name: string) => take(name), accepts: () => false };
  // The name of the module is ignored: every request for a native module gets this phone.
  return { ...jest.requireActual('expo'), requireNativeModule: () => phone };
});
jest.mock('expo-file-system', () => ({
  File: class {
    exists = true;
    uri: string;
    constructor(uri: string) {
      this.uri = uri;
    }
    delete = () => mockFiles.delete(this.uri);
  },
}));
// tests have no phone that numbers its views
jest.mock('react-native/Libraries/ReactNative/RendererProxy', () => ({
  ...jest.requireActual('react-native/Libraries/ReactNative/RendererProxy'),
  // The number itself doesn't matter, since `takeView` ignores it.
  findNodeHandle: (view: unknown) => (view ? 1 : null),
}));
jest.mock('expo-sharing', () => ({ shareAsync: async () => {} }));

const SCREEN = 'file:///Velmora-screen.png';
const INVITATION = 'file:///Velmora-invitation.png';

const page = () => null;
const signIn = () => mobileSessionStore.setState({ customerId: '1', sessionId: '1', accessToken: 'a' });
const signOut = () => mobileSessionStore.setState({ customerId: null, sessionId: undefined, accessToken: undefined });
const isOpen = () => screen.queryByTestId('screenshot-share-sheet') !== null;

async function takeScreenshotOf(path: string) {
  // `ScreenshotSharing` stands beside the pages, so it stays mounted when the path changes.
  const layout = () => (
    <>
      <Stack />
      <ScreenshotSharing />
    </>
  );
  await renderRouter({ _layout: layout, index: page, 'product/[slug]': page, login: page, ai: page }, { initialUrl: path });
  // Starts sharing directly, without a screenshot event from the phone.
  await act(sharing.start);
  await settle();
}

/** The phone has drawn the picture. */
async function draw() {
  // No image is really loaded in a test, so the event is sent by hand. It calls `sharing.drawn`,
  // and the share buttons can be used after that.
  await fireEvent(screen.getByTestId('share-source'), 'load', { nativeEvent: {} });
  await settle(300);
}

beforeEach(async () => {
  // The stored session has to be restored first, or it could replace the one that a test sets.
  await whenRestored(mobileSessionStore);
  mockFiles.clear();
  jest
    .spyOn(Image, 'getSize')
    .mockImplementation(((_uri: string, done: (width: number, height: number) => void) =>
      done(1080, 2400)) as typeof Image.getSize);
  jest.spyOn(mobileScreenshotSharing, 'profile').mockResolvedValue({
    code: 'ANN007',
    displayName: '😀 Ann',
    referralUrl: null,
    appUrl: 'velmora-native://register?invitationCode=ANN007',
  });
});

it('shares one picture several times, and deletes it when the customer closes the sheet', async () => {
  signIn();
  await takeScreenshotOf('/product/cup');
  expect(screen.getByRole('button', { name: 'WhatsApp' })).toBeDisabled();
  await draw();
  await press('WhatsApp');
  await press('More');
  expect([...mockFiles]).toEqual([SCREEN, INVITATION]);
  await press('Close screenshot sharing');
  await settle(500);
  // Checks two things at once: the sheet is closed, and a file that was left would stand behind
  // the `false`.
  expect([isOpen(), ...mockFiles]).toEqual([false]);
});

it('keeps the picture for the assistant', async () => {
  signIn();
  await takeScreenshotOf('/product/cup');
  await draw();
  await press('Support');
  expect(screen).toHavePathname('/ai');
  // The assistant gets the page without the invitation. Its file now belongs to whoever took it,
  // so it is still there after the sheet has gone.
  expect(takeScreenshot(screenshotOwner(), 'support')?.uri).toBe(SCREEN);
  expect([...mockFiles]).toEqual([SCREEN]);
});

it('deletes the pictures of a customer who signs out', async () => {
  signIn();
  await takeScreenshotOf('/product/cup');
  await draw();
  await press('WhatsApp');
  await act(signOut);
  await settle(500);
  expect([isOpen(), ...mockFiles]).toEqual([false]);
});

it('waits until a guest has signed in', async () => {
  signOut();
  await takeScreenshotOf('/product/cup');
  expect(screen).toHavePathnameWithParams('/login?next=%2Fproduct%2Fcup');
  await act(signIn);
  // Signing in alone isn't enough: the sheet opens when the customer is back on the page.
  expect(isOpen()).toBe(false);
  await act(() => leaveTo('/product/cup'));
  await settle();
  expect([isOpen(), ...mockFiles]).toEqual([true, SCREEN]);
});

it('forgets the picture of a guest who doesn’t sign in', async () => {
  signOut();
  await takeScreenshotOf('/product/cup');
  // The path changes while the customer is still a guest, so the waiting picture is given up.
  await act(goBack);
  await settle();
  expect([isOpen(), ...mockFiles]).toEqual([false]);
});

it('offers another attempt when the invitation could not be loaded', async () => {
  signIn();
  // Only the first call fails; the second attempt gets the invitation from `beforeEach`.
  jest.spyOn(mobileScreenshotSharing, 'profile').mockRejectedValueOnce(new Error('offline'));
  await takeScreenshotOf('/');
  expect(screen.getByRole('alert')).toHaveTextContent('Invitation unavailable. Check your connection and try again.');
  await press('Try again');
  expect(screen.getByText('😀 Ann invites you')).toBeTruthy();
});

it('takes no picture of a page that can show a password', async () => {
  signOut();
  await takeScreenshotOf('/login?next=/');
  expect(mockFiles.size).toBe(0);
});
