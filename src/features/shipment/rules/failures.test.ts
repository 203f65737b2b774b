/*
 * Checks how backend errors are recognised and which of their texts customers get to see. HTTP
 * errors are built with the client's own mapper, so the rules are tested on the shape it produces.
 */
import { mapHttpFailure } from '@/backend/client/errors';
import { shipmentQuoteChanged, shipmentRejectionReason, shipmentUnavailableReason } from '@/features/shipment/rules/failures';

const answer = (status: number, body: object = {}) => mapHttpFailure({ kind: 'http', status, body, requestId: '' });

// Codes must match in full, so the one ending in "_TWICE" doesn't count.
test.each([
  [answer(409, { code: 'SHIPPING_QUOTE_VERSION_CHANGED' }), true],
  [new Error('QUOTE_VERSION_CHANGED'), true],
  [answer(409, { code: 'SHIPPING_QUOTE_VERSION_CHANGED_TWICE' }), false],
  [undefined, false],
])('%j means another price: %s', (error, changed) => expect(shipmentQuoteChanged(error)).toBe(changed));

// In order: a sentence is trimmed, 501 characters are one too many, a bare code is no sentence,
// "SQL_ERROR" has no permitted prefix, and a blank message says nothing.
test.each([
  ['WAREHOUSE_PARCEL_HELD', ' Held at the door. ', 'Held at the door.'],
  ['WAREHOUSE_PARCEL_HELD', 'x'.repeat(501), undefined],
  ['RETAIL_ORDER_INVALID', 'RETAIL_INVALID_STATE', undefined],
  ['SQL_ERROR', 'near "SELECT"', undefined],
  ['SHIPPING_X', ' ', undefined],
])('the reason %s is for customers: %j', (code, message, shown) =>
  expect(shipmentRejectionReason(answer(409, { code, message }), 'en')).toBe(shown),
);

test.each([
  ['POSTAL_CODE_UNSUPPORTED', 'This route does not serve the destination postal code.'],
  ['Closed for the holidays', 'Closed for the holidays'],
  ['SOMETHING_NEW', 'This route is unavailable. Check the destination or contact support.'],
  ['constructor', 'constructor'],
])('why a route is unavailable: %s', (detail, text) =>
  expect(shipmentUnavailableReason('ROUTE_UNAVAILABLE', detail, 'en')).toBe(text),
);
