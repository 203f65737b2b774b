/*
 * Holds what the customer chooses in the purchase sheet and carries it into the cart, or into
 * `onSave` when a line is being changed. The selection gives a variant, the variant gives the
 * maximum quantity, and these decide with the consent and the photos whether `add` may run. `add`
 * makes sure of the consent first and then leaves the reload, the comparison and the write to
 * `submitPurchase`. Its outcome comes back as a message, a stale mark, a cleared selection or a
 * layer over the sheet.
 */
import { useEffect, useState } from 'react';
import { mobileCartStore } from '@/backend/app/cart';
import { mobileProductCommerce } from '@/backend/app/productCommerce';
import { mobileRepositories } from '@/backend/app/repositories';
import { mobileSessionStore } from '@/backend/app/session';
import type { CartLine, NewCartLine } from '@/core/contracts/cart';
import type { ProductDetail } from '@/core/contracts/catalog';
import { productCartLine, UNKNOWN_STOCK } from '@/core/rules/productCartLine';
import { texts } from '@/core/rules/texts';
import { productVariantAttributes } from '@/core/rules/variants';
import { customerOfPage } from '@/core/state/session';
import { useAccountStore } from '@/core/state/useStore';
import { useCommerceAttachments } from '@/features/attachments/commerceAttachments';
import { guestChoices } from '@/features/purchase/guestChoices';
import { choose, chosenVariant, purchaseDimensions, type Selection } from '@/features/purchase/options';
import { usePurchaseConsent } from '@/features/purchase/purchaseConsent';
import { type PurchaseConflictCode, submitPurchase } from '@/features/purchase/submitPurchase';
import { syncPurchaseOption } from '@/features/purchase/syncPurchaseOption';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

export type PurchaseProps = {
  visible: boolean;
  product: ProductDetail;
  onClose: () => void;
  /** Called when the line is in the cart. */
  onAdded: () => void;
  /** Loads the product again, shows it and returns it. */
  onRefresh: () => Promise<ProductDetail>;
  /** The line of the cart that is being changed. */
  initialLine?: CartLine;
  /** Gets the line. Without it, the line goes into the cart. */
  onSave?: (line: NewCartLine) => Promise<unknown>;
  /** The path to open after a guest has signed in. The default is the page of the product. */
  loginReturnTo?: string;
  cartStore?: typeof mobileCartStore;
  sessionStore?: typeof mobileSessionStore;
  repository?: Pick<typeof mobileProductCommerce, 'upload' | 'attachment'>;
  contentRepository?: Parameters<typeof usePurchaseConsent>[2];
};

/** What covers the sheet: one of its own sheets, or a message that something has changed. */
type Layer = 'note' | 'terms' | 'reminder' | PurchaseConflictCode | null;

export type Purchase = ReturnType<typeof usePurchase>;

/** The state of the purchase sheet, and its actions. */
export function usePurchase({
  visible,
  product,
  onClose,
  onAdded,
  onRefresh,
  initialLine,
  onSave,
  loginReturnTo,
  cartStore = mobileCartStore,
  sessionStore = mobileSessionStore,
  repository = mobileProductCommerce,
  contentRepository = mobileRepositories.content,
}: PurchaseProps) {
  const text = useTexts(TEXTS);
  const language = useLanguage();
  const customer = useAccountStore(sessionStore, customerOfPage);
  const isSignedIn = useAccountStore(sessionStore, (state) => state.customerId !== null);
  const consent = usePurchaseConsent(visible, customer, contentRepository);
  const photos = useCommerceAttachments(repository, `purchase ${customer} ${product.id}`, initialLine?.mediaIds);
  const { takeLost } = photos;
  useEffect(() => void takeLost(), [takeLost]);

  const { variants } = product;
  // Read once, when the sheet is mounted. A line that is being changed brings its own values, so
  // kept choices are ignored for it.
  const [earlier] = useState(() => (initialLine ? undefined : guestChoices.find(product.id, customer)));
  const dimensions = purchaseDimensions(variants);
  // Starts from the option of the cart line. If the product no longer has that sku, the selection
  // is empty and the customer has to choose.
  const [selection, setSelection] = useState<Selection>(() => {
    const variant = variants.find(({ sku }) => sku === initialLine?.sku);
    return variant ? productVariantAttributes(variant) : (earlier?.selection ?? new Map());
  });
  const variant = chosenVariant(variants, dimensions, selection);
  // The stock of the variant goes before that of the product. A stock of 0 is kept, because `??`
  // only replaces null and undefined.
  const maximum = variant?.stockQuantity ?? product.stockQuantity ?? UNKNOWN_STOCK;
  const [quantity, setQuantity] = useState(initialLine?.quantity ?? earlier?.quantity ?? 1);
  const [note, setNote] = useState(initialLine?.note ?? earlier?.note ?? '');
  const [isGrid, setGrid] = useState(true);

  const [message, setMessage] = useState('');
  /** The product on the screen is out of date. */
  const [isStale, setStale] = useState(false);
  const [layer, setLayer] = useState<Layer>(null);
  const [reminderHidden, setReminderHidden] = useState(false);
  const scene = `${visible} ${language} ${customer}`;
  const [lastScene, setLastScene] = useState(scene);
  // Resets during rendering and not in an effect, so React renders again before it shows a layer
  // or message of the former customer or language. `setLastScene` is what ends this: without it
  // every render would ask for another.
  if (scene !== lastScene) {
    setLastScene(scene);
    setLayer(null);
    setReminderHidden(false);
    setMessage('');
  }

  // Leaves out the variant, which `add` and the returned `isReady` test themselves. A quantity
  // above the maximum blocks the purchase here and is not lowered silently.
  const isReady = !isStale && !consent.loading && consent.accepted && !photos.blocked && maximum > 0 && quantity <= maximum;

  // If the reload fails, the stale mark stays as it was, so a product that was out of date still
  // can't be added.
  const refresh = useCommand(async () => {
    try {
      await onRefresh();
      setStale(false);
      setMessage('');
    } catch {
      setMessage(text.notRefreshed);
    }
  });

  const add = useCommand(async () => {
    if (!variant || !isReady) return;
    setMessage('');
    // For a guest `recorded` stays false, so `accept` runs on each try, without a request. If it
    // returns false, nothing is sent to the cart.
    if (!consent.recorded && !(await consent.accept())) return;

    // `customer` is the one from the render in which the button was pressed, while the store gives
    // the current one.
    const isSameCustomer = () => sessionStore.getState().customerId === customer;
    const outcome = await submitPurchase({
      texts: text,
      language,
      refresh: onRefresh,
      // Can run twice for one press, because `submitPurchase` tries again with another fresh
      // product after `sku_changed`.
      async addToCart(fresh) {
        // the note and the photos must not go to another customer who has signed in
        if (!isSameCustomer()) throw new Error('CUSTOMER_CHANGED');
        // `product` and `variant` are still those the customer saw at the press, even though
        // `onRefresh` has put a newer product on the screen. If 500 was shown and the reload
        // brings 501, the comparison is 500 with 501 and the purchase stops.
        const { sku } = syncPurchaseOption(product, variant, fresh, quantity);
        const chosen = { selected: initialLine?.selected, note, mediaIds: photos.ids };
        const line = { ...productCartLine(fresh, sku, quantity), ...chosen };
        await (onSave ? onSave(line) : cartStore.getState().add(line));
      },
    });
    // The outcome belongs to the customer who pressed the button, so another one sees no message
    // and the sheet isn't reported as added.
    if (!isSameCustomer()) return;
    if (outcome.added) {
      guestChoices.forget(product.id);
      return onAdded();
    }
    setStale(outcome.stale);
    setMessage(outcome.message);
    // Only the options are cleared. The quantity, the note and the photos remain for the next try.
    if (outcome.chooseAgain) setSelection(new Map());
    if (outcome.conflict) setLayer(outcome.conflict);
  });

  return {
    consent,
    photos,
    dimensions,
    selection,
    variant,
    maximum,
    quantity,
    setQuantity,
    note,
    setNote,
    isGrid,
    setGrid,
    message,
    isStale,
    layer,
    open: setLayer,
    reminderHidden,
    isSignedIn,
    isReady: variant !== undefined && isReady,
    busy: add.busy,
    add: add.run,
    refresh: refresh.run,

    choose(name: string, value: string) {
      // from the newest selection: two quick presses can come before the sheet is drawn again
      setSelection((current) => choose(variants, dimensions, current, name, value));
      setMessage('');
    },

    /** Accepts the terms and closes the reminder. */
    async agree(): Promise<boolean> {
      // If the consent can't be saved, the layer stays open and the caller gets false.
      if (!(await consent.accept())) return false;
      if (layer === 'reminder') setReminderHidden(true);
      // Looks at the newest layer, because another may have opened during the request. A message
      // about a changed price, for example, is not closed by agreeing.
      setLayer((open) => (open === 'terms' || open === 'reminder' ? null : open));
      return true;
    },

    /** Closes the message about a change. This doesn't buy anything. */
    review() {
      // With 5 chosen and 3 left, the quantity becomes 3. With nothing left it isn't touched,
      // because it would otherwise become 0.
      if (maximum > 0) setQuantity(Math.min(quantity, maximum));
      setLayer(null);
      setMessage('');
    },

    signIn() {
      // Keeps the choices before the sheet closes, so that a sheet mounted later can find them.
      // Photos are not among them.
      guestChoices.keep(product.id, { selection, quantity, note });
      onClose();
      openPage({ pathname: '/login', params: { next: loginReturnTo ?? `/product/${product.slug}` } });
    },
  };
}

/**
 * The whole set is handed to `submitPurchase`, so these keys must match the `texts` it expects.
 */
const TEXTS = texts({
  notRefreshed: ['Could not refresh product information. Try again.', '无法获取最新商品信息，请重试。'],
  optionsChanged: [
    'Product options changed. Choose your options again before adding to cart.',
    '商品规格已更新，请重新选择后加入购物车。',
  ],
  notAdded: ['Could not add this item. Try again.', '加入购物车失败，请重试。'],
});
