import type { PurchaseOrder } from '@/core/contracts/purchasing';

type Terms = Pick<PurchaseOrder, 'allowedActions' | 'status' | 'total' | 'remainingMinor'>;

/** What the customer can do with an order from a link, and what they still owe for it. */
export function purchaseTerms({ allowedActions, status, total, remainingMinor }: Terms) {
  return {
    pay: allowedActions.includes('pay'),
    // the backend also cancels paid orders, but nothing here says that this one was paid meanwhile
    cancel: isUnpaid({ status }) && allowedActions.includes('cancel'),
    due: { ...total, amountMinor: remainingMinor ?? total.amountMinor },
  };
}

export const isUnpaid = ({ status }: Pick<PurchaseOrder, 'status'>): boolean =>
  status === 'draft' || status === 'awaiting_payment';
