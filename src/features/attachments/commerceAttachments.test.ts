/*
 * Runs the attachments hook with a mocked image picker and a repository whose requests the test
 * settles by hand. Each request lands in `asked` in the order it was made, so a test can answer or
 * fail one by its index and then compare the list, `ids` and `blocked`. The picker mocks are
 * shared by the tests, which replace single answers with the `Once` variants and so leave the
 * defaults in place for the next test.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { CommerceMedia } from '@/core/contracts/productCommerce';
import { useCommerceAttachments } from '@/features/attachments/commerceAttachments';

const mockPhotos = {
  allow: jest.fn(async () => ({ granted: true })),
  open: jest.fn(async (): Promise<object> => ({ assets: [{ uri: 'file:///p', base64: '/9j/AA' }] })),
  lost: jest.fn(async (): Promise<object | null> => null),
};
// Jest moves this call above the imports, and lets the factory use outside variables only if their
// names start with `mock`. The arrow functions look up `mockPhotos` when they are called, because
// it may have no value yet when the factory runs.
jest.mock('expo-image-picker', () => ({
  requestMediaLibraryPermissionsAsync: () => mockPhotos.allow(),
  launchImageLibraryAsync: () => mockPhotos.open(),
  getPendingResultAsync: () => mockPhotos.lost(),
}));

/** The test answers uploads and reads itself, in any order. */
async function open(mediaIds?: string[], maximum?: number) {
  const asked: { what: string; answer(): Promise<void>; fail(): Promise<void> }[] = [];
  const ask = <T>(what: string, value: T) =>
    new Promise<T>((resolve, reject) => {
      asked.push({
        what,
        // Settling inside `act` lets the hook's state updates finish before the test looks at the
        // result.
        answer: () => act(async () => resolve(value)),
        fail: () => act(async () => reject(new Error('offline'))),
      });
    });
  const repository = {
    // The id is made before the request is added to `asked`: a first upload gets m0, and its retry
    // m1.
    upload: ({ base64 }: CommerceMedia) => ask(`upload ${base64}`, { id: `m${asked.length}` }),
    attachment: (id: string) => ask(`read ${id}`, { mime: 'image/png', base64: `bytes-of-${id}` }),
  };
  const { result } = await renderHook(() => useCommerceAttachments(repository, 'review', mediaIds, maximum));
  const shown = () => result.current.items.map(({ key, status }) => `${key} ${status}`);
  // `set` is a function because a render replaces `result.current`. A stored copy would go on
  // showing the old items.
  return { asked, shown, set: () => result.current, pick: () => act(() => result.current.pick()) };
}

test('a new photo blocks sending until it is uploaded, and a retry sends the same bytes', async () => {
  const { asked, shown, set, pick } = await open();
  await pick();
  expect([shown(), set().blocked, set().ids]).toEqual([['1 uploading'], true, []]);
  await asked[0]!.fail();
  expect([shown(), set().blocked]).toEqual([['1 failed'], true]);
  const [failed] = set().items;
  // The first call sets the status to 'uploading' at once, so the second finds no failed photo and
  // sends nothing. That leaves two requests: the first upload and one retry.
  await act(async () => {
    set().retry(failed!);
    set().retry(failed!);
  });
  expect(asked.map(({ what }) => what)).toEqual(['upload /9j/AA', 'upload /9j/AA']);
  await asked[1]!.answer();
  expect([shown(), set().blocked, set().ids]).toEqual([['1 ready'], false, ['m1']]);
  // The bytes are dropped from `base64` after the upload, while the picture stays visible through
  // its `uri`.
  expect(set().items[0]).toMatchObject({ uri: 'data:image/jpeg;base64,/9j/AA', base64: '' });
});

test('loads photos by id, and a retry loads them again', async () => {
  const { asked, shown, set } = await open(['a', 'b']);
  await asked[0]!.answer();
  await asked[1]!.fail();
  expect(shown()).toEqual(['a ready', 'b failed']);
  expect(set().items[0]?.uri).toBe('data:image/png;base64,bytes-of-a');
  // A photo that failed to load keeps its id and stays in `ids`. Only `blocked` tells the caller
  // not to send yet.
  expect([set().ids, set().blocked]).toEqual([['a', 'b'], true]);
  // This photo has an id, so the retry reads it again instead of uploading it.
  await act(async () => set().retry(set().items[1]!));
  expect(asked[2]?.what).toBe('read b');
});

test('a removed photo stays removed when its upload ends', async () => {
  const { asked, set, pick } = await open();
  await pick();
  await act(async () => set().remove('1'));
  // Removing doesn't cancel the upload. Its answer finds no photo with key 1 and changes nothing.
  await asked[0]!.answer();
  expect([set().items, set().ids]).toEqual([[], []]);
});

test('a new photo never gets the key of another one', async () => {
  const { asked, shown, set, pick } = await open(['1', '2']);
  await pick();
  // The counter for new keys starts at 1 and skips keys in use: 1 and 2 are taken, so the new
  // photo gets 3.
  expect(shown()).toEqual(['1 uploading', '2 uploading', '3 uploading']);
  // Now the restored photo has the key 3 as well. The answer to the old upload must not mark it as
  // ready or replace its id, which is why `upload` looks for a photo without an id.
  await act(async () => set().restore(['3']));
  await asked[2]!.answer();
  expect([shown(), set().ids]).toEqual([['3 uploading'], ['3']]);
});

test('restores photos without repeated ones, and adds none when the list is full', async () => {
  const { shown, set, pick } = await open([], 2);
  // Without the repeated one, a, b and c are left, and the limit of 2 cuts them to a and b. The
  // pick that follows returns before it opens the library.
  await act(async () => set().restore(['a', 'a', 'b', 'c']));
  await pick();
  expect(shown()).toEqual(['a uploading', 'b uploading']);
  await act(async () => set().reset());
  expect(set().items).toEqual([]);
});

test('opens the photo library only once, and refuses other files', async () => {
  const { set, pick } = await open();
  // Earlier tests have opened the library too, and their calls would be counted.
  mockPhotos.open.mockClear();
  await act(async () => void (await Promise.all([set().pick(), set().pick()])));
  expect(mockPhotos.open).toHaveBeenCalledTimes(1);

  mockPhotos.allow.mockResolvedValueOnce({ granted: false });
  await pick();
  expect(set().error).toBe('Allow photo access to attach an image.');
  // These bytes begin like neither a JPEG nor a PNG, so `productPhoto` throws and `pick` turns
  // that into the message.
  mockPhotos.open.mockResolvedValueOnce({ assets: [{ uri: 'file:///p', base64: 'R0lGOD' }] });
  await pick();
  expect(set().error).toBe('Choose a JPEG or PNG image up to 5 MB.');
  mockPhotos.open.mockResolvedValueOnce({ canceled: true, assets: null });
  await pick();
  // A pick starts by emptying the error, so the earlier message is gone although nothing was
  // chosen. The one item comes from the double pick above.
  expect([set().error, set().items.length]).toEqual(['', 1]);
});

test('restores a photo that the customer was choosing when Android ended the app, but only for the same purpose', async () => {
  // The library never answers, as when the app ends during the choice. The second `open` below
  // plays the app after its restart.
  mockPhotos.open.mockReturnValueOnce(new Promise(() => {}));
  const before = await open();
  await act(async () => void before.set().pick());
  mockPhotos.lost.mockResolvedValueOnce({ assets: [{ uri: 'file:///lost', base64: '/9j/AA' }] });

  const { set, shown } = await open();
  const elsewhere = await renderHook(() => useCommerceAttachments({ upload: jest.fn(), attachment: jest.fn() }, 'purchase'));
  // This comes first on purpose: a list with another purpose must neither take the photo nor use
  // it up for the right one.
  await act(() => elsewhere.result.current.takeLost());
  expect(elsewhere.result.current.items).toEqual([]);
  await act(() => set().takeLost());
  // A lost photo is handed out once, so this second call adds nothing.
  await act(() => set().takeLost());
  expect(shown()).toEqual(['1 uploading']);
});
