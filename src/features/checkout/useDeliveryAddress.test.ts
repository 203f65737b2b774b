/*
 * Checks that two partial changes made before the next render both end up in the typed address,
 * instead of the second one overwriting the first.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useDeliveryAddress } from '@/features/checkout/useDeliveryAddress';

test('keeps all fields that autofill changes at once', async () => {
  const book = { listAddresses: async () => [] };
  const { result } = await renderHook(() => useDeliveryAddress(book));
  await act(async () => {
    result.current.type({ city: 'Boston' });
    result.current.type({ country: 'United States' });
  });
  expect(result.current.address).toMatchObject({ city: 'Boston', country: 'United States' });
});
