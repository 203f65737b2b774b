// The progress and the results of purchased services.
import { moneyText } from '@/core/rules/moneyText';

import { both, inChinese } from './languages';
import { startLifeCycle } from './lifeCycle';
import { tell } from './news';
import { warehouseFilm, warehousePhoto } from './pictures';
import { now } from './calendar';
import type { BoughtService } from './services';
import { book } from './wallet';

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
  /** The number of the order that contains the goods. */
  orderNo: string;
  imageUrl: string;
  /** Whether the item is in the warehouse, so that the staff can start. */
  isHere: () => boolean;
  /** Called when the service begins and ends. */
  onStep: () => void;
  onRefund?: (amountMinor: number) => void;
}

export function beginService(service: BoughtService, { customerId, orderNo, imageUrl, isHere, onStep, onRefund }: Goods) {
  const result = waitingResult(service, 'PENDING');
  const enter = (status: string) => {
    const outcome = status === 'COMPLETED' ? outcomeOf(service, imageUrl) : {};
    Object.assign(result, { status, ...outcome, version: result.version + 1, updatedAt: now() });
    onStep();
  };
  /** Without the goods, a service is cancelled together with them, and their refund says what comes back. */
  const cancel = () => {
    const { serviceName, currency } = service;
    const amountMinor = totalMinor([{ service }]);
    enter('CANCELLED');
    if (amountMinor === 0) return;
    result.resultNote = both('We can’t do this service. Its price is in your wallet.', '无法提供此服务，费用已退回钱包。');
    book(customerId, { businessType: 'RETAIL_REFUND', businessReference: orderNo, amountMinor, currency });
    onRefund?.(amountMinor);
    const name = [serviceName, inChinese(serviceName)] as const;
    tell(customerId, 'service refunded', { name, order: orderNo, amount: moneyText(amountMinor, currency) });
  };
  startLifeCycle({
    kind: 'service',
    id: service.id,
    customerId,
    state: () => result.status,
    enter: (status) => (status === 'CANCELLED' ? cancel() : enter(status)),
    isHeld: () => !isHere(),
  });
  return { service, result, enter };
}

export const isUnfinished = ({ result }: { result: { status: string } }) =>
  ['PENDING', 'PROCESSING', 'PAUSED'].includes(result.status);

/** What these services have cost. */
export const totalMinor = (services: { service: BoughtService }[]) =>
  services.reduce((sum, { service }) => sum + Math.round(Number(service.totalPrice) * 100), 0);

const NOTES = new Map([
  ['CHECKOUT_POWER_ON', both('It switches on and works.', '可以开机，工作正常。')],
  ['CHECKOUT_SERIAL', both('Serial number and labels match what the seller sent.', '序列号和标签与卖家提供的一致。')],
  ['CHECKOUT_PREMIUM', both('No marks, and every part is there.', '没有瑕疵，配件齐全。')],
]);

/** How many photographs each service promises, for each one that was bought. */
const PHOTOS = new Map([
  ['CHECKOUT_BASIC_PHOTOS', 4],
  ['CHECKOUT_DETAIL_PHOTOS', 1],
  ['CHECKOUT_SERIAL', 1],
  ['CHECKOUT_PREMIUM', 2],
  ['CHECKOUT_MODEL_TRY_ON', 4],
  ['INSPECTION_BASIC', 1],
  ['INSPECTION_PHOTO_6', 6],
  ['INSPECTION_PHOTO_12', 12],
  ['INSPECTION_FULL', 4],
]);

/** The pictures and films show the customer's own goods. Only an overview begins with the whole thing. */
function outcomeOf({ serviceCode, chargedQuantity }: BoughtService, imageUrl: string) {
  const count = (PHOTOS.get(serviceCode) ?? 0) * chargedQuantity;
  const first = /BASIC|PHOTO_|FULL/.test(serviceCode) ? 0 : 1;
  const photos = Array.from({ length: count }, (_, index) => warehousePhoto(imageUrl, first + index));
  const films = serviceCode === 'CHECKOUT_VIDEO' ? Array.from({ length: chargedQuantity }, () => warehouseFilm(imageUrl)) : [];
  return { resultNote: NOTES.get(serviceCode) ?? '', media: [...photos, ...films] };
}
