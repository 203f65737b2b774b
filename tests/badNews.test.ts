// Something goes wrong, or time runs out: the customer is told so, knows what becomes of the money, and can act.
import { createHttpRepositories } from '@/backend/repositories/httpRepositories';
import { createBackend } from './support/backend';

const signIn = createBackend();

/**
 * Signs in, builds the repositories around one token and sets up the new customer, on whom the
 * scenarios of the tests build. The returned helpers change the backend through steering and read
 * the result through the repositories, as the app would.
 */
async function open() {
  const { url: baseUrl, token, steering } = await signIn();
  const { retail, warehouse, ...all } = createHttpRepositories({ baseUrl, getToken: () => token, getCurrency: () => 'USD' });
  // A scenario answers with ids under short names such as paid or dented, which the tests take
  // apart and pass on to moveOn or the repositories.
  const seed = async (scenario: string, input: object = {}) =>
    (await steering.seed(scenario, { customerId: '1', ...input })) as Record<string, string>;
  await seed('new-customer');
  // Both are called without their repository in front, so they must not depend on “this”.
  const { getFulfillmentItem, startItemStorage } = retail;
  return {
    warehouse: warehouse as Required<typeof warehouse>,
    retail,
    purchasing: all.purchasing,
    shipping: all.shipping,
    seed,
    moveOn: (id: string, state?: string) => seed('move-on', { id, state }),
    daysPass: (days: number) => seed('days-pass', { days }),
    /** The newest messages about something. */
    async told(about: string) {
      const messages = await all.messaging.getMessages('system');
      // Text and path become one string, so that a single pattern can check the wording and, at
      // its end, where the message leads. The order of the messages is kept, and tests read the
      // newest at index 0.
      return messages.filter(({ text }) => text.includes(about)).map(({ text, path }) => `${text} → ${path}`);
    },
    // Whole minor units, so differences can be compared exactly.
    balance: async (currency: string) => (await all.wallet.getSummary(currency)).availableMinor,
    /** The item in a parcel. */
    async itemIn(parcelId = '') {
      // Takes the first retail item of the parcel, so it suits parcels that hold one. The item is
      // read anew on each call, because its version and status change as days pass.
      const [reference] = (await (warehouse as Required<typeof warehouse>).get(parcelId)).retailItemReferences!;
      return getFulfillmentItem(reference!.orderItemId);
    },
    // The key contains the version, so sending the same payment twice repeats one request, while a
    // payment after a change counts as a new one.
    payMonth: ({ item, fulfillment }: Awaited<ReturnType<typeof getFulfillmentItem>>) =>
      startItemStorage({
        orderItemId: item.id,
        expectedVersion: fulfillment.version,
        idempotencyKey: `month ${fulfillment.version}`,
      }),
  };
}

test('an order from a link that is sold out is refunded by itself, and only once', async () => {
  const { seed, moveOn, balance, told, purchasing } = await open();
  const { paid = '' } = await seed('purchases');
  const before = await balance('CNY');
  await moveOn(paid, 'ABNORMAL');
  const [message] = await told(`PO${paid}`);
  // If the message is missing or worded differently, exec has no match and the test fails here.
  const [, amount = ''] = /All that you paid for it, ¥([\d.]+), is in your wallet/.exec(message!)!;
  // The amount in the message has to equal what reached the wallet. Rounding is needed because
  // 0.29 * 100 gives 28.999999999999996 instead of 29.
  expect((await balance('CNY')) - before).toBe(Math.round(Number(amount) * 100));
  expect(await purchasing.get(paid)).toMatchObject({ status: 'out_of_stock', allowedActions: [] });
});

test('only whoever paid by card reads that its fee isn’t refunded', async () => {
  const { seed, moveOn, told, purchasing } = await open();
  const { paid = '', unpaid = '' } = await seed('purchases');
  await purchasing.applyAction(unpaid, 'pay', (await purchasing.get(unpaid)).version, { paymentMethod: 'CARD' });
  // Paying by card doesn't settle the order at once. The payment has to succeed here before the
  // order can be moved on as a paid one.
  await seed('payment', { id: unpaid, status: 'SUCCEEDED' });
  for (const id of [paid, unpaid]) await moveOn(id, 'ABNORMAL');
  // The full stop and space right after “wallet” rule out the addition about the card fee. The
  // list with one entry also proves that the customer got a single message about the order.
  expect(await told(`PO${paid}`)).toEqual([expect.stringContaining('is in your wallet. ')]);
  expect(await told(`PO${unpaid}`)).toEqual([expect.stringContaining('is in your wallet, except the fee of your card. ')]);
});

test('an item that is sold out after the payment is refunded with all fees', async () => {
  const { seed, moveOn, balance, told, retail } = await open();
  const { paid = '' } = await seed('orders');
  const { item } = (await retail.listFulfillmentItems()).find(({ fulfillment }) => fulfillment.orderId === paid)!;
  // Read before the service is bought, so this total doesn't contain its price.
  const { payableTotalMinor } = (await retail.get(paid)).order;
  const { offers, version: expectedVersion } = await retail.getServicePurchaseOptions!(paid, item.id);
  // A service that requires instructions wouldn't suit the empty ones sent below.
  const { id: serviceId, unitPriceMinor } = offers.find(({ instructionsRequired }) => !instructionsRequired)!;
  // The purchase names the price and version that the options were read with, so the options have
  // to be fetched right before it.
  const price = { serviceVersion: 1, expectedUnitPriceMinor: unitPriceMinor, expectedVersion };
  await retail.purchaseService!(paid, item.id, { requestKey: 'k', serviceId, quantity: 1, instructions: '', ...price });
  // Read after the service was paid, so the difference below is nothing but refunds.
  const before = await balance('USD');
  await moveOn(item.id, 'WALLET_REFUNDED');
  const refunded = (await balance('USD')) - before;
  // The service was paid on top of the order and comes back with it. With a payable total of 2500
  // and a service for 300, 2800 has to arrive and the message has to say $28.00.
  expect(refunded).toBe(payableTotalMinor + unitPriceMinor);
  expect((await told('was sold out before we could buy it'))[0]).toContain(`$${(refunded / 100).toFixed(2)}, is in your wallet`);
  expect((await retail.get(paid)).order).toMatchObject({ status: 'closed', refundedTotalMinor: refunded });
  expect(await retail.listItemExecutions!(paid)).toMatchObject([{ status: 'OUT_OF_STOCK', shipments: [] }]);
});

test('the price of a service that can’t be done comes back, and the order says so', async () => {
  const { seed, moveOn, balance, told, retail } = await open();
  const { paid = '' } = await seed('orders');
  const [item] = (await retail.get(paid)).order.items;
  const { offers, version: expectedVersion } = await retail.getServicePurchaseOptions!(paid, item!.id);
  const { id: serviceId, unitPriceMinor } = offers.find(({ instructionsRequired }) => !instructionsRequired)!;
  const price = { serviceVersion: 1, expectedUnitPriceMinor: unitPriceMinor, expectedVersion };
  // Read before the purchase, unlike in the previous test: the charge and its refund have to
  // cancel each other out, back to this very balance.
  const before = await balance('USD');
  await retail.purchaseService!(paid, item!.id, { requestKey: 'k', serviceId, quantity: 1, instructions: '', ...price });
  // The service just bought is the last in the list, and its own id is moved on, not that of the
  // item.
  await moveOn((await retail.listServiceDeliveries!(paid)).at(-1)!.serviceId, 'CANCELLED');
  expect(await balance('USD')).toBe(before);
  expect(await told(`RO${paid}`)).toEqual([expect.stringContaining(`$${(unitPriceMinor / 100).toFixed(2)}, is in your wallet`)]);
  expect((await retail.get(paid)).order).toMatchObject({ refundedTotalMinor: unitPriceMinor });

  // what was refunded isn't refunded again with the item
  await moveOn(item!.id, 'WALLET_REFUNDED');
  const { order } = await retail.get(paid);
  // Compared with the balance before the service, only the order's own total may be left over. For
  // an order of 2500 and a service of 300, the wallet gains 2500, while refundedTotalMinor counts
  // both refunds and reaches 2800.
  expect((await balance('USD')) - before).toBe(order.payableTotalMinor);
  expect(order.refundedTotalMinor).toBe(order.payableTotalMinor + unitPriceMinor);
});

test('whoever refuses a damaged item gets it returned and refunded, and whoever asks the support chooses again', async () => {
  const { seed, moveOn, daysPass, warehouse, itemIn, told } = await open();
  const { dented = '' } = await seed('warehouse');
  // Has to be read again after each step, since choices and staff answers change the task's
  // version and can add a round. The last round is the question that is open now.
  const latest = async () => {
    const { task, workflow } = (await warehouse.getQcReview(dented))!;
    return { task, round: workflow.rounds.at(-1)!, workflow };
  };
  const choose = async (choice: string) => {
    const { task, round } = await latest();
    // The choice names its round and the task's version, so it can't be applied to a later
    // question. The round's id is returned because moveOn needs it to let the staff act on this
    // choice.
    await warehouse.reviewQc(task.id, { action: 'CHOOSE', choice, roundId: round.id, expectedVersion: task.version });
    return round.id;
  };
  const status = async () => (await itemIn(dented)).fulfillment.status;

  const asked = await choose('CONTACT_SUPPORT');
  // the staff need longer than the customer had
  await daysPass(8);
  // Eight days are more than the seven after which an undecided item goes back, as the next test
  // shows. The item is still being inspected, so asking the support has stopped the deadline.
  expect(await status()).toBe('inspecting');
  await moveOn(asked);
  // The staff's answer opens a new round, in which the customer can choose again, including the
  // full refund.
  expect(await latest()).toMatchObject({ round: { state: 'WAITING', choices: expect.arrayContaining(['FULL_REFUND']) } });

  // the new question brings a new deadline
  await daysPass(5);
  // 13 days have passed since the start, but only 5 since the new question, so the choice is still
  // accepted.
  const refused = await choose('FULL_REFUND');
  // Choosing the refund doesn't move the item by itself. It is on its way back once the staff have
  // acted.
  expect(await status()).toBe('inspecting');
  await moveOn(refused);
  expect(await status()).toBe('returning');
  expect((await told('back to the seller, as you asked'))[0]).toMatch(
    /^We send Ceramic Pour Over Set .* \$[\d.]+ goes to your wallet/,
  );
});

// Both rows end with a returning item and a resolved task. What differs is the state of the last
// round, which tells why no decision was needed.
test.each([
  ['with its order', 0, 'WITHDRAWN'],
  ['because nobody has decided', 7, 'AFTER_SALES_FOLLOWUP'],
])('a damaged item that is returned %s needs no decision any more', async (_, days, state) => {
  const { seed, daysPass, warehouse, retail, itemIn } = await open();
  const { dented = '' } = await seed('warehouse');
  const { order } = await retail.get((await itemIn(dented)).fulfillment.orderId);
  // Either the time runs out or the customer refunds the order, never both, so that the round's
  // state has a single cause.
  if (days > 0) await daysPass(days);
  else await retail.refund!({ orderId: order.id, expectedVersion: order.version });
  expect((await itemIn(dented)).fulfillment.status).toBe('returning');
  const { task, workflow } = (await warehouse.getQcReview(dented))!;
  expect([task.status, workflow.rounds.at(-1)!.state]).toEqual(['RESOLVED', state]);
});

test('free storage begins with the confirmed intake, and whoever doesn’t confirm in time gets the money back', async () => {
  const { seed, daysPass, retail, itemIn, told } = await open();
  const { bought = '' } = await seed('warehouse');
  const { stored = '' } = await seed('orders');
  const waiting = await itemIn(bought);
  // Before the intake is confirmed there is a deadline for the decision, but no storage period
  // yet.
  expect(waiting).toMatchObject({ storage: undefined, fulfillment: { decisionDeadlineAt: expect.any(String) } });
  const item = (await retail.listFulfillmentItems()).find(({ fulfillment }) => fulfillment.orderId === stored)!;
  const confirmed = await retail.chooseItemConsolidation({
    orderItemId: item.item.id,
    expectedVersion: item.fulfillment.version,
  });
  const { freeUntil, asOf } = confirmed.storage!;
  // Counts days of 86,400,000 milliseconds. Rounding absorbs a small distance between the start of
  // the storage and the moment of the answer.
  expect(Math.round((Date.parse(freeUntil) - Date.parse(asOf)) / 86_400_000)).toBe(30);

  const reminder = expect.stringMatching(/Confirm intake by .* [AP]M PST, .* → \/warehouse$/);
  // The reminder has to be there before any day passes. It is looked for anywhere in the list, not
  // just at the top.
  expect(await told('Only one day is left to decide about Heavyweight Boxy Tee')).toContainEqual(reminder);
  await daysPass(7);
  expect((await itemIn(bought)).fulfillment.status).toBe('returning');
  // The lapse of time must be reported once, not once for each day that passed.
  expect(await told('You didn’t decide about Heavyweight Boxy Tee')).toHaveLength(1);
});

test('a paid month covers the overdue days and ends with a warning, and nobody can pay beyond the limit', async () => {
  const { seed, itemIn, payMonth, daysPass, told } = await open();
  const { overdue = '', atLimit = '' } = await seed('storage');
  const before = await itemIn(overdue);
  expect(before.storage).toMatchObject({ billableDays: 15, unpaidDays: 15 });
  const { storage, fulfillment } = await payMonth(before);
  expect(storage).toMatchObject({ billableDays: 15, unpaidDays: 0, payableFeeMinor: 0 });
  // The month also pays for the 15 days already overdue, so it ends much sooner than a month from
  // now. Math.ceil counts a started day in full: 15.2 days left would give 16.
  expect(Math.ceil((Date.parse(fulfillment.storageExpiresAt!) - Date.parse(storage!.asOf)) / 86_400_000)).toBe(16);
  expect((await itemIn(atLimit)).storage?.limitReached).toBe(true);
  // At most 16 days were left, so after 13 the month is still running, and the warning must have
  // come by then.
  await daysPass(13);
  expect((await told('Paid storage for'))[0]).toMatch(/ends on .* storage costs \$[\d.]+ a day/);
});

test('warns before free storage ends and 30, 7 and 1 days before the limit, and says that the goods were destroyed', async () => {
  const { seed, daysPass, told, itemIn } = await open();
  const { ending = '', free = '' } = await seed('storage');
  // This warning has to exist before the days pass, as the later ones push it down the list.
  expect((await told('Free storage for Smart Desk Light'))[0]).toMatch(/ends on .* costs \$[\d.]+ a day/);
  await daysPass(170);
  // Newest first: the destruction, then the warnings in reverse order. All of them have to be sent
  // although 170 days pass in one step. The slice cuts off older messages, such as the one about
  // free storage.
  expect((await told('Smart Desk Light')).slice(0, 4)).toEqual([
    expect.stringMatching(/destroyed it\. Its price isn’t refunded/),
    expect.stringMatching(/can stay only until/),
    expect.stringMatching(/for 7 more days/),
    expect.stringMatching(/for 30 more days/),
  ]);
  // nobody can ship, store or return what was destroyed
  expect(await itemIn(ending)).toMatchObject({
    allowedActions: [],
    fulfillment: { status: 'completed' },
    storage: { payableFeeMinor: 0 },
  });
  // The same days have passed for this item, but its own limit isn't reached, so it can still be
  // returned.
  expect((await itemIn(free)).allowedActions).toContain('request_return');
});

test('whoever can’t ship a parcel before it was checked is told to write to the support', async () => {
  const { seed, daysPass, told } = await open();
  await seed('shipment');
  await daysPass(179);
  const warning = expect.stringMatching(/can’t be shipped yet, so write to support by then\..* → \/warehouse\/\d+$/);
  // The exact list proves four warnings and no other message about the candles. The path ends in a
  // number, so each one leads to the parcel itself and not to the list.
  expect(await told('Scented candles')).toEqual([warning, warning, warning, warning]);
});

test('a delivered item can be returned for two days, and counts as received after two weeks', async () => {
  const { seed, daysPass, retail } = await open();
  const { delivered } = await seed('orders');
  // Looks the item up anew on each call, because the allowed actions depend on the days that have
  // passed on the backend.
  const item = async () => (await retail.listFulfillmentItems()).find(({ fulfillment }) => fulfillment.orderId === delivered);
  expect((await item())?.allowedActions).toEqual(['confirm_receipt', 'request_return']);
  await daysPass(2);
  expect((await item())?.allowedActions).toEqual(['confirm_receipt']);
  // The days add up: 2 + 12 makes the two weeks after which the item counts as received.
  await daysPass(12);
  expect(await item()).toMatchObject({ allowedActions: [], fulfillment: { status: 'completed' } });
});

test('the insurance pays for a lost shipment, and its freight is refunded', async () => {
  const { seed, daysPass, told, balance, shipping } = await open();
  const { exception = '' } = await seed('shipments');
  const promised = /Loss coverage pays \$(\d+\.\d+), and we refund the freight of \$(\d+\.\d+)/;
  // slice(1) drops the full match and leaves the two captured amounts, insurance first. “120.50”
  // becomes 12050.
  const [insuredMinor = 0, freightMinor = 0] = promised
    .exec((await told(`SH${exception}`))[0]!)!
    .slice(1)
    .map((amount) => Math.round(Number(amount) * 100));
  const before = await balance('USD');
  await daysPass(14);
  expect((await balance('USD')) - before).toBe(insuredMinor + freightMinor);
  const { status, freightSettlement } = await shipping.getConsolidation(exception);
  // The payout doesn't turn the shipment into a delivered or cancelled one. Its freight is
  // refunded in full, which leaves nothing collected.
  expect(status).toBe('exception');
  expect(freightSettlement).toMatchObject({ refunded: (freightMinor / 100).toFixed(2), netCollected: '0.00' });
});
