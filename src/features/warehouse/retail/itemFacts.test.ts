/*
 * Checks the facts and reminder days that `itemFacts.ts` derives from a bought item. The items
 * come from `retailItem`, so a case names only the fields it is about.
 */
import { itemFacts, reminderDays } from '@/features/warehouse/retail/itemFacts';
import { retailItem } from '@/features/warehouse/retail/samples';

const SOON = '2026-10-11T12:00:00';
const fees = { dailyFeeMinor: 123.45, payableFeeMinor: 326.64, currency: 'USD' };
/**
 * `paidThroughDay` counts from `freeUntil`: October 11 and 5 days make the October 16 expected
 * below.
 */
const storage = { freeUntil: SOON, paidThroughDay: 5, limitDays: 180, limitAt: '2027-03-10T12:00:00', ...fees } as never;
const service = (serviceName: string, chargedQuantity: number) => ({ serviceName, chargedQuantity }) as never;

test('shows the services, one deadline and the storage costs of an item', () => {
  const kept = retailItem('1', 'storage_active', {
    services: [service('Close-up photos', 2), service('Video', 1)],
    allowedActions: ['start_storage', 'renew_storage'],
    storageCycles: [{}] as never,
    storage,
  });
  // Must not show up below, as an item with a storage account shows `freeUntil` instead.
  kept.fulfillment.decisionDeadlineAt = '2026-01-01T00:00:00Z';
  // The order of the rows counts, too. The legacy fee is a tenth of the sample's price: floor((125
  // + 5) / 10) = 13 cents.
  expect(itemFacts(kept, 'en')).toEqual([
    ['Inspection', 'Close-up photos ×\u00a02 · Video ×\u00a01'],
    ['Free storage until', 'Oct 11, 12:00 PM'],
    ['Historical paid periods', '1'],
    ['Legacy 30-day fee', '$0.13'],
    ['Paid period ends', 'Oct 16, 12:00 PM'],
    ['Storage limit · 180 days', 'Mar 10, 12:00 PM'],
    ['Daily fee after free period', '$1.23'],
    ['Current storage payable', '$3.27'],
  ]);
  // such as a destroyed item
  expect(itemFacts(retailItem('1', 'completed', { storage }), 'en')).toEqual([['Inspection', 'Included']]);
});

// An unreadable date such as "next week" is shown as it came, and `storageExpiresAt` goes before
// the delivery deadline.
test.each([
  [{}, []],
  [{ deliveryConfirmDeadlineAt: SOON }, [['确认截止', '10月11日 12:00']]],
  [{ deliveryConfirmDeadlineAt: SOON, storageExpiresAt: 'next week' }, [['免费仓储截止', 'next week']]],
])('shows only one of the deadlines %j', (deadlines, shown) => {
  const item = retailItem('1', 'delivered');
  Object.assign(item.fulfillment, deadlines);
  expect(itemFacts(item, 'zh')).toEqual([['检查服务', '已包含'], ...shown]);
});

test('shows the days of the latest reminder', () => {
  const reminder = (days: number, createdAt: string) => ({ reminderDays: days, createdAt }) as never;
  // The last two share the latest time. The sort keeps their order, so 3 wins over 1.
  const storageReminders = [
    reminder(7, '2026-10-01T00:00:00Z'),
    reminder(3, '2026-10-05T00:00:00Z'),
    reminder(1, '2026-10-05T00:00:00Z'),
  ];
  expect(reminderDays(retailItem('1', 'storage_active', { storageReminders }))).toBe(3);
  expect(reminderDays(retailItem('1', 'storage_active'))).toBeUndefined();
});
