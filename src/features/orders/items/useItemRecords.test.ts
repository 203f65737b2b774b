import { act, renderHook } from '@testing-library/react-native';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { useItemRecords } from '@/features/orders/items/useItemRecords';

test('photos stay when the connection is lost in the meantime', async () => {
  jest.useFakeTimers();
  const getOrderEvidence = jest.fn(async () => [{ orderItemId: '1' }]);
  const warehouse = { getOrderEvidence } as unknown as WarehouseRepository;
  const { result } = await renderHook(() => useItemRecords('o1', {} as RetailOrderRepository, warehouse));
  await act(() => jest.advanceTimersByTimeAsync(100));
  getOrderEvidence.mockRejectedValueOnce(new Error('offline'));
  await act(() => jest.advanceTimersByTimeAsync(15_000));
  expect(getOrderEvidence).toHaveBeenCalledTimes(2);
  expect(result.current).toMatchObject({ evidence: [{ orderItemId: '1' }], isPartial: true });
});
