// The progress and the results of purchased services.
import { startLifeCycle } from './lifeCycle';
import { NEAR, warehousePhoto } from './pictures';
import { now } from './retail';
import type { BoughtService } from './services';

export const waitingResult = ({ id, orderItemId, serviceName }: BoughtService, status = 'WAITING_PAYMENT') => ({
  serviceId: id,
  orderItemId,
  serviceName,
  status,
  resultNote: '',
  version: 1,
  updatedAt: now(),
  /** The paths of the pictures and films. */
  media: [] as string[],
});

interface Goods {
  customerId: string;
  imageUrl: string;
  /** Whether the item is in the warehouse, so that the staff can start. */
  isHere: () => boolean;
}

export function beginService(service: BoughtService, { customerId, imageUrl, isHere }: Goods) {
  const result = waitingResult(service, 'PENDING');
  const enter = (status: string) => {
    const outcome = status === 'COMPLETED' ? outcomeOf(service.serviceCode, imageUrl) : {};
    Object.assign(result, { status, ...outcome, version: result.version + 1, updatedAt: now() });
  };
  startLifeCycle({ kind: 'service', id: service.id, customerId, state: () => result.status, enter, isHeld: () => !isHere() });
  return { service, result, enter };
}

const NOTES = new Map([
  ['CHECKOUT_POWER_ON', 'It switches on and works.'],
  ['CHECKOUT_SERIAL', 'Serial number and labels match what the seller sent.'],
  ['CHECKOUT_PREMIUM', 'No marks, and every part is there.'],
]);

function outcomeOf(code: string, imageUrl: string) {
  const media = [];
  if (/BASIC|^INSPECTION/.test(code)) media.push(warehousePhoto(imageUrl), warehousePhoto('carton'));
  if (/DETAIL|PREMIUM|SERIAL|MODEL/.test(code)) media.push(warehousePhoto(imageUrl, NEAR));
  if (code === 'CHECKOUT_VIDEO') media.push('/public/warehouse/media/film.mp4');
  return { resultNote: NOTES.get(code) ?? '', media };
}
