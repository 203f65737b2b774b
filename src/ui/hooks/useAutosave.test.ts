/*
 * Checks that `useAutosave` tries a failed save again, and that a saved value isn't sent twice.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useAutosave } from './useAutosave';

test('what could not be saved is saved at the next attempt, and then not again', async () => {
  const save = jest.fn(async (_edited: object) => {}).mockRejectedValueOnce(new Error('The phone is full.'));
  const { result, rerender } = await renderHook(({ edited }: { edited: object }) => useAutosave(edited, save), {
    initialProps: { edited: {} },
  });
  await rerender({ edited: { city: 'Oslo' } });
  // Turns success and failure into strings, so that three attempts fit in one comparison. The
  // third finds the value already saved, which is why `save` has only two calls.
  const saveNow = () => act(() => result.current.saveNow().then(() => 'saved', String));
  expect([await saveNow(), await saveNow(), await saveNow()]).toEqual(['Error: The phone is full.', 'saved', 'saved']);
  expect(save.mock.calls).toEqual([[{ city: 'Oslo' }], [{ city: 'Oslo' }]]);
});
