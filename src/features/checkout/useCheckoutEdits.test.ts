/*
 * Runs the checkout edits hook against storage in memory and checks what happens when reading,
 * writing or the signed-in customer goes wrong. Each test opens the hook through one helper, makes
 * a step fail, and compares what the hook shows with what was stored.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { createSessionStore } from '@/core/state/session';
import { createMemoryStorage } from '@/core/state/storage';
import { useCheckoutEdits } from '@/features/checkout/useCheckoutEdits';

/**
 * Must match the key that the hook's loader uses for customer `ann`. Otherwise the data planted by
 * the tests would not be read.
 */
const KEY = 'velmora.checkout-edits.ann';
const note = { note: 'Keep the box', mediaIds: [] };

/**
 * Resolves after the first load has ended, whether it worked or failed. `edits` is a function
 * because each render replaces result.current, and a saved copy would go stale.
 */
async function open(storage = createMemoryStorage()) {
  const session = createSessionStore();
  // The session must name the same customer as the hook, or change() throws before it saves.
  session.setState({ customerId: 'ann' });
  const { result } = await renderHook(() => useCheckoutEdits(storage, session, 'ann'));
  await waitFor(() => expect(result.current.loading).toBe(false));
  return { storage, session, edits: () => result.current };
}

// useLoad forgets the data of the previous test a moment later
beforeEach(() => new Promise((done) => setTimeout(done, 20)));

test('invalid data does not block the checkout: a retry starts without choices', async () => {
  const storage = createMemoryStorage();
  // JSON that is cut off, so reading works but parsing fails. Retry then shows empty choices
  // without another read, and the next change overwrites the damaged text.
  await storage.setItem(KEY, '{"services":');
  const { edits } = await open(storage);
  expect(edits().failed).toBe(true);
  await act(async () => edits().retry());
  await waitFor(() => expect(edits()).toMatchObject({ failed: false, services: {}, notes: {} }));
  await act(() => edits().change({ notes: { 'p:red': note } }));
  await waitFor(() => expect(edits().notes).toEqual({ 'p:red': note }));
  expect(await storage.getItem(KEY)).toContain('Keep the box');
});

test('a failed read keeps the stored choices for the next try', async () => {
  const storage = createMemoryStorage();
  await storage.setItem(KEY, JSON.stringify({ services: {}, notes: { 'p:red': note }, ownerCustomerId: 'ann' }));
  // Fails the first read alone. The stored note is intact, so the second read, counted at the end,
  // brings it back.
  const getItem = jest.spyOn(storage, 'getItem').mockRejectedValueOnce(new Error('BUSY'));
  const { edits } = await open(storage);
  expect(edits().failed).toBe(true);
  await act(async () => edits().retry());
  await waitFor(() => expect(edits().notes).toEqual({ 'p:red': note }));
  expect(getItem).toHaveBeenCalledTimes(2);
});

test('a choice is shown only after it was stored, and never for another customer', async () => {
  const { storage, session, edits } = await open();
  // The failed write makes change() reject before it shows anything, so the notes stay empty.
  jest.spyOn(storage, 'setItem').mockRejectedValueOnce(new Error('FULL'));
  await act(() => expect(edits().change({ notes: { 'p:red': note } })).rejects.toThrow('FULL'));
  expect(edits().notes).toEqual({});
  // The hook still belongs to `ann` while the session now names `ben`, so the owner check stops
  // the change before it is stored.
  session.setState({ customerId: 'ben' });
  await act(() => expect(edits().change({ notes: { 'p:red': note } })).rejects.toThrow('CHECKOUT_OWNER_CHANGED'));
  expect(edits().notes).toEqual({});
});
