/*
 * Holds a cart in three places against each other: `wanted` is what the customer has in mind, the
 * store is what the app shows, and the backend is what counts. Each wish is first entered in
 * `wanted` and then pressed in the app until the app's cart agrees. Between wishes another phone
 * may change the backend's cart, and during the presses the app may load the cart again. After the
 * last wish, all three must be equal.
 */
import assert from 'node:assert/strict';
import { isDeepStrictEqual } from 'node:util';

import type { CartLine, CartUpsert, ServerCart } from '@/core/contracts/cart';
import { createCartStore } from '@/core/state/cart';
import { connectCloudCart } from '@/core/state/cloudCart';
import { createSessionStore } from '@/core/state/session';

import type { Day } from './day';
import { connectShop, shelf } from './shop';
import { alwaysRefusingSome } from './weather';

type Wanted = Map<string, { quantity: number; selected: boolean; note: string }>;

/** What the customer wants: how the cart should look, and what they press for it. */
type Wish = {
  name: string;
  /** Set when every press adds one more piece. */
  piecesOf?: string;
  /**
   * Changes only `wanted`, once for each tap and before the first press. `press` works only on the
   * app and may run many times for the same wish.
   */
  fulfil(): void;
  press(): Promise<void>;
};

/** Fills, changes and empties a cart. Repeats a failed press until it works, or until the cart shows the result. */
export async function cart(day: Day): Promise<void> {
  const { chance, session, transport, log } = day;
  // Uses plain fetch and not the day's transport, for the other phone and for the check at the
  // end.
  const backend = connectShop(day, fetch).commerce;
  const repository = connectShop(day, alwaysRefusingSome(transport, day)).commerce;
  const store = createCartStore();
  const sessions = createSessionStore();
  sessions.setState({ hasHydrated: true, ...session });
  const cloud = connectCloudCart({ cart: store, session: sessions, repository, uuid: () => `m${chance.below(2 ** 31)}` });
  const wanted: Wanted = new Map();

  const shown = () => store.getState().lines;

  function wish(): Wish {
    const line = chance.pick(shelf());
    const { productId, sku, catalogSkuId } = line;
    // Reads `wanted` at each call, so two taps on a new article count from 0 to 1 and then to 2.
    const held = () => wanted.get(catalogSkuId) ?? { quantity: 0, selected: true, note: '' };
    const note = chance.happens(0.3) ? `Gift ${chance.below(3)}` : '';
    const { add, toggleSelected, setQuantity, remove } = store.getState();
    const adding: Wish = {
      name: `add ${catalogSkuId}`,
      piecesOf: catalogSkuId,
      // A new note replaces the old one, while adding without a note keeps it.
      fulfil: () => wanted.set(catalogSkuId, { ...held(), quantity: held().quantity + 1, note: note || held().note }),
      press: () => add({ ...line, note }),
    };
    // A line from the other phone can be wanted before the app shows it. Until then, adding is the
    // only wish for it.
    const isThere = wanted.has(catalogSkuId) && shown().some((other) => other.catalogSkuId === catalogSkuId);
    if (!isThere || chance.happens(0.4)) return adding;

    const quantity = 1 + chance.below(9);
    const selected = chance.happens(0.5);
    return chance.pick<Wish>([
      {
        name: `toggle ${catalogSkuId}`,
        fulfil: () => wanted.set(catalogSkuId, { ...held(), selected: !held().selected }),
        press: () => toggleSelected(productId, sku),
      },
      {
        name: `${quantity} of ${catalogSkuId}`,
        fulfil: () => wanted.set(catalogSkuId, { ...held(), quantity }),
        press: () => setQuantity(productId, sku, quantity),
      },
      { name: `remove ${catalogSkuId}`, fulfil: () => wanted.delete(catalogSkuId), press: () => remove(productId, sku) },
      {
        name: selected ? 'select all' : 'select none',
        fulfil: () => wanted.forEach((line) => (line.selected = selected)),
        press: () => cloud.selectAll(selected),
      },
    ]);
  }

  /** Returns whether it worked. */
  async function press({ name, press: run }: Wish): Promise<boolean> {
    log(`-- ${name}`);
    try {
      await run();
      log('-- done');
      return true;
    } catch (error) {
      log(`-- ${error instanceof Error ? error.message : JSON.stringify(error)}`);
      return false;
    }
  }

  /** How many presses are still needed, according to the cart on the screen. */
  function missing({ piecesOf }: Wish): number {
    const pieces = (cart: Wanted) => cart.get(piecesOf ?? '')?.quantity ?? 0;
    // If 3 pieces are wanted and 1 is shown, 2 presses are missing. Other wishes need 1 press or
    // none, depending on whether the whole cart matches. So a toggle that worked although its
    // answer was lost isn't pressed again, which would undo it.
    return piecesOf ? pieces(wanted) - pieces(contentsOf(shown())) : Number(!isDeepStrictEqual(contentsOf(shown()), wanted));
  }

  /** Presses until it works, or until the cart shows the result. */
  async function pressUntilDone(current: Wish, taps: number) {
    let open = taps;
    for (let tries = 0; open > 0; tries += 1) {
      if (tries > 200) throw new Error(`"${current.name}" never works`);
      const before = shown();
      // A double tap sends both presses at once. Later rounds press once and look at the cart
      // again.
      const outcomes = await Promise.all(Array.from({ length: tries === 0 ? taps : 1 }, () => press(current)));
      if (chance.happens(0.2)) await cloud.refresh().catch(() => {});
      open -= outcomes.filter(Boolean).length;
      // If the first of two taps fails and the last works, `open` is 1, and the cart must lack
      // exactly one piece. If the last one fails but the cart has changed, the cart itself tells
      // how many presses are left.
      if (outcomes.at(-1)) assert.equal(missing(current), open, `"${current.name}" is done, but the cart shows something else`);
      else if (shown() !== before) open = missing(current);
      // sometimes the cart is being loaded during the press
      if (chance.happens(0.2)) void cloud.refresh().catch(() => {});
    }
  }

  for (let wishes = 2 + chance.below(8); wishes > 0; wishes -= 1) {
    if (chance.happens(0.1)) await takeOtherPhone();
    const current = wish();
    // Only adding sets `piecesOf`, so no other wish is tapped twice.
    const taps = current.piecesOf && chance.happens(0.15) ? 2 : 1;
    for (let tap = 0; tap < taps; tap += 1) current.fulfil();
    await pressUntilDone(current, taps);
  }

  /** Changes the cart on the customer's other phone, which has a good connection. */
  async function takeOtherPhone() {
    const { version, lines } = await backend.cart();
    // Takes an article that the backend's cart doesn't have, so that the entry in `wanted` can
    // simply be set. If the whole shelf is in the cart, nothing happens.
    const free = shelf().find(({ catalogSkuId }) => !lines.some((line) => line.catalogSkuId === catalogSkuId));
    if (!free) return;
    log(`-- another phone adds ${free.catalogSkuId}`);
    const { productId, catalogSkuId, unitPriceMinor: expectedPriceMinor } = free;
    const line: CartUpsert = { productId, catalogSkuId, expectedPriceMinor, quantity: 1, selected: true, note: '', mediaIds: [] };
    await backend.changeCart({ action: 'upsert', ...line, expectedVersion: version, mutationId: `other${version}` });
    wanted.set(catalogSkuId, { quantity: 1, selected: true, note: '' });
  }

  assert.deepEqual(contentsOf((await backend.cart()).lines), wanted, 'The cart differs from what the customer wanted');
  assert.deepEqual(contentsOf(shown()), wanted, 'The app shows a cart that differs from the backend');
}

/**
 * Brings lines of the app and of the backend into one form, in which a missing note equals an
 * empty one. As maps they are compared without regard to the order of the lines.
 */
const contentsOf = (lines: ServerCart['lines'] | CartLine[]): Wanted =>
  new Map(lines.map(({ catalogSkuId = '', quantity, selected, note = '' }) => [catalogSkuId, { quantity, selected, note }]));
