/*
 * Tests the cloud cart against a backend that answers only when a test tells it to. Each test
 * begins an operation on the cart or its cloud connection, looks at the requests that are waiting,
 * and answers them one by one with a cart or an error. Because nothing is answered by itself, the
 * tests can check what happens between request and answer, such as loading states, queued changes
 * and a customer who leaves. Cart versions and counted mutation ids show whether a request is new,
 * a repeat, or built on a fresh load.
 */
import type { CartChange, CartLine, ServerCart } from '@/core/contracts/cart';
import { CART_STORAGE_KEY, createCartStore, type CartState } from '@/core/state/cart';
import { cloudCartStatus, connectCloudCart, type CloudCartConnection } from '@/core/state/cloudCart';
import { mug as sample } from '@/core/state/samples';
import { createSessionStore, type SessionState } from '@/core/state/session';
import { createMemoryStorage } from '@/core/state/storage';

/**
 * The mug starts unselected, so that toggling it once asks for selected: true.
 */
const mug: CartLine = { ...sample, catalogSkuId: '71', selected: false };
// Deleted and not set to undefined, because toStrictEqual below tells a missing key from an
// undefined one.
delete mug.currency;
/**
 * The note and the photo are there to be lost: the test that adds a lamp with neither expects both
 * to survive.
 */
const lamp: CartLine = {
  ...mug,
  productId: 'lamp',
  catalogSkuId: '81',
  sku: 'one',
  selected: true,
  note: 'Gift',
  mediaIds: ['m1'],
};

/** The fields of a change that puts two mugs into the cart. */
const upsert = {
  productId: 'mug',
  catalogSkuId: '71',
  quantity: 2,
  selected: false,
  note: '',
  mediaIds: [],
  expectedPriceMinor: 500,
};

/**
 * There is no status here, so nobody knows whether the backend applied the change. The tests
 * expect such a change to be repeated under its old id.
 */
const lost = Object.assign(new Error('Could not connect. Please try again.'), { code: 'network_error' });
/**
 * An answer with a status, but an unclear one. The change isn't repeated at once as after a lost
 * answer; the cart is loaded instead.
 */
const broken = Object.assign(new Error('Something went wrong.'), { code: 'internal_error', details: { status: 500 } });
/**
 * A clear no: the change was not applied, so it is never sent again under the same id.
 */
const refused = Object.assign(new Error('This cart changed.'), { code: 'cart_changed', details: { status: 409 } });
/**
 * Lines are unknown and the result is cast, so that tests can also pass null fields and malformed
 * lines.
 */
const cartAt = (version: number, ...lines: unknown[]) => ({ version, lines }) as ServerCart;

/**
 * Loads and changes share one queue in the order in which they were sent, so a test also proves
 * what was asked first.
 */
function createHeldBackend() {
  const held: { request: 'load' | CartChange; resolve(cart: ServerCart): void; reject(error: unknown): void }[] = [];
  const hold = (request: 'load' | CartChange) =>
    new Promise<ServerCart>((resolve, reject) => held.push({ request, resolve, reject }));
  return {
    repository: { cart: () => hold('load'), changeCart: hold },
    // Only looks at the open requests. They stay in the queue until answer() takes them.
    waiting: () => held.map(({ request }) => request),
    /** Answers the oldest request and returns it. The code that waited for it has run by then. */
    async answer(outcome: ServerCart | Error | { messageKey: string }) {
      const oldest = held.shift();
      // Without this, a test that expects one request too many would fail later and less clearly.
      if (!oldest) throw new Error('Nobody asked');
      // A record with a messageKey stands for a failure too, although it is no Error. Anything
      // else resolves, even an object that holds no cart.
      if (outcome instanceof Error || 'messageKey' in outcome) oldest.reject(outcome);
      else oldest.resolve(outcome);
      // The next request, if there is one, is in the queue after this, so tests can call answer()
      // several times in a row.
      await othersHaveRun();
      // This is the very object that was sent, so toBe can prove that a repeated change is
      // unchanged, with the same mutationId and expectedVersion.
      return oldest.request;
    },
  };
}

/**
 * A timer runs after all promise callbacks that are already queued, including those that they
 * queue in turn. One await of a resolved promise would let only part of a chain run.
 */
const othersHaveRun = () => new Promise<void>((resolve) => setTimeout(resolve));

type Act = (cart: CartState, cloud: CloudCartConnection) => Promise<void>;

const ANN = { hasHydrated: true, customerId: 'ann', accessToken: 'a1' };

/**
 * The session gets its state before the cart is connected, as if it had been restored already.
 * With an empty state, nothing is loaded yet.
 */
async function connect(state: Partial<SessionState>) {
  const backend = createHeldBackend();
  const session = createSessionStore();
  session.setState(state);
  const storage = createMemoryStorage();
  const cart = createCartStore(storage);
  // Counts for each connection, so the first new change is m1 and the next is m2. A repeat doesn't
  // use up a number.
  let ids = 0;
  const cloud = connectCloudCart({ cart, session, repository: backend.repository, uuid: () => `m${++ids}` });
  await othersHaveRun();

  /** Starts an operation. The returned function tells how it ended. */
  async function begin(act: Act) {
    // An object and not a text, because the test reads it again after later answers.
    const outcome = { is: 'under way' };
    const settle = (is: string) => void (outcome.is = is);
    // Not awaited: the operation waits for an answer that the test gives only after begin() has
    // returned. Handling the rejection here also keeps an expected failure from being reported as
    // unhandled.
    act(cart.getState(), cloud).then(
      () => settle('done'),
      (error: Error) => settle(error.message),
    );
    await othersHaveRun();
    return outcome;
  }
  return { backend, session, cart, begin, storage };
}

/** Ann is signed in and her cart is loaded. */
async function setUp(...lines: unknown[]) {
  const all = await connect(ANN);
  // The answer to the first load. Version 7 is therefore what the first change of a test expects.
  await all.backend.answer(cartAt(7, ...(lines.length > 0 ? lines : [mug, lamp])));
  return all;
}

const setQuantity: Act = (cart) => cart.setQuantity('mug', 'blue', 3);
const toggle: Act = (cart) => cart.toggleSelected('mug', 'blue');

// An upsert holds the whole line with its final quantity, not the difference: adding 2 mugs to 2
// sends 4. A line that is there keeps its own selection, and its note and photos unless new ones
// are given.
test.each<[string, Act, object]>([
  [
    'adds to a line that is there',
    (cart) => cart.add({ ...mug, selected: true, note: 'New' }),
    { ...upsert, action: 'upsert', quantity: 4, note: 'New' },
  ],
  [
    'adds a new line, selected',
    (cart) => cart.add({ ...mug, catalogSkuId: '72', sku: 'red', selected: undefined }),
    { ...upsert, action: 'upsert', catalogSkuId: '72', selected: true },
  ],
  [
    'adds to a line without losing its note and photos',
    (cart) => cart.add({ ...lamp, note: '', mediaIds: [] }),
    {
      action: 'upsert',
      ...upsert,
      productId: 'lamp',
      catalogSkuId: '81',
      quantity: 4,
      selected: true,
      note: 'Gift',
      mediaIds: ['m1'],
    },
  ],
  ['removes', (cart) => cart.remove('mug', 'blue'), { action: 'remove', productId: 'mug', catalogSkuId: '71' }],
  ['changes a quantity', setQuantity, { ...upsert, action: 'upsert', quantity: 3 }],
  ['selects', toggle, { action: 'select', productId: 'mug', catalogSkuId: '71', selected: true }],
  ['selects all', (_, cloud) => cloud.selectAll(true), { action: 'selectAll', selected: true }],
  ['replaces an option', (_, cloud) => cloud.replace(lamp, mug), { ...upsert, action: 'replace', previousSkuId: '81' }],
  ['updates a line', (_, cloud) => cloud.update({ ...mug, note: 'Wrap it' }), { ...upsert, action: 'upsert', note: 'Wrap it' }],
  ['consumes an order', (cart) => cart.clearPurchased([mug], 'o1'), { action: 'consumeOrder', checkoutOrderId: 'o1' }],
])('%s with one change, and shows the cart in the answer', async (_, act, fields) => {
  const { backend, cart, begin } = await setUp();
  // The coupon causes no request and isn't in the cart that comes back, so an answer must not
  // overwrite it.
  await cart.getState().applyCoupon('SAVE10');
  const outcome = await begin(act);
  expect(cloudCartStatus.getState().loading).toBe(true);
  expect(await backend.answer(cartAt(8, lamp))).toEqual({ ...fields, expectedVersion: 7, mutationId: 'm1' });
  expect(outcome.is).toBe('done');
  expect(cart.getState()).toMatchObject({ cart: [lamp], lines: [lamp], couponCode: 'SAVE10' });
  expect(cloudCartStatus.getState()).toEqual({ loading: false, error: null });

  // The next change builds on the version of the last answer, without another load.
  await begin((_cart, cloud) => cloud.selectAll(false));
  expect(backend.waiting()).toMatchObject([{ expectedVersion: 8, mutationId: 'm2' }]);
});

test('without an order, purchased lines are removed one by one: missing ones are skipped, and an error stops it', async () => {
  const { backend, begin } = await setUp(mug, lamp, { ...mug, sku: 'red', catalogSkuId: '72' });
  // The red mug is passed with the wrong catalogSkuId, 71. The request below has 72, so the line
  // is found by its sku in the current cart.
  const outcome = await begin((cart) => cart.clearPurchased([mug, lamp, { ...mug, sku: 'red' }, mug]));
  expect(await backend.answer(cartAt(8, mug, { ...mug, sku: 'red', catalogSkuId: '72' }))).toMatchObject({
    action: 'consume',
    catalogSkuId: '71',
    quantity: 2,
  });
  // The lamp is gone from the last answer, so it is skipped and the red mug follows. After the
  // refusal, the second mug in the list is not sent.
  expect(await backend.answer(refused)).toMatchObject({ action: 'consume', catalogSkuId: '72', expectedVersion: 8 });
  expect([outcome.is, backend.waiting()]).toEqual([refused.message, []]);
});

test.each<[string, Act]>([
  ['Choose a current product option.', (cart) => cart.add({ ...mug, catalogSkuId: undefined })],
  ['This item changed. Refresh your cart.', (cart) => cart.remove('mug', 'red')],
])('"%s" sends nothing, and the next change loads the cart first', async (message, act) => {
  const { backend, begin } = await setUp();
  expect((await begin(act)).is).toBe(message);
  expect([backend.waiting(), cloudCartStatus.getState().error]).toEqual([[], message]);

  // The error came from the phone's own copy of the cart, which may be old. So the change waits
  // for a load and then expects version 9, not 7.
  const outcome = await begin(setQuantity);
  expect(await backend.answer(cartAt(9, mug))).toBe('load');
  expect(await backend.answer(cartAt(10))).toMatchObject({ quantity: 3, expectedVersion: 9 });
  expect(outcome.is).toBe('done');
});

test('after another phone has changed the cart, a product is added to the new one, but only once', async () => {
  const { backend, begin } = await setUp();
  const add: Act = (cart) => cart.add({ ...mug, quantity: 1 });
  const outcome = await begin(add);
  await backend.answer(refused);
  expect(await backend.answer(cartAt(9, { ...mug, quantity: 5 }))).toBe('load');
  // The sum is made again from the loaded cart: 5 + 1 = 6, where the first attempt had 2 + 1 = 3.
  // A second refusal goes to the customer.
  expect(await backend.answer(refused)).toMatchObject({ quantity: 6, expectedVersion: 9, mutationId: 'm2' });
  expect([outcome.is, backend.waiting()]).toEqual([refused.message, []]);

  // Here the refusal follows a lost answer. The first sending may have added the mug, so adding it
  // again to a newly loaded cart could add it twice.
  const unclear = await begin(add);
  await backend.answer(cartAt(10, mug));
  await backend.answer(lost);
  await backend.answer(refused);
  expect([unclear.is, backend.waiting()]).toEqual([refused.message, []]);
});

describe('a change whose answer was lost', () => {
  test.each([
    ['without an answer', lost],
    ["with a gateway's answer", Object.assign(new Error('Could not complete this request.'), { code: 'request_failed' })],
    ['with an answer that holds no cart', {} as ServerCart],
  ])('is sent again at once, unchanged: %s', async (_, answer) => {
    const { backend, begin } = await setUp();
    const outcome = await begin(setQuantity);
    const first = await backend.answer(answer);
    expect(await backend.answer(cartAt(8, mug))).toBe(first);
    expect([outcome.is, backend.waiting()]).toEqual(['done', []]);
  });

  /** A selection that failed twice. The customer goes on using the cart. */
  async function setUpLost() {
    // It takes two losses, since the first one is followed by a repeat at once. After the second,
    // the operation fails, but its change is kept for later.
    const all = await setUp();
    const outcome = await all.begin(toggle);
    const change = await all.backend.answer(lost);
    await all.backend.answer(lost);
    expect([outcome.is, cloudCartStatus.getState()]).toEqual([lost.message, { loading: false, error: lost.message }]);
    return { ...all, change };
  }

  test('is sent before the next change, which doesn’t load the cart again', async () => {
    const { backend, begin, change } = await setUpLost();
    const outcome = await begin(setQuantity);
    expect(await backend.answer(cartAt(8, mug))).toBe(change);
    expect(await backend.answer(cartAt(9, mug))).toMatchObject({ quantity: 3, expectedVersion: 8, mutationId: 'm2' });
    expect(outcome.is).toBe('done');
  });

  // The answer to the old change fulfils the second tap. Toggling again after it would deselect
  // the mug.
  test('is not sent twice after a second tap', async () => {
    const { backend, begin, change } = await setUpLost();
    const outcome = await begin(toggle);
    expect(await backend.answer(cartAt(8, { ...mug, selected: true }))).toBe(change);
    expect([outcome.is, backend.waiting()]).toEqual(['done', []]);
  });

  test('is replaced by a new attempt with a note, without adding more', async () => {
    const { backend, begin } = await setUp();
    await begin((cart) => cart.add({ ...mug, quantity: 1 }));
    await backend.answer(lost);
    await backend.answer(lost);
    const outcome = await begin((cart) => cart.add({ ...mug, quantity: 1, note: 'Wrap it' }));
    // The lost change had already raised the quantity from 2 to 3. The new attempt keeps 3 and
    // adds only the note; counting again would give 4.
    expect(await backend.answer(cartAt(8, { ...mug, quantity: 3 }))).toMatchObject({ quantity: 3, mutationId: 'm1' });
    expect(await backend.answer(cartAt(9, mug))).toMatchObject({ quantity: 3, note: 'Wrap it', expectedVersion: 8 });
    expect(outcome.is).toBe('done');
  });

  test('is not repeated if the customer has seen its result', async () => {
    const { backend, begin } = await setUpLost();
    await begin((_, cloud) => cloud.refresh());
    await backend.answer(cartAt(8, { ...mug, selected: true }));
    // A failure that sends nothing, but makes the next change load the cart first. Even then the
    // old selection must not come back.
    expect((await begin((cart) => cart.remove('mug', 'red'))).is).toBe('This item changed. Refresh your cart.');
    await begin(toggle);
    await backend.answer(cartAt(8, { ...mug, selected: true }));
    // The customer saw a selected mug and tapped it, so they want it deselected.
    expect(backend.waiting()).toMatchObject([{ action: 'select', selected: false, expectedVersion: 8 }]);
  });

  test('is repeated if the customer pressed before they saw its result', async () => {
    const { backend, begin, change } = await setUpLost();
    await begin((_, cloud) => cloud.refresh());
    // At this tap the mug still looks unselected, so the customer wants it selected, whatever the
    // refresh brings.
    const outcome = await begin(toggle);
    const arrived = cartAt(8, { ...mug, selected: true });
    await backend.answer(arrived);
    expect(await backend.answer(arrived)).toBe(change);
    expect([outcome.is, backend.waiting()]).toEqual(['done', []]);
  });

  test('is sent again until the answer is clear, even after a server error', async () => {
    const { backend, begin, change } = await setUpLost();
    const outcome = await begin(toggle);
    expect(await backend.answer(broken)).toBe(change);
    // The version has moved from 7 to 8, so the old change may have been applied. It is kept and
    // sent again with the next tap.
    expect(await backend.answer(cartAt(8, { ...mug, selected: true }))).toBe('load');
    expect(outcome.is).toBe(broken.message);
    await begin(toggle);
    expect(backend.waiting()).toEqual([change]);
  });

  test.each<[string, Act, object]>([
    ['another one', setQuantity, { quantity: 3 }],
    ['the same under another id', toggle, { action: 'select', selected: true }],
  ])('is replaced by %s when the backend always fails with it', async (_, act, fields) => {
    const { backend, begin } = await setUpLost();
    const outcome = await begin(act);
    await backend.answer(broken);
    // Still version 7, which the old change expected, so it was not applied. Its place can be
    // taken by a change with a new id.
    expect(await backend.answer(cartAt(7, mug))).toBe('load');
    expect(await backend.answer(cartAt(8, mug))).toMatchObject({ ...fields, expectedVersion: 7, mutationId: 'm2' });
    expect([outcome.is, backend.waiting()]).toEqual(['done', []]);
  });

  test('is dropped when the backend refuses it, together with the change after it', async () => {
    const { backend, begin, change } = await setUpLost();
    const outcome = await begin(setQuantity);
    // The quantity was chosen on a cart that turned out to be old, so it fails too, without being
    // sent.
    expect(await backend.answer(refused)).toBe(change);
    expect([outcome.is, backend.waiting()]).toEqual([refused.message, []]);
    await begin(setQuantity);
    expect(backend.waiting()).toEqual(['load']);
  });
});

describe('a change of customer, token or currency', () => {
  test.each<[string, Partial<SessionState>, unknown[]]>([
    ['signing out', { customerId: null, accessToken: undefined }, []],
    ['another customer', { customerId: 'ben', accessToken: 'b1' }, ['load']],
    ['another currency', { currency: 'EUR', currencyPreferenceSet: true }, ['load']],
    ['choosing yuan, which was only the default,', { currencyPreferenceSet: true }, ['load']],
  ])('%s empties the cart at once and ignores pending answers', async (_, change, asked) => {
    const { backend, session, cart, begin, storage } = await setUp();
    await cart.getState().applyCoupon('SAVE10');
    // Only the first change is at the backend. The second waits for it and must fail as well,
    // without ever being sent.
    const [running, queued] = [await begin(setQuantity), await begin(toggle)];
    session.setState(change);
    // Checked without waiting, because the next customer must not see the old cart even for a
    // moment. The stored copy goes a little later.
    expect(cart.getState()).toMatchObject({ cart: [], lines: [], couponCode: null, hasHydrated: true });
    await othersHaveRun();
    expect(await storage.getItem(CART_STORAGE_KEY)).toBeNull();

    await backend.answer(cartAt(8, mug));
    expect([running.is, queued.is]).toEqual(Array(2).fill('Your account changed. Try again.'));
    expect([cart.getState().lines, backend.waiting()]).toEqual([[], asked]);
    expect(cloudCartStatus.getState()).toEqual({ loading: asked.length > 0, error: null });
  });

  test('after the end of a session, only the same customer finds their coupon again', async () => {
    const { session, cart } = await setUp();
    await cart.getState().applyCoupon('SAVE10');
    // Unlike signing out, this records whose session ended, and that lets the coupon wait for the
    // same customer.
    const end = () => session.setState({ customerId: null, accessToken: undefined, ended: { customerId: 'ann' } });
    end();
    session.setState({ ...ANN, accessToken: 'a2', ended: null });
    expect(cart.getState().couponCode).toBe('SAVE10');
    end();
    session.setState({ customerId: 'ben', accessToken: 'b1', ended: null });
    expect(cart.getState().couponCode).toBeNull();
  });

  test('a lost change is not sent for the next customer', async () => {
    const { backend, session, begin } = await setUp();
    await begin(setQuantity);
    session.setState({ customerId: 'ben', accessToken: 'b1' });
    // A lost answer normally causes a repeat at once. Here it would put Ann's change into Ben's
    // cart.
    await backend.answer(lost);
    expect(backend.waiting()).toEqual(['load']);
  });

  test('a new name changes nothing', async () => {
    const { backend, session, cart } = await setUp();
    session.setState({ displayName: 'Ann B.' });
    await othersHaveRun();
    expect([cart.getState().lines, backend.waiting()]).toEqual([[mug, lamp], []]);
  });
});

test('loads nothing before the session is restored, and then only once', async () => {
  const { backend, session, cart, begin } = await connect({});
  await begin((now) => now.hydrate());
  expect([cart.getState().hasHydrated, backend.waiting()]).toEqual([false, []]);

  session.setState(ANN);
  // Both join the load that the new session has started, so one request is waiting and not three.
  const outcomes = [await begin((_, cloud) => cloud.refresh()), await begin((now) => now.hydrate())];
  expect(backend.waiting()).toEqual(['load']);
  // This failure has no message to show, so a general text takes its place. Hydrating still ends
  // normally, while the status holds the error.
  await backend.answer({ messageKey: 'errors.http.conflict' });
  expect(cloudCartStatus.getState()).toEqual({ loading: false, error: 'Could not load your cart.' });
  expect(outcomes[1]?.is).toBe('done');
});

test('a line without any pieces isn’t in the cart', async () => {
  const { backend, cart, begin } = await connect(ANN);
  await begin((now) => now.hydrate());
  await backend.answer(cartAt(1, { ...mug, quantity: 0 }, lamp));
  expect(cart.getState().lines).toEqual([lamp]);
});

test('a failed first load also ends the loading state', async () => {
  const { backend, cart } = await connect(ANN);
  await backend.answer(refused);
  // The cart counts as hydrated although nothing was loaded; otherwise, whoever waits for
  // hasHydrated would wait for ever.
  expect([cart.getState().hasHydrated, cloudCartStatus.getState()]).toEqual([true, { loading: false, error: refused.message }]);
});

test('accepts sold-out lines, null and missing display fields', async () => {
  const { cart } = await setUp({ ...mug, available: 0, referencePriceCnyMinor: null, imageUrl: null, variantName: undefined });
  // A stock of 0 stays 0, while missing texts become empty ones.
  expect(cart.getState().lines).toStrictEqual([{ ...mug, available: 0, imageUrl: '', variantName: '' }]);
});

test('a line with an unknown stock can be bought', async () => {
  const { cart } = await setUp({ ...mug, available: null });
  // Null means unknown and not sold out, so a high number stands in for it and stockKnown tells
  // the difference.
  expect(cart.getState().lines).toEqual([{ ...mug, available: 999, stockKnown: false }]);
});

test('a line without a price is unavailable, and the others can be bought', async () => {
  const { cart } = await setUp({ ...mug, unitPriceMinor: null }, lamp);
  // The price of 0 is only a filler. The line must be marked as unavailable, or it would look
  // free.
  expect(cart.getState().lines).toEqual([{ ...mug, unitPriceMinor: 0, unavailable: true }, lamp]);
});

// One bad line is enough to refuse the whole answer, unlike a null price, which affects only its
// own line. The cart shown before stays.
test.each([
  ['a line without its option', cartAt(8, mug, { ...mug, sku: undefined })],
  ['a price as a text', cartAt(8, { ...mug, unitPriceMinor: '5.00' })],
  ['photos that are no list', cartAt(8, { ...mug, mediaIds: 'm1' })],
  ['no lines', { version: 8 } as ServerCart],
])('refuses a cart with %s', async (_, malformed) => {
  const { backend, cart, begin } = await setUp();
  const outcome = await begin((_cart, cloud) => cloud.refresh());
  await backend.answer(malformed);
  expect([outcome.is, cart.getState().lines]).toEqual(['Could not load your cart.', [mug, lamp]]);
});
