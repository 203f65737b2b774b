/*
 * Checks the status that asShown returns: a requested return becomes approved once it is on its
 * way back, while a refunded one stays.
 */
import type { AfterSaleRequest } from '@/core/contracts/afterSale';
import { asShown } from '@/features/account/afterSales/afterSaleParts';

test.each([
  ['requested', false, 'requested'],
  ['requested', true, 'approved'],
  ['refunded', true, 'refunded'],
] as const)('a return that is %s (on its way back: %s) is shown as %s', (status, isReturning, expected) =>
  expect(asShown({ status, isReturning } as AfterSaleRequest).status).toBe(expected),
);
