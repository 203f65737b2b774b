import { checkoutServicesIn } from '@/backend/mock/retailCheckout';

import { addService, itemsOf } from './domains/retailItems';
import { moveOn } from './lifeCycle';
import { buyService } from './services';
import { buy, moveItems, parcelsIn, ship } from './shopping';

/** Without this, the service could never be done, because the item is gone. */
test('a shipment is packed only after a service that was bought at the last moment', () => {
  const placed = buy('2', 'heavyweight-boxy-tee');
  moveItems(placed, 'READY_FOR_CONSOLIDATION');
  const [bought] = itemsOf('2');
  const film = checkoutServicesIn('USD').find(({ code }) => code === 'CHECKOUT_VIDEO')!;
  const { wire } = buyService(film, { quantity: 1 }, bought!.item.id, 1);
  addService(bought!, wire);

  const shipment = ship('2', parcelsIn(placed));
  expect(moveOn('2', shipment, 'PACKING')).toBe('PAID');
  expect(moveOn('2', wire.id, 'COMPLETED')).toBe('COMPLETED');
  expect(moveOn('2', shipment, 'PACKING')).toBe('PACKING');
});
