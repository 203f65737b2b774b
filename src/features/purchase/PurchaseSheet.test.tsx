/*
 * Opens the purchase sheet on a small router page, with new session and cart stores and a fake
 * content repository, and checks what a customer can put in the cart. Apart from one that calls
 * `guestChoices` directly, the tests start with `openSheet`, press controls by their role and
 * name, and then look at the screen, the cart lines or the mock calls. They change what `reload`
 * answers to play a product that changes, or can't be reached, between choosing and buying.
 * `guestChoices` lives in its module and not in a store, so it outlasts an unmounted page and has
 * to be emptied between tests.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { useState } from 'react';
import { Text } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import type { CartLine } from '@/core/contracts/cart';
import type { ProductDetail } from '@/core/contracts/catalog';
import type { Agreement, ConsentRecord } from '@/core/contracts/content';
import { createCartStore } from '@/core/state/cart';
import { createSessionStore } from '@/core/state/session';
import { guestChoices } from '@/features/purchase/guestChoices';
import { PurchaseSheet } from '@/features/purchase/PurchaseSheet';
import type { PurchaseProps } from '@/features/purchase/usePurchase';

// The tests find controls by their English names, and the terms below are for `en-US`.
beforeEach(() => mobileSessionStore.setState({ locale: 'en-US' }));

/**
 * White has a known stock of 3, while Blue has no `stockQuantity`, which means unknown and not
 * sold out. The price of 500 shows as $5.00.
 */
const cup = {
  id: '5',
  slug: 'cup',
  title: 'Cup',
  imageUrl: 'cup.jpg',
  imageKey: 'home',
  priceMinor: 500,
  currency: 'USD',
  variants: [
    { sku: 'w', catalogSkuId: '1', name: 'Color', value: 'White', stockQuantity: 3 },
    { sku: 'b', catalogSkuId: '2', name: 'Color', value: 'Blue' },
  ],
} as ProductDetail;

const terms = { id: '9', code: 'VLM-FST-007', language: 'en-US', versionNo: 3, contentHash: 'h', title: 'Terms', body: 'Text' };
/**
 * Matches the terms by id, code and version. A test that passes it in `consents` starts with the
 * terms already accepted.
 */
const receipt = { agreementId: '9', agreementCode: 'VLM-FST-007', agreementVersion: 3 } as ConsentRecord;

type Given = Partial<PurchaseProps> & { customer?: string | null; consents?: ConsentRecord[] };

/** A page with an open sheet. `reload` returns the product as it is when the customer buys. */
async function openSheet({ customer = 'ann', consents = [], product = cup, ...props }: Given = {}) {
  const sessionStore = createSessionStore();
  // Done before rendering, so the sheet has its customer from the first render. The default
  // applies only to `undefined`, so a `null` customer stays a guest.
  await sessionStore.getState().setSession(customer);
  const cartStore = createCartStore();
  // The sheet gets its first product from the state of `Page`, so a test can change this answer
  // without changing what is on the screen.
  const reload = jest.fn(async () => product);
  const contentRepository = {
    getAgreement: async () => terms as Agreement,
    getConsents: async () => consents,
    recordConsent: jest.fn(async () => receipt),
  };

  function Page() {
    const [shown, setShown] = useState(product);
    // Shown as text, so a test can tell a finished purchase (`done`) from a dismissed sheet
    // (`closed`).
    const [state, setState] = useState('open');
    const refresh = async () => {
      // If this rejects, `setShown` isn't reached: the old product stays on the screen and the
      // sheet gets the error.
      const fresh = await reload();
      setShown(fresh);
      return fresh;
    };
    return (
      <>
        <Text>{`The sheet is ${state}`}</Text>
        <PurchaseSheet
          visible={state === 'open'}
          product={shown}

          onClose={() => setState('closed')}
          onAdded={() => setState('done')}
          onRefresh={refresh}
          {...{ sessionStore, cartStore, contentRepository }}
          {...props}
        />
      </>
    );
  }
  await renderRouter({ index: Page, login: () => <Text>Sign in</Text> });
  // A function, because the lines have to be read after the presses and not when the page opens.
  const lines = () => cartStore.getState().lines.map(({ variantValue, quantity, note }) => [variantValue, quantity, note]);
  return { sessionStore, contentRepository, reload, lines };
}

const press = (name: string, role: 'button' | 'radio' | 'checkbox' = 'button') =>
  fireEvent.press(screen.getByRole(role, { name }));
const agree = () => press('Agree to procurement terms', 'checkbox');
/**
 * Looks the button up at each call, since its disabled state changes between renders.
 */
const add = () => screen.getByRole('button', { name: 'Add to Cart' });

test('adds the option with a note to the cart once, after the terms were accepted', async () => {
  const { contentRepository, lines } = await openSheet();
  await press('Color: White', 'radio');
  await press('Increase quantity');
  await press('Edit note to seller');
  await fireEvent.changeText(screen.getByLabelText('Order note'), 'A gift');
  await press('Save');
  // An option is chosen, but the terms aren't accepted yet.
  expect(add()).toBeDisabled();
  await agree();
  // The consent is stored when the box is ticked. The same count at the end shows that adding
  // doesn't store it again.
  expect(contentRepository.recordConsent).toHaveBeenCalledTimes(1);

  // Both taps use the handler of one render, inside one `act`. The button has no chance to become
  // disabled between them, so the purchase itself has to ignore the second tap. Otherwise the cart
  // would get White twice.
  const { onClick: tap } = add().props;
  await act(async () => {
    tap({ nativeEvent: {} });
    tap({ nativeEvent: {} });
  });
  expect(screen.getByText('The sheet is done')).toBeOnTheScreen();
  expect(lines()).toEqual([['White', 2, 'A gift']]);
  expect(contentRepository.recordConsent).toHaveBeenCalledTimes(1);
});

test('a guest signs in, returns to the product, and finds what they chose', async () => {
  const guest = await openSheet({ customer: null });
  await press('Color: White', 'radio');
  await press('Increase quantity');
  await press('Sign in to add');
  // `%2F` is an encoded slash, so `next` leads back to `/product/cup`.
  expect(screen).toHavePathnameWithParams('/login?next=%2Fproduct%2Fcup');
  expect(guest.lines()).toEqual([]);
  await screen.unmount();
  // The second page has new stores and a signed-in customer. White and the quantity of 2 can only
  // come from `guestChoices`.
  const { lines } = await openSheet({ consents: [receipt] });
  await fireEvent.press(add());
  expect(lines()).toEqual([['White', 2, '']]);
  // Adding to the cart also forgets the choice, so it doesn't come back the next time the product
  // is opened.
  expect(guestChoices.find('5', 'ann')).toBeUndefined();
});

test('what a guest chose is not shown to a second customer', () => {
  guestChoices.keep('5', { selection: new Map(), quantity: 2, note: 'For Ann' });
  // The first customer who looks becomes the owner of the choice, so the order matters: if Bob
  // were asked first, it would be his.
  expect(guestChoices.find('5', 'ann')).toMatchObject({ note: 'For Ann' });
  expect(guestChoices.find('5', 'bob')).toBeUndefined();
  // The id is that of `cup` and Ann is the default customer, so a choice left here would turn up
  // in the tests that follow.
  guestChoices.forget('5');
});

test('shows a new price before buying, and keeps the choice', async () => {
  const { contentRepository, reload, lines } = await openSheet();
  await press('Color: Blue', 'radio');
  await agree();
  // Stays in force for both presses. The first finds 700 where the sheet shows 500 and stops.
  // After that the sheet shows 700 too, so the second finds no difference and buys.
  reload.mockResolvedValue({ ...cup, priceMinor: 700 });
  await fireEvent.press(add());
  expect(screen.getByRole('heading', { name: 'Price updated' })).toBeOnTheScreen();
  expect(screen.getByText('$7.00')).toBeOnTheScreen();
  await press('Next');
  expect(lines()).toEqual([]);
  expect(screen.getByRole('radio', { name: 'Color: Blue' })).toBeChecked();
  await fireEvent.press(add());
  expect(lines()).toEqual([['Blue', 1, '']]);
  expect(contentRepository.recordConsent).toHaveBeenCalledTimes(1);
});

test('if there are fewer in stock, continuing buys those that are left', async () => {
  const { reload, lines } = await openSheet();
  await press('Color: White', 'radio');
  await press('Increase quantity');
  await agree();
  const [white, blue] = cup.variants;
  // Only White changes: 1 is left, but 2 are chosen. Continuing lowers the quantity to 1, so the
  // second press passes the check.
  reload.mockResolvedValue({ ...cup, variants: [{ ...white!, stockQuantity: 1 }, blue!] });
  await fireEvent.press(add());
  await press('Next');
  await fireEvent.press(add());
  expect(lines()).toEqual([['White', 1, '']]);
});

test('a product that can’t be checked can’t be bought', async () => {
  const { reload, lines } = await openSheet();
  await press('Color: White', 'radio');
  await agree();
  // Rejects once only, so "Try again" gets the normal answer. It just refreshes the product;
  // adding takes another press.
  reload.mockRejectedValueOnce(new Error('offline'));
  await fireEvent.press(add());
  expect(screen.getByText('Could not refresh product information. Try again.')).toBeOnTheScreen();
  expect(add()).toBeDisabled();
  await press('Try again');
  await fireEvent.press(add());
  expect(lines()).toEqual([['White', 1, '']]);
});

test('a product without options reports a failed refresh', async () => {
  // With no variants, "Try again" is offered from the start. The first press fails and shows the
  // message, the second succeeds and removes it.
  const { reload } = await openSheet({ product: { ...cup, variants: [] } });
  reload.mockRejectedValueOnce(new Error('offline'));
  await press('Try again');
  expect(screen.getByText('Could not refresh product information. Try again.')).toBeOnTheScreen();
  await press('Try again');
  expect(screen.queryByText('Could not refresh product information. Try again.')).toBeNull();
});

test('never adds a product to the cart of the next customer', async () => {
  const { sessionStore, reload, lines } = await openSheet();
  await press('Color: White', 'radio');
  await agree();
  let answer: (fresh: ProductDetail) => void = () => {};
  // Holds the check open, so that the customer can change while a purchase is under way.
  reload.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await fireEvent.press(add());
  await act(() => sessionStore.getState().setSession('bob'));
  // The product is unchanged, so only the change from Ann to Bob can stop this purchase. `onAdded`
  // isn't called either, and the sheet stays open.
  await act(async () => answer(cup));
  expect(lines()).toEqual([]);
  expect(screen.getByText('The sheet is open')).toBeOnTheScreen();
});

test('a changed line replaces the old one', async () => {
  // Four are possible for Blue, whose stock is unknown. White has only 3, so switching to it
  // reports the stock, and one decrease makes the quantity valid.
  const initialLine = { sku: 'b', quantity: 4, note: 'A gift', selected: false } as CartLine;
  const onSave = jest.fn(async () => {});
  const { lines } = await openSheet({ initialLine, onSave });
  expect(screen.getByText('Selected: Blue')).toBeOnTheScreen();
  await press('Color: White', 'radio');
  expect(screen.getByText('Stock changed')).toBeOnTheScreen();
  await press('Decrease quantity');
  await agree();
  await press('Save changes');
  const changed = { sku: 'w', quantity: 3, note: 'A gift', selected: false, mediaIds: [] };
  expect(onSave).toHaveBeenCalledWith(expect.objectContaining(changed));
  // With `onSave`, the change goes to the caller and the sheet adds nothing to the cart itself.
  expect(lines()).toEqual([]);
});

test('a single option needs one press if the terms were accepted before', async () => {
  // `chosenVariant` returns the only variant of a product without a choice, and the stored receipt
  // makes the checkbox unnecessary.
  const { lines } = await openSheet({ product: { ...cup, variants: cup.variants.slice(0, 1) }, consents: [receipt] });
  expect(screen.queryByRole('checkbox')).toBeNull();
  await fireEvent.press(add());
  expect(lines()).toEqual([['White', 1, '']]);
});
