/*
 * Tests the hook behind the shipment list with small fake repositories, whose promises decide when
 * an answer arrives. The tests cover shipments counted twice, an empty tab before the other
 * shipments are known, and the details after a refresh. Loaded lists belong to the owner in
 * ownerStore, so the later tests set an owner of their own before they render.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { Consolidation } from '@/core/contracts/shipping';
import { ownerStore } from '@/core/state/owner';
import { useShipmentList } from '@/features/parcels/list/useShipmentList';

const shipment = (id: string, createdAt: string, retailParcel?: object) =>
  ({ id, createdAt, consolidationNo: id, status: 'delivered', routes: [], retailParcel }) as unknown as Consolidation;

test('a shipment that both services know doesn’t hide the older ones, although their total counts it twice', async () => {
  // If the list counted as incomplete, inOrder would cut it after "own", because the two older
  // shipments have a retailParcel. The total of 4 for 3 items must not cause that.
  const items = [shipment('own', '2026-05-03'), shipment('of both', '2026-05-02', {}), shipment('old', '2026-05-01', {})];
  let isOnline = true;
  const repository = {
    async listConsolidations(page = 1) {
      // This promise never settles, so the reload stays under way and the old rows have to remain.
      if (!isOnline) await new Promise(() => {});
      return { items: page === 1 ? items : [], page, size: 100, total: 4 };
    },
    listAwaitingPayment: async () => [],
    withDetails: async (one: Consolidation) => one,
  };
  const search = { tab: 'all' as const, typed: '', countryOf: () => '' };
  const { result } = await renderHook(() => useShipmentList(repository, search));
  const shown = () => result.current.list.data?.map(({ id }) => id);
  await waitFor(() => expect(shown()).toEqual(['own', 'of both', 'old']));
  isOnline = false;
  // The reload isn't awaited, since it can't finish here.
  await act(async () => void result.current.reload());
  expect(shown()).toEqual(['own', 'of both', 'old']);
});

test.each([
  ['exception', 0, false],
  ['exception', 1, true],
  ['toPay', 0, false],
  ['toPay', 1, true],
] as const)('an empty tab "%s" of a customer with %d shipments knows whether there are others', async (tab, count, hasAny) => {
  // the lists of the other tests belong to others
  ownerStore.setState({ owner: `${tab} ${count}` });
  // The promise below runs its function at once, so answer is the real resolve before anyone calls
  // it.
  let answer = () => {};
  const listed = new Promise<void>((resolve) => (answer = resolve));
  const repository = {
    async listConsolidations(page = 1, status?: string) {
      // Only the list without a status waits. The tab's own request answers at once with nothing,
      // and the hook must hold back its empty result until it knows the rest.
      if (!status) await listed;
      const items = status ? [] : [shipment('own', '2026-05-03')].slice(0, count);
      return { items, page, size: 100, total: items.length };
    },
    listAwaitingPayment: async () => [],
    withDetails: async (one: Consolidation) => one,
  };
  const { result } = await renderHook(() => useShipmentList(repository, { tab, typed: '', countryOf: () => '' }));
  expect(result.current.list.data).toBeUndefined();
  await act(async () => answer());
  await waitFor(() => expect(result.current.list.data).toEqual([]));
  expect(result.current.hasAny).toBe(hasAny);
});

test('a refresh also reads again what only a shipment’s own record says', async () => {
  ownerStore.setState({ owner: 'refresh' });
  const withDetails = jest.fn(async (one: Consolidation) => one);
  const repository = {
    listConsolidations: async (page = 1) => ({ items: [shipment('own', '2026-05-03')], page, size: 100, total: 1 }),
    listAwaitingPayment: async () => [],
    withDetails,
  };
  const { result } = await renderHook(() => useShipmentList(repository, { tab: 'all', typed: '', countryOf: () => '' }));
  await waitFor(() => expect(result.current.list.data).toHaveLength(1));
  // Reads result.current anew each time, so the second call passes the shipment from the reloaded
  // list.
  const drawRow = () => result.current.details.read(result.current.list.data![0]!);
  await drawRow();
  await act(async () => void (await result.current.reload()));
  await drawRow();
  // One call for each draw. A record kept across the reload would leave the count at 1.
  expect(withDetails).toHaveBeenCalledTimes(2);
});
