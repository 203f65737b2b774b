/*
 * Tests how `useGallery` merges a list that arrives after the gallery was opened. `openGallery`
 * holds the promise of the full list open, so each test can browse or close first and then let the
 * list arrive.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { WarehouseGalleryEntry } from '@/features/warehouse/gallery/entries';
import { useGallery } from '@/features/warehouse/gallery/useGallery';

const entries = (...ids: string[]) => ids.map((id): WarehouseGalleryEntry => ({ id, kind: 'image', url: id, label: id }));

/** The customer pressed "b", and the full list is still loading. */
async function openGallery(known = entries('a', 'b')) {
  const { result } = await renderHook(useGallery);
  // Replaced by the promise's `resolve` as soon as `open` calls `all`.
  let arrive: (all: WarehouseGalleryEntry[]) => void = () => {};
  const all = () => new Promise<WarehouseGalleryEntry[]>((resolve) => (arrive = resolve));
  // `void` drops the promise of `open`, which settles only after `arrive`. Waiting for it here
  // would never end.
  await act(async () => void result.current.open({ isPressed: ({ id }) => id === 'b', known, all }));
  return {
    viewer: () => result.current.viewer,
    // Undefined while the gallery is closed, because its list is then empty.
    shown: () => result.current.viewer.entries[result.current.viewer.index]?.id,
    arrive: (...ids: string[]) => act(async () => arrive(entries(...ids))),
  };
}

test('adds late entries and keeps the current one on the screen', async () => {
  const { viewer, shown, arrive } = await openGallery();
  expect(shown()).toBe('b');
  await act(async () => viewer().onIndex(0));
  // The customer has moved from "b" to "a". In the late list "a" stands at 1 instead of 0, so the
  // index must follow the ID.
  await arrive('new', 'a', 'b');
  expect([shown(), viewer().entries.length]).toEqual(['a', 3]);
});

test('ignores a late list that does not contain the current entry', async () => {
  const { shown, arrive } = await openGallery();
  // Without "b" there is no index to move to, so the old list stays.
  await arrive('new', 'a');
  expect(shown()).toBe('b');
});

test('a closed gallery stays closed when a late list arrives', async () => {
  const { viewer, arrive } = await openGallery();
  await act(async () => viewer().onClose());
  await arrive('a', 'b');
  expect(viewer().entries).toEqual([]);
});

test('an empty gallery opens when the first entries arrive', async () => {
  const { shown, arrive } = await openGallery([]);
  expect(shown()).toBeUndefined();
  // Nothing is on the screen yet, so `isPressed` chooses the start again and finds "b" at 1.
  await arrive('a', 'b');
  expect(shown()).toBe('b');
});
