import type { RetailFulfillmentDetail } from '@/core/contracts/retail';
import { readDate, writeDate } from '@/core/rules/dates';
import { moneyText } from '@/core/rules/moneyText';
import type { Language } from '@/core/rules/texts';
import { type RetailFulfillmentCopy, retailFulfillmentCopy } from '@/features/warehouse/retail/retailFulfillmentCopy';

type Fact = readonly [label: string, value: string];

/** What matters about an item now: its services, its one deadline, and what its storage costs. */
export function itemFacts(detail: RetailFulfillmentDetail, language: Language): Fact[] {
  const text = retailFulfillmentCopy[language];
  const { item, allowedActions, storageCycles, storage } = detail;
  const facts: Fact[] = [[text.inspection, servicesOf(detail) || text.included]];
  const [label, moment] = deadlineOf(detail, text);
  if (moment) facts.push([label, writeDate(moment, 'Jul 6, 04:05 PM', language) || moment]);
  if (storageCycles.length > 0) facts.push([text.storageCycles, String(storageCycles.length)]);
  if (allowedActions.some((action) => action === 'start_storage' || action === 'renew_storage')) {
    facts.push([text.estimatedFee, moneyText(monthlyFeeMinor(item.totalPriceMinor), item.currency)]);
  }
  if (storage) {
    facts.push(
      [text.dailyFee, moneyText(storage.dailyFeeMinor, storage.currency)],
      [text.currentStorageFee, moneyText(storage.payableFeeMinor, storage.currency)],
    );
  }
  return facts;
}

function servicesOf({ services, inspectionService }: RetailFulfillmentDetail): string {
  const bought = services ?? (inspectionService ? [inspectionService] : []);
  return bought.map(({ serviceName, chargedQuantity }) => `${serviceName} × ${chargedQuantity}`).join(' · ');
}

/** The first that is known: an item has several, and only one matters at a time. */
function deadlineOf({ storage, fulfillment }: RetailFulfillmentDetail, text: RetailFulfillmentCopy) {
  const { decisionDeadlineAt, storageExpiresAt, deliveryConfirmDeadlineAt } = fulfillment;
  if (storage) return [text.storageUntil, storage.freeUntil] as const;
  if (decisionDeadlineAt) return [text.chooseBefore, decisionDeadlineAt] as const;
  if (storageExpiresAt) return [text.storageUntil, storageExpiresAt] as const;
  return [text.confirmBefore, deliveryConfirmDeadlineAt] as const;
}

/** A tenth of the price, half a cent rounded up. */
const monthlyFeeMinor = (priceMinor: number) => Math.floor((priceMinor + 5) / 10);

/** The days that the latest reminder names; of two at the same moment, the first. */
export function reminderDays({ storageReminders = [] }: RetailFulfillmentDetail): number | undefined {
  const [latest] = [...storageReminders].sort((a, b) => readDate(b.createdAt) - readDate(a.createdAt));
  return latest?.reminderDays;
}
