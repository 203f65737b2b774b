/*
 * Checks which rows reach the repository, and what the store holds while a read is under way, with
 * small fakes in place of the backend.
 */
import type { Consolidation } from '@/core/contracts/shipping';
import { createShipmentDetails } from '@/features/parcels/list/shipmentDetails';

/**
 * Every call makes a new object, and that matters: reads are remembered by object, so a second
 * row('1') stands for a refreshed list.
 */
const row = (id: string, selectedRouteId = 'air') => ({ id, selectedRouteId, routes: [] as object[] }) as Consolidation;

test('reads each row once, again after a failure or a refresh, and one row of each route for a search', async () => {
  const withDetails = jest.fn(async (shipment: Consolidation) => shipment);
  const details = createShipmentDetails({ withDetails });
  withDetails.mockRejectedValueOnce(new Error('offline'));
  const failed = row('0');
  await details.read(failed);
  await details.read(failed);
  const rows = [row('1'), row('2'), row('3', 'sea'), row('4', 'sea')];
  await details.read(rows[0]!);
  await details.read(rows[0]!);
  details.readRoutes(rows);
  await details.read(row('1'));
  // Row 0 appears twice because its first read failed. The route search skips 'air', already
  // known, and asks for 'sea' once, through row 4, the last with that route.
  expect(withDetails.mock.calls.map(([{ id }]) => id)).toEqual(['0', '0', '1', '4', '1']);
});

test('shows the price before the contents, and keeps the contents until newer ones have arrived', async () => {
  const [old, known] = [row('1', 'air'), row('1', 'sea')];
  // Each withDetails call replaces this, so it releases the read that is currently waiting.
  let finish = () => {};
  const details = createShipmentDetails({
    withDetails: async (shipment, onPrice) => {
      onPrice?.(shipment);
      await new Promise<void>((resolve) => (finish = resolve));
      return shipment;
    },
  });
  const shown = () => details.store.getState().get('1');
  const first = details.read(old);
  expect(shown()).toEqual({ shipment: old, isComplete: false });
  finish();
  await first;
  const second = details.read(known);
  expect(shown()).toEqual({ shipment: old, isComplete: true });
  finish();
  await second;
  expect(shown()).toEqual({ shipment: known, isComplete: true });
});
