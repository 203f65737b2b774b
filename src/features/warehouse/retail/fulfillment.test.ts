/*
 * Checks the fulfillment logic without a screen, against a fake backend whose data and
 * reachability a test can change at any time. open builds and loads the page state, then a test
 * sends commands and reads the notice, the items or the number of requests. Most of it is about
 * lost answers: a paid month or a return must not happen twice, and the customer must learn how
 * the earlier attempt ended. Keys for storage payments are kept in a memory storage, which two
 * pages can share.
 */
import { mapHttpFailure } from '@/backend/client/errors';
import type { RetailConsolidation, RetailFulfillmentDetail, RetailOrderRepository } from '@/core/contracts/retail';
import { createMemoryStorage } from '@/core/state/storage';
import { createUnsettled } from '@/features/payments/unsettled';
import { createFulfillment, isMoving } from '@/features/warehouse/retail/fulfillment';
import { retailItem, shipment } from '@/features/warehouse/retail/samples';
import { overviewOf } from '@/features/warehouse/retail/shipmentSelection';

/**
 * Stands for an answer that didn't arrive. The error has no status, unlike the refusals with 409
 * or 402 below. The type Promise<never> lets it replace any operation.
 */
const offline = async (): Promise<never> => {
  throw new Error('offline');
};

/** Opens the page with a backend that has these items and shipments. `commands` are its other operations. */
async function open(
  items: RetailFulfillmentDetail[],
  shipments: RetailConsolidation[],
  commands: object,
  phone = createMemoryStorage(),
) {
  // Read again at every call, so a test can change the items or the connection after the page has
  // opened.
  const backend = { items, shipments, isReachable: true };
  // Wraps a list call so that all lists fail together while the backend is unreachable. The check
  // is made when the call runs, not when it is built.
  const read =
    <T>(answer: () => T) =>
    async () =>
      backend.isReachable ? answer() : offline();
  // The commands come last, so a test can also replace one of the lists. They don't look at
  // isReachable: a command can fail while the lists work, and the other way round.
  const retail = {
    listFulfillmentItems: read(() => backend.items),
    listRetailConsolidations: read(() => backend.shipments),
    listServices: read(() => []),
    listOrders: read(() => []),
    ...commands,
  } as unknown as RetailOrderRepository;
  // Each item has its own record of an unsettled storage payment on the phone. Passing the same
  // phone to a second open acts like coming back to the page.
  const fulfillment = createFulfillment(retail, (itemId) => createUnsettled(`storage ${itemId}`, '1', phone));
  await fulfillment.load();
  // state is a function, so each call reads the current state and not a copy from the time of
  // opening.
  return { ...fulfillment, backend, state: fulfillment.store.getState };
}

// Three loads, but two reads of the orders. The page opens empty and reads them, and after the
// item has arrived there is nothing left to wait for.
test('a page that renews itself reads the orders only while it waits for their items', async () => {
  const listOrders = jest.fn(async () => []);
  const { load, backend, state } = await open([], [], { listOrders });
  backend.items = [retailItem('1', 'inspecting')];
  await load(true);
  backend.items = [retailItem('1', 'storage_active', { version: 2 })];
  await load(true);
  expect([state().items![0]!.fulfillment.status, listOrders.mock.calls.length]).toEqual(['storage_active', 2]);
});

// Item 1 is in a packed shipment that is missing from the list and known only from the shipment
// contents. It must not be offered for shipping, while item 2 still may be.
test('a shipment that can’t be shown keeps only its own items. Without an answer, the page keeps what it had', async () => {
  const contents = [{ status: 'packing', items: [{ orderItemId: '1' }] }];
  // A switch of its own for the contents, since this command doesn't use the one of the backend.
  let isReachable = false;
  const { load, state } = await open(
    ['1', '2'].map((id) => retailItem(id, 'ready_for_consolidation')),
    [],
    {
      listRetailConsolidations: async () => [],
      listShipmentContents: async () => (isReachable ? contents : offline()),
    },
  );
  const shippable = async () => {
    await load();
    return [...overviewOf(state()).eligible];
  };
  expect(state().loadFailed).toBe(true);
  isReachable = true;
  expect(await shippable()).toEqual(['2']);
  isReachable = false;
  // If the page forgot the contents after a failed load, item 1 would be back here and could go
  // into a second shipment.
  expect(await shippable()).toEqual(['2']);
});

/**
 * The entries are empty because the tests compare only how many months there are. The cast makes
 * them fit the type of the item.
 */
const cycles = (count: number) => Array.from({ length: count }, () => ({})) as never;

describe('a month of storage', () => {
  // The item before any payment of a test, with one month. Later tests also press with it to act
  // as an outdated screen.
  const stored = retailItem('1', 'storage_active', { storageCycles: cycles(1) });

  /** A backend that books each key once. `isLost` says which answers never arrive. */
  async function openStorage(isLost: (request: number) => boolean) {
    // Every request adds its key, repeated ones too. The length is thus the number of requests,
    // and the number of different keys is the number of months booked.
    const keys: string[] = [];
    const opened = await open([stored], [], {
      startItemStorage: async ({ idempotencyKey }: { idempotencyKey: string }) => {
        keys.push(idempotencyKey);
        // The keys a, a, b are three requests but two months, so the item then has three cycles
        // and version 3.
        const months = new Set(keys).size;
        const renewed = retailItem('1', 'storage_active', { storageCycles: cycles(1 + months), version: 1 + months });
        // The month is booked before the answer may get lost. This is the case that matters: paid,
        // but the page doesn't know.
        opened.backend.items = [renewed];
        return isLost(keys.length) ? offline() : renewed;
      },
      // Version 9 is higher than any version that the payments in these tests reach.
      endItemStorage: async () => retailItem('1', 'ready_for_consolidation', { version: 9 }),
    });
    const months = () => new Set(keys).size;
    return { ...opened, months, shown: () => opened.state().items![0]! };
  }

  test('is paid once for each press, although answers are lost', async () => {
    // Every odd request is lost, so a press gets its answer from a repeated request. That request
    // must carry the same key, or the month would be booked twice.
    const { act, shown, state, months } = await openStorage((request) => request % 2 === 1);
    await act(stored, 'store');
    expect([state().notice, months()]).toEqual(['actionSuccess', 1]);
    await act(shown(), 'store');
    expect([state().notice, months()]).toEqual(['actionSuccess', 2]);
  });

  test('that was booked without any answer is reported as paid later, and the next press pays for another one', async () => {
    // Requests 1 to 5 get no answer, which is enough for the first press to end with an unclear
    // result.
    const { act, load, shown, state, months } = await openStorage((request) => request < 6);
    await act(stored, 'store');
    // isMoving has to be true here, so that the page keeps asking until the result is known.
    expect([state().notice, isMoving(state())]).toEqual(['monthUnclear', true]);
    // the customer presses the button that they saw before the failure
    await act(stored, 'store');
    await load();
    // The second press came from the old screen, so it doesn't count as a wish for another month.
    // There is still one key.
    expect([state().notice, months()]).toEqual(['actionSuccess', 1]);
    // This press comes from the renewed item, so it is a new wish and gets a new key.
    await act(shown(), 'store');
    expect([state().notice, months()]).toEqual(['actionSuccess', 2]);
  });

  // The number is the first request that gets an answer. In both cases the month is booked by the
  // first request and already visible in the item.
  test.each([
    ['by the next press', 5],
    ['after the next press has failed too', 7],
  ])('that the page already shows is not reported as one more, when it is found %s', async (_, answered) => {
    const { act, shown, state, months } = await openStorage((request) => request < answered);
    await act(stored, 'store');
    await act(shown(), 'store');
    // 'earlierMonth' tells the customer that this press has paid for nothing new. With
    // 'actionSuccess' they would believe that they had two more months.
    expect([state().notice, months()]).toEqual(['earlierMonth', 1]);
    await act(shown(), 'store');
    expect([state().notice, months()]).toEqual(['actionSuccess', 2]);
  });

  test('that the backend has never heard of is not paid before the customer presses again', async () => {
    // Books nothing and answers nothing, so a reload finds no new month in the item.
    const startItemStorage = jest.fn(offline);
    const { act, load } = await open([stored], [], { startItemStorage });
    await act(stored, 'store');
    // Stored instead of a fixed number, so the test doesn't depend on how often a press repeats
    // its request.
    const sent = startItemStorage.mock.calls.length;
    await load();
    // A reload may look for the result but must not send the payment again, since that would spend
    // money without a press.
    expect(startItemStorage).toHaveBeenCalledTimes(sent);
  });

  test('is paid once when the customer leaves during the payment, comes back and presses again', async () => {
    const phone = createMemoryStorage();
    const keys = new Set<string>();
    const commands = {
      startItemStorage: async ({ idempotencyKey }: { idempotencyKey: string }) => {
        keys.add(idempotencyKey);
        return retailItem('1', 'storage_active', { version: 2 });
      },
    };
    const left = await open([stored], [], commands, phone);
    // Not awaited, so that the page closes while the payment is still running.
    const paying = left.act(stored, 'store');
    left.close();
    await paying;
    // The list still has the item without the new month. Only the key on the shared phone can tell
    // this page that a payment has already been sent.
    const { act, state } = await open([stored], [], commands, phone);
    await act(stored, 'store');
    expect([state().notice, keys.size]).toEqual(['actionSuccess', 1]);
  });

  test('is found in the item when the backend has forgotten its key, and not paid again', async () => {
    const keys = new Set<string>();
    // Called anew for each request, so the test can turn lost answers into a refusal later.
    let answer: () => Promise<never> = offline;
    const { act, state, backend } = await open([stored], [], {
      startItemStorage({ idempotencyKey }: { idempotencyKey: string }) {
        keys.add(idempotencyKey);
        return answer();
      },
      getFulfillmentItem: async () => retailItem('1', 'storage_active', { storageCycles: cycles(2), version: 2 }),
    });
    // The lists stay unreachable to the end, so the new month can be found only through
    // getFulfillmentItem.
    backend.isReachable = false;
    await act(stored, 'store');
    // Moves the clock one day ahead, 86,400,000 milliseconds, so the second press happens long
    // after the first.
    const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 86_400_000);
    answer = () => Promise.reject({ details: { status: 409 } });
    await act(stored, 'store');
    // The item has two cycles where the customer saw one, so the refused payment had been booked
    // before. No second key is sent.
    expect([state().notice, keys.size]).toEqual(['earlierMonth', 1]);
    clock.mockRestore();
  });

  test('that the wallet can’t pay is not reported as a failure that goes away', async () => {
    // Goes through the real mapping of HTTP failures, so the test also covers the form in which
    // the client reports status 402.
    const startItemStorage = () => Promise.reject(mapHttpFailure({ kind: 'http', status: 402, body: {}, requestId: '' }));
    const { act, state } = await open([stored], [], { startItemStorage });
    await act(stored, 'store');
    expect(state().notice).toBe('balanceTooLow');
  });

  test('is paid at another press when the phone was full or the backend said no, and the customer knows that it was not', async () => {
    const phone = createMemoryStorage();
    // The first write fails. Without a stored key, a lost answer could not be matched later, so no
    // request may be sent.
    jest.spyOn(phone, 'setItem').mockRejectedValueOnce(new Error('full'));
    const startItemStorage = jest
      .fn(async () => retailItem('1', 'storage_active', { version: 2 }))
      .mockRejectedValueOnce({ details: { status: 409 } });
    const { act, state } = await open([stored], [], { startItemStorage }, phone);
    const notices = [];
    // The numbers are all requests so far: none without a stored key, one that is refused, and one
    // that succeeds. A refusal is not repeated within the press, unlike a lost answer.
    for (const requests of [0, 1, 2]) {
      await act(stored, 'store');
      notices.push(state().notice);
      expect(startItemStorage).toHaveBeenCalledTimes(requests);
    }
    expect(notices).toEqual(['notStored', 'actionFailed', 'actionSuccess']);
  });

  test('that the customer gave up is not taken for the next one', async () => {
    const { act, shown, state, months } = await openStorage((request) => request < 5);
    await act(stored, 'store');
    // Ending the storage closes the matter of the unanswered month.
    await act(shown(), 'end_storage');
    await act(shown(), 'store');
    // Two keys: the last press has to pay for a month of its own. With the old key, nothing new
    // would be booked.
    expect([state().notice, months()]).toEqual(['actionSuccess', 2]);
  });
});

// While the item is on its way back, the notice confirms just the action. Once the refund is in
// the wallet, the notice can say so.
test.each([
  ['returning', 'actionSuccess'],
  ['wallet_refunded', 'returnSuccess'],
] as const)('after a return, the status "%s" shows the notice "%s"', async (status, notice) => {
  const item = retailItem('1', 'awaiting_user_decision');
  const { act, state } = await open([item], [], { requestItemReturn: async () => retailItem('1', status, { version: 2 }) });
  await act(item, 'return');
  expect(state().notice).toBe(notice);
});

test('after a lost answer, another item goes back only when the customer knows of the first', async () => {
  const [wrong, broken] = [retailItem('1', 'awaiting_user_decision'), retailItem('2', 'awaiting_user_decision')];
  const requestItemReturn = jest.fn(offline);
  const { act, state, backend } = await open([wrong, broken], [], { requestItemReturn });
  backend.isReachable = false;
  await act(wrong, 'return');
  await act(broken, 'return');
  // One request for two presses: the second item isn't sent while the result for the first is
  // unknown.
  expect([state().notice, requestItemReturn.mock.calls.length]).toEqual(['actionFailed', 1]);
  backend.isReachable = true;
  // The first return did reach the backend, although its answer was lost. The page can see this
  // only after a new load.
  backend.items = [retailItem('1', 'returning', { version: 2, itemReturn: {} as never }), broken];
  await act(broken, 'return');
  // This press is used to report the earlier return, so it sends nothing. The customer has to
  // press again to return the second item.
  expect([state().notice, requestItemReturn.mock.calls.length]).toEqual(['earlierAction', 1]);
  await act(broken, 'return');
  expect(requestItemReturn).toHaveBeenCalledTimes(2);
});

test('reports paid freight as paid, and loads the data again if that failed after the payment', async () => {
  const due = shipment('9', {});
  const { payFreight, load, state, backend } = await open([], [due], {
    payRetailConsolidation: async () => {
      // The connection breaks after the payment but before the reload that follows, so the answer
      // is the only source of the new status.
      backend.isReachable = false;
      return shipment('9', { status: 'completed', version: 2 });
    },
  });
  await payFreight(due);
  await load();
  // The failed reload neither hides the success nor leaves the page busy.
  expect(state()).toMatchObject({ notice: 'actionSuccess', busy: undefined, shipments: [{ status: 'completed' }] });
  // The shipment is completed, so nothing in it would change any more. The page still has to ask
  // again, because its last load failed.
  expect(isMoving(state())).toBe(true);
  backend.isReachable = true;
  await load();
  expect(isMoving(state())).toBe(false);
  // the backend's list is still older than its answer to the payment
  expect(state().shipments).toMatchObject([{ status: 'completed' }]);
});

test('runs one command at a time, and selects an item after its storage has ended', async () => {
  const [stored, delivered] = [retailItem('1', 'storage_active'), retailItem('2', 'delivered')];
  const confirmItemReceipt = jest.fn();
  const { act, state } = await open([stored, delivered], [], {
    endItemStorage: async () => retailItem('1', 'ready_for_consolidation', { version: 2 }),
    confirmItemReceipt,
  });
  // Not awaited, so the next command meets a running one. It is dropped, not queued: the receipt
  // isn't confirmed later either.
  const ending = act(stored, 'end_storage');
  await act(delivered, 'confirm');
  await ending;
  expect(confirmItemReceipt).not.toHaveBeenCalled();
  // A customer who ends the storage wants to ship the item, so it is selected without another
  // press.
  expect([...state().selection]).toEqual(['1']);
});

test('creates a shipment in one currency, without items that are in another shipment', async () => {
  const ready = (id: string, currency: string) => retailItem(id, 'ready_for_consolidation', { currency });
  // The first one sets the currency of the selection. The second differs from it, and the third is
  // already in shipment 7.
  const [dollars, euros, reserved] = [ready('1', 'USD'), ready('2', 'EUR'), ready('3', 'USD')];
  const createRetailConsolidation = jest.fn(async () => shipment('8', { items: [{ orderId: '', orderItemId: '1' }] }));
  // The fake get returns the order id as the address, so the request shows which order the address
  // was read from.
  const { toggleSelected, togglePackaging, createShipment, state } = await open(
    [dollars, euros, reserved],
    [shipment('7', { items: [{ orderId: '', orderItemId: '3' }] })],
    { createRetailConsolidation, get: async (id: string) => ({ order: { shippingAddressJson: id } }) },
  );
  toggleSelected(dollars);
  toggleSelected(reserved);
  toggleSelected(euros);
  // The services are empty, so this id belongs to no offer and has to be missing from the request.
  togglePackaging('of another currency');
  expect(state().notice).toBe('singleCurrency');
  await createShipment();
  const request = { orderItemIds: ['1'], packagingServiceIds: [], shippingAddressJson: 'order-1' };
  expect(createRetailConsolidation).toHaveBeenCalledWith(request);
  // The items are in a shipment now, so a selection that stayed could send them a second time.
  expect(state().selection.size).toBe(0);
});

test('shows a failure only if nothing was ever loaded, and then stops asking', async () => {
  // Replaces one list with a failing one, so even the first load can't succeed.
  const [stored, offlineLists] = [retailItem('1', 'inspecting'), { listFulfillmentItems: offline }];
  const failed = (await open([], [], offlineLists)).state();
  // Without any data there is nothing to follow, so the page waits for the customer to reload.
  expect([failed.loadFailed, isMoving(failed)]).toEqual([true, false]);

  const { load, state, backend } = await open([stored], [], {});
  backend.isReachable = false;
  await load();
  // The item from the first load stays visible and is still being inspected, so the page goes on
  // asking and shows no failure.
  expect([state().loadFailed, isMoving(state())]).toEqual([false, true]);
});
