/*
 * Checks when useItemRecords reads its sources again and what remains after a failure, with fake
 * timers in place of real waiting.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { useItemRecords } from '@/features/orders/items/useItemRecords';

test('photos stay when the connection is lost in the meantime', async () => {
  jest.useFakeTimers();
  const getOrderEvidence = jest.fn(async () => [{ orderItemId: '1' }]);
  const warehouse = { getOrderEvidence } as unknown as WarehouseRepository;
  // The empty repository is enough, because the hook treats a missing method as an empty list.
  const { result } = await renderHook(() =>
    useItemRecords({ orderId: 'o1', isOver: false, repository: {} as RetailOrderRepository, warehouse }),
  );
  await act(() => jest.advanceTimersByTimeAsync(100));
  getOrderEvidence.mockRejectedValueOnce(new Error('offline'));
  // One full interval triggers the second read, which fails; the photo remains and isPartial
  // reports the gap.
  await act(() => jest.advanceTimersByTimeAsync(15_000));
  expect(getOrderEvidence).toHaveBeenCalledTimes(2);
  expect(result.current).toMatchObject({ evidence: [{ orderItemId: '1' }], isPartial: true });
});

test('the items are read again as soon as their order has changed, and no more when it is over', async () => {
  const listItemExecutions = jest.fn(async () => []);
  const repository = { listItemExecutions } as unknown as RetailOrderRepository;
  // Version 2 also ends the order, so the change causes one last read and polling stops.
  const useOrder = (orderVersion: number) =>
    useItemRecords({ orderId: 'o2', orderVersion, isOver: orderVersion === 2, repository });
  const { rerender } = await renderHook(useOrder, { initialProps: 1 });
  await act(() => jest.advanceTimersByTimeAsync(100));
  // The same version again must not cause a read.
  await rerender(1);
  await rerender(2);
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(listItemExecutions).toHaveBeenCalledTimes(2);
});
