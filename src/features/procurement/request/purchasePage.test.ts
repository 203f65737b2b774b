/*
 * Runs the form and page logic of an order from a link against memory storage and a fake
 * repository, without drawing anything. The first tests check pure functions: prices, pasted
 * texts, field errors. The others call a page's methods in the order a customer would, and open a
 * second page on the same storage to stand for a restart or another visit. What they follow is the
 * idempotency key: a repeated request must carry the same key for the same order and a new one for
 * a different order. The stored draft is the only thing two pages share.
 */
import { createAppError } from '@/backend/client/errors';
import type { PurchaseOrder, PurchaseOrderRequest } from '@/core/contracts/purchasing';
import { minorToDecimal } from '@/core/rules/money';
import { backendNow } from '@/core/state/backendTime';
import { createMemoryStorage } from '@/core/state/storage';
import {
  checkPurchase,
  EMPTY_FORM,
  purchaseOffer,
  sharedProduct,
  specificationText,
  withLink,
} from '@/features/procurement/request/purchaseForm';
import { createPurchasePage } from '@/features/procurement/request/purchasePage';

const filled = { productUrl: 'https://item.taobao.com/item.htm?id=1', title: 'Lamp', unitPriceCny: '12.5' };

test.each([
  [{ unitPriceCny: '12.5', quantity: 3, domesticShippingCny: '8' }, ['37.50', '1.88', '47.38']],
  [{ unitPriceCny: '0.10' }, ['0.10', '0.01', '0.11']],
  [{ unitPriceCny: '0.09' }, ['0.09', '0.00', '0.09']],
  [{ unitPriceCny: '12,34' }, ['12.34', '0.62', '12.96']],
  [{ unitPriceCny: '12.345', domesticShippingCny: '-3' }, ['0.00', '0.00', '0.00']],
])('%j costs %j', (typed, expected) => {
  // The fee comes from the goods alone and is rounded to the nearest fen: 3 × 12.50 = 37.50 gives
  // 1.88, and shipping of 8 joins only the total, 47.38. A price of 0.10 is just enough for a fee
  // of 0.01, and 0.09 gives none. A comma counts as a decimal point in 12,34, while three decimals
  // make every amount zero.
  const { subtotal, fee, total } = purchaseOffer({ ...EMPTY_FORM, ...typed }).price;
  expect([subtotal, fee, total].map(minorToDecimal)).toEqual(expected);
});

test.each([
  ['https://item.taobao.com/item.htm?name=台灯&id=1', 'https://item.taobao.com/item.htm?name=台灯&id=1', ''],
  ['【淘宝】7天退货 https://m.tb.cn/h.5?tk=a CZ01 「床头台灯」 点击打开', 'https://m.tb.cn/h.5?tk=a', '床头台灯'],
  ['床头台灯https://detail.1688.com/offer/1.html', 'https://detail.1688.com/offer/1.html', '床头台灯'],
  [
    '「台灯」https://item.taobao.com/item.htm?name=LED台灯&id=1点击',
    'https://item.taobao.com/item.htm?name=LED台灯&id=1',
    '台灯',
  ],
])('takes the link and the name out of "%s"', (text, link, title) => {
  expect(sharedProduct(text)).toEqual({ link, title });
  // An empty title is filled from the shared text, but a title that is already there wins over it.
  expect(withLink(text, '')).toEqual({ productUrl: link, title });
  expect(withLink(text, 'Lamp')).toEqual({ productUrl: link, title: 'Lamp' });
  // The third argument is the link that was in the field before. Text that merely continues it
  // counts as typing, so it stays as it is and isn't cut back to the link.
  expect(withLink(`${link} r`, '', link)).toEqual({ productUrl: `${link} r`, title: '' });
});

test('says at each field what is missing or wrong', () => {
  const form = { ...EMPTY_FORM, ...filled };
  // Gives the names of the fields that have an error, in the order in which checkPurchase returns
  // them.
  const wrong = (typed: object) =>
    Object.entries(checkPurchase({ ...form, ...typed })).flatMap(([name, error]) => (error ? name : []));
  // Shipping of 0 is allowed. Below, a title of one space counts as missing, and 1,230 is refused
  // although 12,34 is a price.
  expect(wrong({ domesticShippingCny: '0' })).toEqual([]);
  expect(wrong({ title: ' ', productUrl: '' })).toEqual(['productUrl', 'title']);
  expect(wrong({ unitPriceCny: '1,230', domesticShippingCny: '-3' })).toEqual(['unitPriceCny', 'domesticShippingCny']);
  // A price that becomes too large only through the quantity is reported at the price, not at the
  // quantity.
  expect(wrong({ unitPriceCny: '999999999999', quantity: 999 })).toEqual(['unitPriceCny']);
  // Empty specifications are left out and values are trimmed. Color comes before size, although
  // size is written first here.
  expect(specificationText({ ...EMPTY_FORM.specs, size: 'XL', color: ' red ' })).toBe('color: red / size: XL');
});

/**
 * Agrees to go on with the old draft whenever a page asks.
 */
const wantsOld = async () => true;

/** The backend answers the first request too late. By then, the order has this status. */
function open(storage = createMemoryStorage(), status: PurchaseOrder['status'] = 'awaiting_payment') {
  // Both arrays are handed out live: a test reads the requests from one and pushes orders into the
  // other while the page is in use.
  const sent: PurchaseOrderRequest[] = [];
  const create = async (request: PurchaseOrderRequest) => {
    // The push comes first and returns the new length, so the lost request is recorded too. The
    // count belongs to one call of open, which means that a second page loses its first request as
    // well.
    if (sent.push(request) === 1) throw new Error('offline');
    // The key serves as the id, so a test can tell from the order which request made it.
    return { id: request.idempotencyKey } as PurchaseOrder;
  };
  const get = async (id: string) => ({ id, status }) as PurchaseOrder;
  const listed: PurchaseOrder[] = [];
  const list = async () => ({ items: listed, page: 1, size: 100, total: listed.length });
  const page = createPurchasePage({ customerId: 'c', storage, repository: { create, get, list } });
  return { page, sent, storage, listed };
}

test('after a lost answer and a restart, the same form is the same order', async () => {
  const first = open();
  first.page.edit(filled);
  // The first submit sets busy before it awaits anything, so the second returns at once and sends
  // nothing.
  await Promise.all([first.page.submit(), first.page.submit()]);
  expect(first.sent).toHaveLength(1);
  expect(first.page.store.getState()).toMatchObject({ sent: [{}], mayExist: true, error: undefined });

  const second = open(first.storage);
  await second.page.open({ wantsOld });
  expect(second.page.store.getState()).toMatchObject({ sent: [{}], mayExist: true });
  // This answer is lost too, because the second page has its own count. The next submit gets
  // through.
  await second.page.submit();
  expect(second.sent[0]).toEqual(first.sent[0]);
  await second.page.submit();
  expect(second.page.store.getState().order).toBeDefined();
  expect(await first.storage.getItem('velmora.purchase-draft.c')).toBeNull();
});

test('who leaves while the order is placed finds it on the next visit', async () => {
  const { page, storage, sent } = open();
  page.edit(filled);
  // Uses up the lost answer, so that the next submit succeeds with the same key.
  await page.submit();
  const placed = page.submit();
  // The page has to be closed before the answer arrives. Then submit skips the step that finishes
  // the draft, and the key stays in storage for the next visit.
  page.close();
  await placed;
  const next = open(storage).page;
  await next.open({ wantsOld });
  expect(next.store.getState()).toMatchObject({ form: filled, sent: [{ key: sent[1]!.idempotencyKey }] });
});

test('an order that is confirmed late leaves the draft that was saved in the meantime', async () => {
  const storage = createMemoryStorage();
  let confirm = () => {};
  const create = () => new Promise<PurchaseOrder>((resolve) => (confirm = () => resolve({ id: 'p1' } as PurchaseOrder)));
  const page = createPurchasePage({ customerId: 'c', storage, repository: { create, get: jest.fn(), list: jest.fn() } });
  page.edit(filled);
  const ordering = page.submit();
  // The page stores the draft before it calls create. Without this pause, confirm would still be
  // the empty function and the order would never be answered.
  await new Promise(setImmediate);
  const next = open(storage).page;
  // This page never opened the draft, so what it saves doesn't contain the key of the order under
  // way. Finishing that order must therefore leave it alone.
  next.edit({ ...filled, title: 'Vase' });
  await next.save();
  confirm();
  await ordering;
  expect(await storage.getItem('velmora.purchase-draft.c')).toContain('Vase');
});

test('sends what was typed, for the price that was shown', async () => {
  const { page, sent } = open();
  page.edit({ ...filled, title: ' Lamp', quantity: 3, domesticShippingCny: '8', color: 'red', note: 'Gift' });
  const { subtotal } = purchaseOffer(page.store.getState().form).price;
  await page.submit();
  // The request is compared as a whole: the title goes out untrimmed, the price is in minor units
  // for one piece, and domestic shipping isn't a field of it. The request is recorded although its
  // answer is lost.
  expect(sent).toEqual([
    {
      idempotencyKey: expect.stringMatching(/^mobile_purchase_./),
      productUrl: filled.productUrl,
      title: ' Lamp',
      quantity: 3,
      unitPriceCnyMinor: 1250,
      imageUrl: '',
      specification: 'color: red',
      note: 'Gift',
    },
  ]);
  expect(subtotal).toBe(3750n);
});

test('what was typed comes back until it is ordered, on this page or on another one', async () => {
  const { page, storage } = open();
  page.edit(filled);
  await page.keep();
  const { page: other } = open(storage);
  await other.open({ wantsOld });
  expect(other.store.getState()).toMatchObject({ form: filled, isOld: true });
  await other.submit();
  await other.submit();
  // Does nothing, because this page has its order. Otherwise it would store the finished form
  // again.
  await other.keep();
  // The first page has nothing unsaved, so it may take over what is stored. There is no draft any
  // more, and its form becomes empty.
  await page.refresh();
  expect(page.store.getState()).toMatchObject({ form: EMPTY_FORM, sent: [] });
  expect(await storage.getItem('velmora.purchase-draft.c')).toBeNull();
});

// In the first row the answer is no, yet the draft stays: for the same product the customer isn't
// asked at all.
test.each([
  ['the same product', filled.productUrl, false, 'Lamp'],
  ['another one, but goes on with the old', 'https://item.taobao.com/item.htm?id=2', true, 'Lamp'],
  ['another one', 'https://item.taobao.com/item.htm?id=2', false, ''],
])('a customer with an unfinished order comes with a link to %s', async (_, link, goesOn, title) => {
  const { page, storage } = open();
  page.edit(filled);
  await page.keep();
  const next = open(storage).page;
  await next.open({ link, wantsOld: async () => goesOn });
  expect(next.store.getState().form).toMatchObject({ title, productUrl: title ? filled.productUrl : link });
});

test('a changed form is another order, and the first one may exist until the customer starts again', async () => {
  const { page, storage } = open();
  page.edit(filled);
  await page.submit();
  page.edit({ quantity: 2 });
  await page.keep();

  const { page: next, sent } = open(storage);
  await next.open({ wantsOld });
  expect(next.store.getState()).toMatchObject({ form: { quantity: 2 }, sent: [{}] });
  await next.submit();
  const [first, second] = next.store.getState().sent;
  expect(sent[0]!.idempotencyKey).toBe(second!.key);
  // With quantity 1 this is the first request again, so the first key is used. Domestic shipping
  // doesn't make it another order.
  next.edit({ quantity: 1, domesticShippingCny: '8' });
  await next.submit();
  expect(sent[1]!.idempotencyKey).toBe(first!.key);
  expect(first!.key).not.toBe(second!.key);

  page.startAgain();
  // Starting again clears the warning but keeps the key, so the same form typed later would still
  // find the lost order.
  expect(page.store.getState()).toMatchObject({ sent: [first], mayExist: false });
});

// The second request repeats the key and the page reads the current status. An unpaid order is
// taken, which makes two requests. For a paid or canceled one, a third request follows with a new
// key, so there is always one key fewer than requests.
test.each([
  ['awaiting_payment', 2],
  ['purchasing', 3],
  ['cancelled', 3],
] as const)('after a lost answer, the same form finds the order only while it is unpaid: %s', async (status, requests) => {
  const { page, sent } = open(undefined, status);
  page.edit(filled);
  await page.submit();
  await page.seeOrders();
  expect(page.store.getState()).toMatchObject({ sent: [{}], mayExist: false });
  await page.submit();
  expect(sent).toHaveLength(requests);
  expect(page.store.getState().order?.id).toBe(sent.at(-1)!.idempotencyKey);
  expect(new Set(sent.map(({ idempotencyKey }) => idempotencyKey)).size).toBe(requests - 1);
});

// Only a paid order that matches empties the form. An unpaid or canceled one leaves it, and so
// does a paid one created an hour before the request.
test.each([
  ['paid', 'purchasing', 0, ''],
  ['found', 'awaiting_payment', 0, 'Lamp'],
  ['canceled', 'cancelled', 0, 'Lamp'],
  ['not found, only an older one', 'purchasing', -3_600_000, 'Lamp'],
] as const)('the form after a lost answer, when the order was %s in the list', async (_, status, later, title) => {
  const { page, sent, listed, storage } = open();
  page.edit({ ...filled, note: 'Gift' });
  await page.submit();
  listed.push({ ...sent[0]!, status, createdAt: new Date(backendNow() + later).toISOString() } as unknown as PurchaseOrder);
  await page.refresh();
  const next = open(storage).page;
  await next.open({ wantsOld });
  // The second page has an empty list of its own, so its form shows what the first one wrote to
  // storage.
  for (const { store } of [page, next]) expect(store.getState().form.title).toBe(title);
});

test('an order that is still on its way is found again, although an equal one was paid a moment ago', async () => {
  const { page, sent, listed } = open();
  page.edit(filled);
  await page.submit();
  // Matches the request in content and time but has another id, so the page can't tell it from the
  // lost order.
  listed.push({
    ...sent[0]!,
    id: 'equal',
    status: 'purchasing',
    createdAt: new Date(backendNow()).toISOString(),
  } as unknown as PurchaseOrder);
  await page.refresh();
  expect(page.store.getState().form).toBe(EMPTY_FORM);
  page.edit(filled);
  await page.submit();
  // The emptied form kept the key. Had it been dropped, typing the same again would create a
  // second order beside the one still on its way.
  expect(sent[1]!.idempotencyKey).toBe(sent[0]!.idempotencyKey);
});

test('a paid order is not called unfinished', async () => {
  const { page, sent, storage } = open();
  page.edit(filled);
  await page.submit();
  const next = open(storage);
  next.listed.push({
    ...sent[0]!,
    status: 'purchasing',
    createdAt: new Date(backendNow()).toISOString(),
  } as unknown as PurchaseOrder);
  // This wantsOld would agree to the old draft. The new link wins because the list is checked
  // first and the question isn't asked.
  await next.page.open({ link: 'https://item.taobao.com/item.htm?id=2', wantsOld });
  expect(next.page.store.getState().form).toMatchObject({ title: '', productUrl: 'https://item.taobao.com/item.htm?id=2' });
});

test('a lost order is found again, although the customer has ordered something else since', async () => {
  const { page, sent, storage } = open();
  page.edit(filled);
  await page.submit();
  page.edit({ quantity: 2 });
  await page.submit();
  const next = open(storage);
  await next.page.open({ wantsOld });
  // The second order removed only its own key. The first is still there with an empty form, which
  // doesn't count as an old draft.
  expect(next.page.store.getState()).toMatchObject({ form: EMPTY_FORM, isOld: false, sent: [{}], mayExist: false });
  next.page.edit(filled);
  await next.page.submit();
  expect(next.sent[0]!.idempotencyKey).toBe(sent[0]!.idempotencyKey);
});

test('finds the order of a draft that has only its key', async () => {
  const storage = createMemoryStorage();
  const { specs, ...form } = { ...EMPTY_FORM, ...filled };
  // This draft has a single attemptKey instead of a list of sent orders, and its specifications
  // lie beside the form. The key must still be used for the next request.
  await storage.setItem('velmora.purchase-draft.c', JSON.stringify({ version: 1, form, specs, attemptKey: 'sent' }));
  const { page, sent } = open(storage);
  await page.open({ wantsOld });
  await page.submit();
  expect(sent[0]!.idempotencyKey).toBe('sent');
});

test('a draft never replaces what the customer is typing, and a damaged one stays stored', async () => {
  const storage = createMemoryStorage();
  await storage.setItem('velmora.purchase-draft.c', '{"version":2}');
  const { page } = open(storage);
  await page.open({ wantsOld });
  expect(page.store.getState()).toMatchObject({ form: EMPTY_FORM, error: expect.stringContaining('could not be restored') });
  // Opening only reports the failure and doesn't overwrite the stored text. An explicit save
  // replaces it below.
  expect(await storage.getItem('velmora.purchase-draft.c')).toBe('{"version":2}');
  page.edit(filled);
  await page.save();
  const typing = open(storage).page;
  const restoring = typing.open({ wantsOld });
  // Typed while the draft is still loading. The page sees the edit when loading ends and leaves
  // the form alone, so the stored link doesn't appear.
  typing.edit({ title: 'Vase' });
  await restoring;
  expect(typing.store.getState().form).toMatchObject({ title: 'Vase', productUrl: '' });
});

test('tells from which shops we can buy when the backend refuses a link', async () => {
  const refused = createAppError('STATE_CONFLICT', 'errors.http.badRequest', false, '', { status: 400 });
  const create = () => Promise.reject(refused);
  const storage = createMemoryStorage();
  const page = createPurchasePage({ customerId: 'c', storage, repository: { create, get: jest.fn(), list: jest.fn() } });
  page.edit({ ...filled, productUrl: 'https://item.jd.com/1.html' });
  await page.submit();
  // A refusal proves that no order exists, so the key is dropped from the page and from storage,
  // while the form stays. The text comes from checking the link on the phone, as the refusal
  // doesn't say what is wrong.
  const isRefused = { sent: [], mayExist: false, error: 'Only 1688 and Taobao HTTPS product links are supported.' };
  expect(page.store.getState()).toMatchObject(isRefused);
  // also after the app has ended
  const next = open(storage).page;
  await next.open({ wantsOld });
  expect(next.store.getState()).toMatchObject({ sent: [], form: { title: 'Lamp' } });
});
