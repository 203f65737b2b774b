import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { Consolidation } from '@/core/contracts/shipping';
import { useShipmentList } from '@/features/parcels/list/useShipmentList';

const shipment = (id: string, createdAt: string, retailParcel?: object) =>
  ({ id, createdAt, consolidationNo: id, status: 'delivered', routes: [], retailParcel }) as unknown as Consolidation;

test('a shipment that both services know doesn’t hide the older ones, although their total counts it twice', async () => {
  const items = [shipment('own', '2026-05-03'), shipment('of both', '2026-05-02', {}), shipment('old', '2026-05-01', {})];
  let isOnline = true;
  const repository = {
    async listConsolidations(page = 1) {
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
  await act(async () => void result.current.reload());
  expect(shown()).toEqual(['own', 'of both', 'old']);
});
