import { renderHook } from '@testing-library/react-native';
import { noteReceived, useReceivedOrders } from '@/features/payments/receivedOrders';

test('a new order isn’t paid because an earlier one had its number', async () => {
  const paid = { id: '1001', createdAt: '2026-05-01T10:00:00Z' };
  await noteReceived(paid);
  const { result } = await renderHook(useReceivedOrders);
  expect(result.current(paid)).toBe(true);
  expect(result.current({ ...paid, createdAt: '2026-05-02T10:00:00Z' })).toBe(false);
});
