import type { RetailFulfillmentDetail } from '@/core/contracts/retail';
import { readDate, writeDate } from '@/core/rules/dates';
import { moneyText } from '@/core/rules/moneyText';
import type { Language } from '@/core/rules/texts';
import { purchasedServices } from '@/features/warehouse/records';
import { type RetailFulfillmentCopy, retailFulfillmentCopy } from '@/features/warehouse/retail/retailFulfillmentCopy';
import { storageTexts } from '@/features/warehouse/sheets/storageTexts';
import { storagePaidUntil } from '@/features/warehouse/storageTime';

type Fact = readonly [label: string, value: string];

/** The services, the current deadline and the storage costs of an item. */
export function itemFacts(detail: RetailFulfillmentDetail, language: Language): Fact[] {
  const text = retailFulfillmentCopy[language];
  const { item, allowedActions, storageCycles } = detail;
  const storage = accountOf(detail);
  const services = purchasedServices({ retail: detail }) ?? [];
  const serviceText = services.map(({ serviceName, chargedQuantity }) => `${serviceName} ×\u00a0${chargedQuantity}`).join(' · ');
  const facts: Fact[] = [[text.inspection, serviceText || text.included]];
  const [label, moment] = deadlineOf(detail, text);
  if (moment) facts.push([label, writeDate(moment, 'Jul 6, 04:05 PM', language) || moment]);
  if (storageCycles.length > 0) facts.push([text.storageCycles, String(storageCycles.length)]);
  if (allowedActions.some((action) => action === 'start_storage' || action === 'renew_storage')) {
    facts.push([text.estimatedFee, moneyText(monthlyFeeMinor(item.totalPriceMinor), item.currency)]);
  }
  if (storage) {
    const texts = storageTexts[language];
    const date = (moment: string) => writeDate(moment, 'Jul 6, 04:05 PM', language) || moment;
    if (storage.paidThroughDay > 0) facts.push([texts.periodEnds, date(storagePaidUntil(storage))]);
    facts.push(
      [texts.limit(storage.limitDays), date(storage.limitAt)],
      [text.dailyFee, moneyText(storage.dailyFeeMinor, storage.currency)],
      [text.currentStorageFee, moneyText(storage.payableFeeMinor, storage.currency)],
    );
  }
  return facts;
}

/** A destroyed item has an account, too, but nothing is stored any more. */
const accountOf = ({ storage, fulfillment }: RetailFulfillmentDetail) =>
  fulfillment.status === 'completed' ? undefined : storage;

/** An item can have several deadlines. Only the first known one in this order is shown. */
function deadlineOf(detail: RetailFulfillmentDetail, text: RetailFulfillmentCopy) {
  const { fulfillment } = detail;
  const storage = accountOf(detail);
  const { decisionDeadlineAt, storageExpiresAt, deliveryConfirmDeadlineAt } = fulfillment;
  if (storage) return [text.storageUntil, storage.freeUntil] as const;
  if (decisionDeadlineAt) return [text.chooseBefore, decisionDeadlineAt] as const;
  if (storageExpiresAt) return [text.storageUntil, storageExpiresAt] as const;
  return [text.confirmBefore, deliveryConfirmDeadlineAt] as const;
}

/** A tenth of the price, half a cent rounded up. */
export const monthlyFeeMinor = (priceMinor: number) => Math.floor((priceMinor + 5) / 10);

/** The number of days in the latest reminder. If two have the same time, the first one counts. */
export function reminderDays({ storageReminders = [] }: RetailFulfillmentDetail): number | undefined {
  const [latest] = [...storageReminders].sort((a, b) => readDate(b.createdAt) - readDate(a.createdAt));
  return latest?.reminderDays;
}
