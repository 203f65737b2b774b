/*
 * Builds bought items and shipments for tests from defaults, which each test overrides where it
 * matters.
 */
import type { RetailConsolidation, RetailFulfillmentDetail, RetailItemStatus } from '@/core/contracts/retail';

/** A bought item for tests. It has only the fields that the tests need. */
export const retailItem = (
  id: string,
  status: RetailItemStatus,
  fields: { currency?: string; version?: number } & Partial<Omit<RetailFulfillmentDetail, 'item' | 'fulfillment'>> = {},
): RetailFulfillmentDetail => {
  // These two sit inside `item` and `fulfillment`. The rest is spread over the top level last, so
  // it replaces the defaults.
  const { currency = 'USD', version = 1, ...detail } = fields;
  // The cast hides left-out fields from the type check: `storage`, for example, is undefined
  // unless a test passes it.
  return {
    item: { id, title: 'Lamp', spec: '', quantity: 2, totalPriceMinor: 125, currency, imageUrl: '' },
    fulfillment: {
      orderItemId: id,
      orderId: `order-${id}`,
      status,
      decisionDeadlineAt: null,
      storageExpiresAt: null,
      deliveryConfirmDeadlineAt: null,
      version,
    },
    inspectionService: null,
    allowedActions: [],
    storageCycles: [],
    itemReturn: null,
    ...detail,
  } as unknown as RetailFulfillmentDetail;
};

export const shipment = (id: string, fields: Partial<RetailConsolidation>): RetailConsolidation =>
  ({ id, status: 'awaiting_freight_payment', currency: 'USD', version: 1, items: [], ...fields }) as RetailConsolidation;
