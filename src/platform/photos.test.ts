/*
 * Checks which bytes are sent for a picture, and who gets a choice that was cut off. The mocks
 * read `mockPhone` only when they are called, so each case sets its own file, size and native
 * result there first.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { pickPhoto, readPhoto, takeLostPhoto } from '@/platform/photos';

const JPEG = '/9j/4AAQ';
/**
 * Starts like neither a JPEG nor a PNG, so only the smaller version can be sent.
 */
const HEIC = btoa('\0\0\0\x18ftypheic');
const PNG = btoa('\x89PNG\r\n\x1a\n\0\0\0\x03IDATabcCRC.');
const PLACE = btoa('\x89PNG\r\n\x1a\n\0\0\0\x05eXIfParisCRC.\0\0\0\x03IDATabcCRC.');
const SMALL = '/9j/small';

const mockPhone = { file: '', size: 0, small: async () => ({ base64: '', isTransparent: false }) };

jest.mock('expo-file-system', () => ({
  File: class {
    exists = true;
    size = mockPhone.size;
    base64 = async () => mockPhone.file;
  },
}));
/**
 * The type says PNG but the bytes are a JPEG, so `photo` tries the file itself before it settles
 * for these bytes.
 */
const mockChosen = async () => ({ assets: [{ uri: 'file:///photo', base64: JPEG, mimeType: 'image/png' }] });
const mockPicker = jest.fn(mockChosen);
jest.mock('expo-image-picker', () => ({
  launchImageLibraryAsync: () => mockPicker(),
  getPendingResultAsync: () => mockChosen(),
}));
jest.mock('expo', () => ({ requireNativeModule: () => ({ read: () => mockPhone.small() }) }));

// A file above the limit isn't read, so it can't be recognised as a PNG: even a transparent one of
// 12 MB is sent as the small JPEG.
test.each([
  ['a photo', { file: JPEG }, JPEG],
  ['a photo of 12 MB', { file: JPEG, size: 12_000_000 }, SMALL],
  ['a photo in another format', { file: HEIC }, SMALL],
  ['a screenshot', { file: PNG }, SMALL],
  ['a transparent picture', { file: PLACE, isTransparent: true }, PNG],
  ['a transparent picture of 12 MB', { file: PNG, size: 12_000_000, isTransparent: true }, SMALL],
  ['a PNG that the phone can’t draw', { file: PLACE, fails: true }, PNG],
  ['a damaged photo of 12 MB', { file: JPEG, size: 12_000_000, fails: true }, 'Choose a file smaller than 5 MB.'],
])('sends %s', async (_, { file, size = 1000, isTransparent = false, fails = false }: Case, sent) => {
  const small = () => (fails ? Promise.reject(new Error('Damaged')) : Promise.resolve({ base64: SMALL, isTransparent }));
  Object.assign(mockPhone, { file, size, small });
  expect(await readPhoto('file:///photo').catch(({ message }) => message)).toBe(sent);
});

type Case = { file: string; size?: number; isTransparent?: boolean; fails?: boolean };

test('a photo that was being chosen when Android ended the app is only for the page that had asked for it, once', async () => {
  // A picker that never answers leaves the purpose stored, as when Android ends the app.
  mockPicker.mockReturnValueOnce(new Promise(() => {}));
  void pickPhoto('chat');
  // Lets `pickPhoto` store its purpose before anybody asks for the photo.
  await new Promise(setImmediate);
  // The order matters: "review" must leave the purpose alone, and the first "chat" uses it up.
  const taken = [await takeLostPhoto('review'), await takeLostPhoto('chat'), await takeLostPhoto('chat')];
  expect(taken.map((photo) => photo?.base64)).toEqual([undefined, JPEG, undefined]);
  await pickPhoto('chat');
  expect(await takeLostPhoto('chat')).toBeNull();
});

test('a full phone can still choose photos', async () => {
  const full = () => Promise.reject(new Error('full'));
  // Storage fails both before and after the picker, and neither may lose the photo.
  jest.spyOn(AsyncStorage, 'setItem').mockImplementationOnce(full);
  jest.spyOn(AsyncStorage, 'removeItem').mockImplementationOnce(full);
  expect(await pickPhoto('chat')).toMatchObject({ base64: JPEG, mime: 'image/jpeg' });
});
