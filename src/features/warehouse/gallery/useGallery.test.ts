import { act, renderHook } from '@testing-library/react-native';
import type { WarehouseGalleryEntry } from '@/features/warehouse/gallery/entries';
import { useGallery } from '@/features/warehouse/gallery/useGallery';

const entries = (...ids: string[]) => ids.map((id): WarehouseGalleryEntry => ({ id, kind: 'image', url: id, label: id }));

/** Pressed on "b", while more is still on its way. */
async function openGallery(known = entries('a', 'b')) {
  const { result } = await renderHook(useGallery);
  let arrive: (all: WarehouseGalleryEntry[]) => void = () => {};
  const all = () => new Promise<WarehouseGalleryEntry[]>((resolve) => (arrive = resolve));
  await act(async () => void result.current.open({ isPressed: ({ id }) => id === 'b', known, all }));
  return {
    viewer: () => result.current.viewer,
    shown: () => result.current.viewer.entries[result.current.viewer.index]?.id,
    arrive: (...ids: string[]) => act(async () => arrive(entries(...ids))),
  };
}

test('what comes late joins the gallery and leaves the page where it is', async () => {
  const { viewer, shown, arrive } = await openGallery();
  expect(shown()).toBe('b');
  await act(async () => viewer().onIndex(0));
  await arrive('new', 'a', 'b');
  expect([shown(), viewer().entries.length]).toEqual(['a', 3]);
});

test('a gallery without the page that is being looked at never takes its place', async () => {
  const { shown, arrive } = await openGallery();
  await arrive('new', 'a');
  expect(shown()).toBe('b');
});

test('a closed gallery stays closed', async () => {
  const { viewer, arrive } = await openGallery();
  await act(async () => viewer().onClose());
  await arrive('a', 'b');
  expect(viewer().entries).toEqual([]);
});

test('one that had nothing to show yet opens when something comes', async () => {
  const { shown, arrive } = await openGallery([]);
  expect(shown()).toBeUndefined();
  await arrive('a', 'b');
  expect(shown()).toBe('b');
});
