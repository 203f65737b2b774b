/*
 * Tests how the repository reads orders and their additional data, and which requests it sends for
 * lists, cancellation and payment. The scripted client returns prepared answers and records the
 * requests, so a test can also prove that nothing was sent. Valid records at the top are copied
 * with single fields changed. Paying is a chain of requests in which later ones use data from
 * earlier answers, so those tests look at positions in `sent`.
 */
import type { HttpClientOptions } from '@/backend/client/http';
import { envelope, pageOf, type Script, scriptedClient } from '@/backend/client/scripted';
import { createRetailOrderRepository } from '@/backend/repositories/retail';

/**
 * The options reach the HTTP client. The payment test uses them to change the session token
 * between two requests.
 */
const retailOver = (script: Script, options?: Partial<HttpClientOptions>) => {
  const { client, sent } = scriptedClient(script, options);
  return { retail: createRetailOrderRepository(client, 'https://api.example.com/'), sent };
};

const item = {
  id: 'i1',
  catalogSnapshotId: '11',
  catalogSkuId: '21',
  unitPrice: '12.5',
  totalPrice: '25.00',
  quantity: '2',
  currency: 'USD',
};
/**
 * Has no service type or pricing mode, so the first test can check the defaults, `inspection` and
 * `per_line`.
 */
const service = {
  id: 's1',
  orderItemId: 'i1',
  serviceDefinitionId: '31',
  unitPrice: '1',
  totalPrice: '1',
  chargedQuantity: 1,
  currency: 'USD',
};
/**
 * Unusual on purpose for the reader: mixed case in the status, four decimals, a negative refund, a
 * time of 0 and a version with a fraction. The service and inspection fee totals are missing and
 * must come out as 0.
 */
const order = {
  id: 'o1',
  status: 'Paid',
  currency: 'USD',
  merchandiseTotal: '25.0000',
  discountTotal: '0',
  shippingFeeTotal: '0',
  payableTotal: '25',
  paidTotal: '25',
  refundedTotal: '-3.00',
  couponCode: '',
  items: [item],
  itemServices: [service],
  createdAt: 0,
  version: 2.9,
};
const payment = { id: 'p1', financePaymentId: '41', status: 'success', allocatedAmount: '25', currency: 'USD' };

describe('an order', () => {
  const read = (wire: unknown) => retailOver({ 'GET /client/retail-orders/o1': envelope(wire) }).retail.get('o1');

  // The order may be in its own `order` field, or its fields may be next to the payments and
  // actions. Both forms must give equal results.
  test('is read in both formats, and refused if incomplete', async () => {
    const around = {
      allowedActions: ['PAY', 'FLY', 'pay'],
      payments: [payment],
      operations: [{ id: 'x', nextStatus: 'PAID' }],
    };
    const detail = await read({ ...around, order });
    // '12.5' becomes 1250 and '-3.00' becomes -300. Version 2.9 is cut to 2, and the time 0 is a
    // real time, not a missing one. `FLY` is dropped, but `PAY` and `pay` both stay, so duplicates
    // are not removed. An operation without an earlier status starts from unpaid.
    expect(detail).toMatchObject({
      order: {
        status: 'paid',
        merchandiseTotalMinor: 2500,
        serviceFeeTotalMinor: 0,
        inspectionFeeTotalMinor: 0,
        refundedTotalMinor: -300,
        couponCode: null,
        items: [{ unitPriceMinor: 1250, quantity: 2 }],
        itemServices: [{ serviceType: 'inspection', pricingMode: 'per_line' }],
        createdAt: '1970-01-01T00:00:00.000Z',
        version: 2,
      },
      allowedActions: ['pay', 'pay'],
      payments: [{ status: 'succeeded', allocatedAmountMinor: 2500 }],
      operations: [{ priorStatus: 'unpaid', nextStatus: 'paid' }],
    });
    expect(await read({ ...around, ...order })).toEqual(detail);
  });

  test('counts as unpaid in a state that the app doesn’t know, and says so', async () => {
    const { order: known } = await read(order);
    const { order: unknown } = await read({ ...order, status: 'ON_HOLD' });
    // For a known state the mark is undefined, not false.
    expect([known.isStatusUnknown, unknown.isStatusUnknown, unknown.status]).toEqual([undefined, true, 'unpaid']);
  });

  // '12.505' has a third decimal that isn't zero, while the '25.0000' above is accepted. A total
  // must be a string, even if the number would be exact. Null is refused for the inspection fee,
  // although a missing one counts as 0. In the last case one item without an id refuses the order,
  // despite the valid item before it.
  test.each([
    [{ merchandiseTotal: '12.505' }, 'Decimal exceeds two minor-unit places'],
    [{ payableTotal: 25 }, 'Expected DECIMAL string payload'],
    [{ inspectionFeeTotal: null }, 'Expected DECIMAL string payload'],
    [{ currency: 'usd' }, 'INVALID_ORDER_CURRENCY'],
    [{ id: 7 }, 'INVALID_DURABLE_ID: invalid durable ID for retail.order.id; expected a non-empty string'],
    [{ items: [item, { ...item, id: undefined }] }, 'retail.item.id'],
  ])('is refused with %j', async (change, message) => {
    await expect(read({ ...order, ...change })).rejects.toThrow(message);
  });

  test('gives a complete record or one error, whatever a field contains', async () => {
    const damages = [undefined, null, true, 1.5, 'x', [], {}, [null]];
    // Replaces one field at a time with each of the eight damages. `wrap` puts the changed record
    // back into a complete answer. The 33 fields of the four records give 264 answers.
    const damaged = (record: object, wrap: (damaged: object) => object) =>
      Object.keys(record).flatMap((key) => damages.map((damage) => wrap({ ...record, [key]: damage })));
    const answers = [
      ...damaged(order, (changed) => changed),
      ...damaged(item, (changed) => ({ ...order, items: [changed] })),
      ...damaged(service, (changed) => ({ ...order, itemServices: [changed] })),
      ...damaged(payment, (changed) => ({ order, payments: [changed] })),
    ];
    const isSound = (detail: unknown) => {
      // Only the reader's own messages count. A TypeError from reading a field of undefined would
      // fail here.
      if (detail instanceof Error) return /^(INVALID_\w+|Expected a?|Decimal exceeds)\b/.test(detail.message);
      // Looks for amounts anywhere in the result by the end of their names. JSON writes NaN and
      // Infinity as null, which `Number` turns into NaN again, so they fail the integer check.
      // Undefined amounts are left out of JSON, and the minimum of eight catches those.
      const amounts = [...JSON.stringify(detail).matchAll(/"\w+Minor":([^,}]+)/g)].map(([, amount]) => Number(amount));
      return amounts.length >= 8 && amounts.every(Number.isSafeInteger);
    };
    // Rejections become ordinary values, so that one refused answer doesn't end the whole run.
    // Comparing with an empty list prints the outcomes that broke the rule.
    const outcomes = await Promise.all(answers.map((answer) => read(answer).catch((error: unknown) => error)));
    expect(outcomes.filter((outcome) => !isSound(outcome))).toEqual([]);
  });
});

test('requests the first hundred orders', async () => {
  const { retail, sent } = retailOver({ 'GET /client/retail-orders': pageOf([order]) });
  expect(await retail.listOrders()).toHaveLength(1);
  await retail.listOrders({ page: 2, size: 10, status: 'unpaid' });
  // Without arguments the list asks for page 1 with 100 orders. The app's lower-case status is
  // sent in upper case.
  expect(sent.map(({ query }) => query)).toEqual([
    { page: '1', size: '100' },
    { page: '2', size: '10', status: 'UNPAID' },
  ]);
});

test('an unsafe id is never part of a path', async () => {
  const { retail, sent } = retailOver({ '*': envelope(order) });
  // The slashes are encoded, so the id stays one part of the path and can't lead to another
  // address.
  await retail.cancel({ orderId: 'a/../b', expectedVersion: 1 });
  expect(sent).toMatchObject([
    { path: '/client/retail-orders/a%2F..%2Fb/cancel', body: { expectedVersion: 1, reason: 'Cancelled by customer' } },
  ]);
  // Encoding leaves dots as they are, so '..' must be refused. The same goes for an empty id and
  // one with a space in front. The count below is still 1, so none of them was sent.
  for (const orderId of ['..', '', ' a'])
    await expect(retail.refund({ orderId, expectedVersion: 1 })).rejects.toThrow('INVALID_DURABLE_ID');
  expect(sent).toHaveLength(1);
});

describe('paying', () => {
  const finance = { id: '41', paymentNo: 'N1', amount: '25', currency: 'USD', status: 'CREATED', version: 0 };
  // Paying takes three requests: start the payment of the order, read the finance payment 41, then
  // make an attempt on it. The first answer may be a function, which runs when the request is
  // made.
  const payOver = (answer: unknown, options?: Partial<HttpClientOptions>) =>
    retailOver(
      {
        'POST /client/retail-orders/o1/pay': answer,
        'GET /client/payments/41': envelope(finance),
        'POST /client/payments/41/attempts': envelope({ order: { ...finance, status: 'SUCCEEDED' } }),
      },
      options,
    );

  // The attempt's key is built from the payment reference. If that is empty, the caller's own key
  // is used, so a repeated call still sends the same key.
  test.each([
    ['REF', 'retail:REF'],
    ['', 'retail:key'],
  ])('with the reference "%s" sends the key "%s"', async (paymentReference, attemptKey) => {
    const { retail, sent } = payOver(envelope({ payment: { financePaymentId: '41', paymentReference } }));
    const start = await retail.pay({ orderId: 'o1', idempotencyKey: 'key', paymentMethod: 'BALANCE' });
    expect(start).toEqual({ paymentId: '41', status: 'succeeded' });
    expect(sent[0]).toMatchObject({ headers: { 'Idempotency-Key': 'key' }, body: undefined });
    // The expected version comes from the finance payment. It is 0 here and must be sent, not
    // treated as missing.
    expect(sent[2]?.body).toEqual({ expectedVersion: 0, idempotencyKey: attemptKey, paymentMethod: 'BALANCE' });
  });

  test('stops when the session changes', async () => {
    let token = 'a';
    // The token changes while the first request is being answered. The payment must stop before
    // the second request, or it would go on under another session.
    const answer = () => {
      token = 'b';
      return envelope({ payment: { financePaymentId: '41' } });
    };
    const { retail, sent } = payOver(answer, { getToken: () => token });
    await expect(retail.pay({ orderId: 'o1', idempotencyKey: 'key' })).rejects.toThrow('PAYMENT_SESSION_CHANGED');
    expect(sent).toHaveLength(1);
  });
});

describe('additional data of an order', () => {
  const delivery = {
    serviceId: '1',
    orderItemId: 'i1',
    status: 'COMPLETED',
    version: '3.5',
    media: [{ id: 'm', mime: 'image/png', url: 'ftp://a' }],
  };
  const execution = { orderItemId: 'i1', lineNo: '1', status: 'BOUGHT', procurementStatus: 'DONE', shipments: [] };
  const notes = [{ itemId: 5, mediaIds: null }];

  test('is read, and refused in an unknown format', async () => {
    // The script below reads these fields at each request, so assigning a new value changes the
    // next answer without a new client.
    const answers = {
      deliveries: [delivery],
      executions: [execution],
      notes: notes as unknown,
      context: { lines: null } as unknown,
    };
    const { retail } = retailOver({
      'GET /client/retail-orders/o1/service-deliveries': () => envelope(answers.deliveries),
      'GET /client/purchase-orders/o1/item-executions': () => envelope(answers.executions),
      'GET /client/retail-orders/o1/instructions': () => envelope(answers.notes),
      'GET /client/retail-orders/o1/checkout-context': () => envelope(answers.context),
    });
    // The version '3.5' keeps its fraction here, unlike the version of an order.
    expect(await retail.listServiceDeliveries('o1')).toMatchObject([{ version: 3.5, media: [{ url: null }] }]);
    expect(await retail.listItemExecutions('o1')).toMatchObject([{ shopName: null, status: 'BOUGHT' }]);
    expect(await retail.listInstructions('o1')).toEqual([{ itemId: '5', note: '', mediaIds: [] }]);
    expect(await retail.getCheckoutContext('o1')).toEqual({ lines: [], agreement: null });

    // From here on, each answer has one fault, and the message shows which reader refused it.
    // Notes in an object instead of a list give the general error for an unavailable service.
    answers.deliveries = [{ ...delivery, media: [{ id: 'm', mime: 'image/gif', url: '' }] }];
    await expect(retail.listServiceDeliveries('o1')).rejects.toThrow('INVALID_SERVICE_MEDIA_RESPONSE');
    answers.deliveries = [{ ...delivery, status: 'DONE' }];
    await expect(retail.listServiceDeliveries('o1')).rejects.toThrow('INVALID_SERVICE_DELIVERY_RESPONSE');
    answers.executions = [{ ...execution, shipments: undefined as never }];
    await expect(retail.listItemExecutions('o1')).rejects.toThrow('INVALID_ITEM_EXECUTION_RESPONSE');
    answers.notes = { rows: notes };
    await expect(retail.listInstructions('o1')).rejects.toMatchObject({ messageKey: 'errors.api.unavailable' });
  });

  test('offers a service only with a valid price', async () => {
    const offer = { id: '1', version: 1, unitPriceMinor: 150, maximumQuantity: 2 };
    const answer = { eligible: true, currency: 'USD', version: 1, offers: [offer], purchases: [] };
    const { retail } = retailOver({
      'GET /client/retail-orders/o1/items/i1/service-purchases': () => envelope(answer),
    });
    expect(await retail.getServicePurchaseOptions('o1', 'i1')).toMatchObject({ offers: [offer] });
    // `answer` holds this same object, so the next request returns the new price. Half a minor
    // unit can't be paid, and the whole answer is refused.
    offer.unitPriceMinor = 1.5;
    await expect(retail.getServicePurchaseOptions('o1', 'i1')).rejects.toMatchObject({
      messageKey: 'errors.api.unavailable',
    });
  });
});
