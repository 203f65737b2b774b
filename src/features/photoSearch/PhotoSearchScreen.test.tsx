import { act, render, screen } from '@testing-library/react-native';
import { IsFocusedContext } from 'expo-router/build/react-navigation/core/useIsFocused';
import { type Ref, useEffect, useImperativeHandle } from 'react';
import { mobileSessionStore } from '@/backend/app/session';
import { mobileStorage } from '@/core/state/privacy';
import { PhotoRecognitionError, type ProductRecognition } from '@/features/attachments/photoRecognition';
import { PhotoSearchScreen } from '@/features/photoSearch/PhotoSearchScreen';
import { PHOTO_CONSENT_KEY, type Recognize } from '@/features/photoSearch/usePhotoSearch';
import { keepScreenshot, screenshotOwner } from '@/features/sharing/screenshotHandoff';
import { press, settle } from '@/ui/testing';

type CameraProps = { ref: Ref<unknown>; facing: string; onCameraReady(): void };

/** The camera on the page. It is missing while the page doesn't use the camera. */
let mockCamera: Omit<CameraProps, 'ref'> | undefined;
/**
 * Shared by the tests, so its calls add up; a test that counts them clears it first. The `mock`
 * prefix is what lets Jest's factories refer to names outside of them.
 */
const mockTakePicture = jest.fn(async () => ({ uri: 'file:///shoe.jpg', base64: '/9j/AA' }));
const mockPhone = { canAskAgain: true, granted: true };

// Jest moves this call above the imports. `MockCameraView` is a function declaration and therefore
// exists by then, while `mockPhone` is read later, when the hook is called.
jest.mock('expo-camera', () => ({
  CameraView: MockCameraView,
  useCameraPermissions: () => [mockPhone, async () => mockPhone, async () => mockPhone],
}));

/** The file of a shared screenshot. */
let mockScreenshot: string | undefined;

jest.mock('expo-file-system', () => ({
  File: class {
    size = 3;
    exists = true;
    base64 = async () => mockScreenshot;
    /**
     * Clearing the variable stands for deleting the file, so a test can tell that the page has
     * cleaned up.
     */
    delete = () => void (mockScreenshot = undefined);
  },
}));

function MockCameraView({ ref, ...props }: CameraProps) {
  useImperativeHandle(ref, () => ({ takePictureAsync: mockTakePicture }));
  // Without a dependency list this runs after each render, so `mockCamera` has the newest props,
  // such as `facing`. The cleanup empties it when the camera leaves the page.
  useEffect(() => {
    mockCamera = props;
    return () => void (mockCamera = undefined);
  });
  return null;
}

/**
 * The default answer: the photo was read, but shows no product.
 */
const noProduct = async () => {
  throw new PhotoRecognitionError('no_product');
};

async function open(recognize: Recognize = noProduct) {
  // The same tree for both values, so a change of focus keeps the page's state, as when another
  // page covers it.
  const page = (isInView: boolean) => (
    <IsFocusedContext value={isInView}>
      <PhotoSearchScreen
        catalog={{ list: async () => ({ items: [], total: 0, page: 1, size: 24 }) }}
        recognize={recognize}
        onClose={() => {}}
        onOpen={() => {}}
        onAdd={() => {}}
        onPrivacy={() => {}}
      />
    </IsFocusedContext>
  );
  const { rerender, unmount } = await render(page(true));
  await settle();
  return { unmount, showPage: (isInView: boolean) => rerender(page(isInView)) };
}

/**
 * Does nothing if no camera is on the page. `act` lets React finish the updates that follow.
 */
const startCamera = () => act(async () => mockCamera?.onCameraReady());

beforeEach(async () => {
  await mobileSessionStore.getState().setPreferences({ locale: 'en-US' });
  jest.useFakeTimers();
  // Stands for a customer who agreed on an earlier visit.
  await mobileStorage.setItem(PHOTO_CONSENT_KEY, '1');
});
afterEach(() => void jest.useRealTimers());

test('scanning takes a photo after 1.8 seconds without a change, and after a message only when asked', async () => {
  await open();
  mockTakePicture.mockClear();
  mockTakePicture.mockRejectedValueOnce(new Error('The camera is busy'));
  await press('Scan product', 'tab');
  await startCamera();
  // 100 ms short of a photo. The flash then starts the wait anew, so 3400 ms pass in total without
  // one, and the 100 ms further down complete the second wait.
  await settle(1700);
  await press('Toggle flash');
  await settle(1700);
  expect(mockTakePicture).not.toHaveBeenCalled();
  await settle(100);
  screen.getByText('This photo couldn’t be opened. Choose a JPG or PNG under 5 MB and try again.');

  // Long enough for five more photos, if scanning went on by itself after the message.
  await settle(10_000);
  expect(mockTakePicture).toHaveBeenCalledTimes(1);
  await press('Scan again');
  await settle(1800);
  expect(mockTakePicture).toHaveBeenCalledTimes(2);
  screen.getByText('No clear product was found. Place one product in the frame and try again.');
});

test('a paused recognition shows nothing when its answer arrives late', async () => {
  // Collects the `resolve` functions, so the test decides when each recognition gets its answer.
  const answers: ((found: ProductRecognition) => void)[] = [];
  const answer = () => act(async () => answers.shift()?.({ query: '鞋', description: 'A shoe.' }));
  await open(() => new Promise((resolve) => answers.push(resolve)));
  await startCamera();
  await press('Take photo');
  await press('Find products');
  await press('Cancel recognition');
  screen.getByText('Recognition paused.');
  await answer();
  expect(screen.queryByTestId('photo-results-screen')).toBeNull();

  // The first answer has been taken out of the list, so the next one belongs to this second
  // request. It does open the results, which are empty because the catalog is.
  await press('Find products');
  await answer();
  await settle();
  screen.getByText(/^No matching products were found/);
});

test('leaving the page stops the camera and the recognition, but keeps the photo', async () => {
  const signals: AbortSignal[] = [];
  const { showPage } = await open((_photo, _locale, signal) => {
    signals.push(signal);
    // Never settles, so the signal is the only trace of the recognition being stopped.
    return new Promise(() => {});
  });
  await startCamera();
  await showPage(false);
  expect(mockCamera).toBeUndefined();
  await showPage(true);
  await startCamera();

  await press('Take photo');
  await press('Find products');
  await showPage(false);
  // One entry proves two things: the recognition was stopped, and it was started just once.
  expect(signals.map(({ aborted }) => aborted)).toEqual([true]);
  await showPage(true);
  // This button exists only while there is a photo, so finding it shows that the photo was kept.
  screen.getByRole('button', { name: 'Find products' });
  expect(screen.queryByRole('alert')).toBeNull();
});

test('a camera that does not start can be started again', async () => {
  await open();
  await settle(9900);
  expect(screen.queryByText('Restart camera')).toBeNull();
  // Completes the 10 seconds that a camera has to report that it is ready. After that it is taken
  // off the page.
  await settle(100);
  expect(mockCamera).toBeUndefined();
  await press('Restart camera');
  await startCamera();
  await press('Switch camera');
  expect(mockCamera?.facing).toBe('front');
  // The switched camera has to report again. `startCamera` isn't called for it, so it runs into
  // the same limit.
  await settle(10_000);
  screen.getByText('The camera couldn’t start. Please try again.');
});

test('without consent, nothing happens until the customer has agreed and the phone has stored it', async () => {
  await mobileStorage.removeItem(PHOTO_CONSENT_KEY);
  await open();
  await settle(600);
  expect(mockCamera).toBeUndefined();
  await press('Continue');
  expect(await mobileStorage.getItem(PHOTO_CONSENT_KEY)).toBeNull();

  await press('Agree to the Privacy Policy', 'checkbox');
  // Fails once. The next press of "Continue" reaches the real storage again and succeeds, without
  // the box being ticked a second time.
  jest.spyOn(mobileStorage, 'setItem').mockRejectedValueOnce(new Error('The storage is full'));
  await press('Continue');
  screen.getByText('Your choice couldn’t be saved. Please try again.');
  expect(mockCamera).toBeUndefined();

  await press('Continue');
  expect(await mobileStorage.getItem(PHOTO_CONSENT_KEY)).toBe('1');
  expect(mockCamera).toBeDefined();
});

test.each([
  ['is shown, but not sent before the customer asks', 'iVBORw0KGgo', 'Find products'],
  ['that is damaged leaves a message', '', 'The screenshot could not be opened. Please choose it again.'],
])('a shared screenshot %s', async (_, content, text) => {
  mockScreenshot = content;
  keepScreenshot({ uri: 'file:///shared.png', owner: screenshotOwner(), purpose: 'search' });
  const recognize = jest.fn(noProduct);
  const { unmount } = await open(recognize);
  screen.getByText(text);
  expect(recognize).not.toHaveBeenCalled();
  // The file is expected to be gone only after the page has closed, in both cases. `settle` gives
  // the deletion time to finish.
  await unmount();
  await settle();
  expect(mockScreenshot).toBeUndefined();
});
