/*
 * Checks how refund records from the backend are read and how a new refund request is sent. The
 * first table feeds changed copies of one record to `toAfterSale`, and the other tests run
 * `create` against a scripted client. `ask` builds a new client for each call, so `sent` holds the
 * requests of that call only.
 */
import { envelope, scriptedClient } from '@/backend/client/scripted';
import { toAfterSale, createAfterSaleRepository } from '@/backend/repositories/afterSale';

const refund = { id: 'a1', orderId: 'o1', requestedAmount: '20', status: 'PENDING_REVIEW' };

// Each row overrides fields of `refund` and names just the fields it is about. An unknown status
// such as LOST reads as requested. The approved '12.5' wins over the requested '20' and gives
// 1250, but an approved null falls back to '20' and gives 2000.
test.each([
  [{ status: 'COMPLETED', resolutionType: 'RETURN_REFUND' }, { status: 'refunded' }],
  [{ status: 'COMPLETED', resolutionType: 'EXCHANGE' }, { status: 'closed' }],
  [
    { status: 'LOST', approvedAmount: '12.5' },
    { status: 'requested', refundMinor: 1250 },
  ],
  [
    { approvedAmount: null, reasonCode: 'WRONG_ITEM' },
    { refundMinor: 2000, reason: 'wrong_item' },
  ],
  [
    { evidenceJson: '["Cup"]', resolutionReason: 'Broken' },
    { lineTitle: 'Purchase item', description: 'Broken', reason: 'other' },
  ],
  [
    { evidenceJson: '{"lineTitle":"Cup","description":""}', resolutionReason: 'Broken' },
    { lineTitle: 'Cup', description: '' },
  ],
])('a refund with %j reads %j', (change, shown) => expect(toAfterSale({ ...refund, ...change })).toMatchObject(shown));

describe('requesting a refund', () => {
  const request = {
    orderId: 'o1',
    orderNo: 'PO-1',
    items: [
      { orderItemId: 'i1', quantity: 1 },
      { orderItemId: 'i2', quantity: 0 },
    ],
    reason: 'damaged' as const,
    refundMinor: 1250,
    description: 'Cracked',
    lineTitle: 'Cup',
    idempotencyKey: 'k',
  };
  const ask = (change: object) => {
    const { client, sent } = scriptedClient({ 'POST /client/purchase-after-sales': envelope(refund) });
    return { asked: createAfterSaleRepository(client).create({ ...request, ...change }), sent };
  };

  test('sends the ids of the returned items, if any', async () => {
    const some = ask({});
    expect(await some.asked).toMatchObject({ id: 'a1', orderNo: 'o1' });
    const body = {
      orderId: 'o1',
      reasonCode: 'DAMAGED',
      resolutionType: 'REFUND',
      requestedAmount: '12.50',
      evidenceJson: '{"description":"Cracked","lineTitle":"Cup"}',
    };
    expect(some.sent).toMatchObject([{ headers: { 'Idempotency-Key': 'k' } }]);
    expect(some.sent[0]?.body).toEqual({ ...body, items: [{ orderItemId: 'i1', quantity: 1 }] });
    // The only item has quantity 0, so the body must have no `items` at all, not an empty list.
    const none = ask({ items: [{ orderItemId: 'i2', quantity: 0 }] });
    await none.asked;
    expect(none.sent[0]?.body).toEqual(body);
  });

  // Both ids are refused before the client is called: ' o1' for its space, '' because a returned
  // item needs an id.
  test.each([
    [{ orderId: ' o1' }, { details: { reason: 'missing_real_order' } }],
    [{ items: [{ orderItemId: '', quantity: 1 }] }, { message: expect.stringContaining('afterSale.items[].orderItemId') }],
  ])('sends nothing with %j', async (change, failure) => {
    const { asked, sent } = ask(change);
    await expect(asked).rejects.toMatchObject(failure);
    expect(sent).toEqual([]);
  });
});
