/*
 * Checks on a small store that several readers cause only one restore, and that waiting ends when
 * the store says it is restored, not at its first change.
 */
import { render, screen } from '@testing-library/react-native';
import { act } from 'react';
import { Text } from 'react-native';
import { createStore } from 'zustand/vanilla';
import { useAccountStore, whenRestored } from '@/core/state/useStore';

function setUp() {
  // It leaves `hasHydrated` alone, so each test decides when the store counts as restored.
  const hydrate = jest.fn(async () => {});
  const store = createStore(() => ({ hasHydrated: false, name: 'default', hydrate }));
  const Name = () => <Text>{useAccountStore(store, ({ name }) => name)}</Text>;
  return { hydrate, store, Name };
}

test('restores a store once, when it is first read, and shows the result', async () => {
  const { hydrate, store, Name } = setUp();
  await render(
    <>
      <Name />
      <Name />
    </>,
  );
  await act(async () => store.setState({ name: 'kept', hasHydrated: true }));
  expect(screen.getAllByText('kept')).toHaveLength(2);
  // The first component's effect starts the restore, and the second one gets the promise that was
  // kept for this store.
  expect(hydrate).toHaveBeenCalledTimes(1);
});

test('a change can wait until the store is restored', async () => {
  const { hydrate, store } = setUp();
  const restored = jest.fn();
  const waited = whenRestored(store).then(restored);
  store.setState({ name: 'early' });
  await Promise.resolve();
  expect(restored).not.toHaveBeenCalled();
  store.setState({ hasHydrated: true });
  await waited;
  // The store is restored by now, so this returns without subscribing.
  await whenRestored(store);
  expect(hydrate).toHaveBeenCalledTimes(1);
});
