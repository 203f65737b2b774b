import { createStore } from 'zustand/vanilla';
import { createQueue } from '@/core/async/queue';
import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import { classifyPurchaseUrl } from '@/core/rules/purchaseLinks';
import { isRefused } from '@/core/rules/failure';
import { newOrder, withOrder, withoutOrder } from '@/core/rules/sentOrders';
import { backendNow } from '@/core/state/backendTime';
import { failureAfter } from '@/core/state/lostAnswers';
import type { KeyValueStorage } from '@/core/state/storage';
import { safeUuid } from '@/core/state/uuid';
import { isUnpaid } from '@/features/procurement/orders/purchaseTerms';
import {
  finishPurchaseDraft,
  isOrderOf,
  loadPurchaseDraft,
  type PurchaseDraft,
  removePurchaseDraft,
  savePurchaseDraft,
  sentOf,
} from '@/features/procurement/request/purchaseDraft';
import {
  EMPTY_FORM,
  asFields,
  asForm,
  type PurchaseFields,
  type PurchaseForm,
  purchaseOffer,
  requestText,
  sharedProduct,
} from '@/features/procurement/request/purchaseForm';

type State = PurchaseDraft & {
  busy: boolean;
  isSaved: boolean;
  /** The form is what the customer has typed on an earlier visit. */
  isOld: boolean;
  error?: string;
  /** The order, as soon as it exists. */
  order?: PurchaseOrder;
};

type Sources = {
  customerId: string;
  storage: KeyValueStorage;
  repository: Pick<PurchasingRepository, 'create' | 'get' | 'list'>;
};

type Arrival = {
  /** The product that the customer has come to order: a link, or the whole text that a marketplace shares. */
  link?: string;
  /** Asks which order the customer wants to go on with, when there is an unfinished one for another product. */
  wantsOld(unfinished: PurchaseForm): Promise<boolean>;
};

/** The form for an order from a link. It is created again for every customer. */
export function createPurchasePage({ customerId, storage, repository }: Sources) {
  const store = createStore<State>(() => ({
    ...NOTHING,
    busy: false,
    isSaved: false,
    isOld: false,
  }));
  const show = (state: Partial<State>) => store.setState(state);
  /** The phone doesn't have what the customer has typed since. */
  let isEdited = false;
  /** The customer has left the page. */
  let isClosed = false;
  const inOrder = createQueue();

  const write = (draft: PurchaseDraft) =>
    inOrder(async () => {
      await savePurchaseDraft(storage, customerId, draft);
      if (store.getState().form === draft.form) isEdited = false;
    });

  /** Runs one action at a time, so that an older form never replaces a newer draft. */
  async function perform(action: () => Promise<void>, failureText: (error: unknown) => string) {
    if (store.getState().busy) return;
    show({ busy: true, error: undefined });
    try {
      await action();
    } catch (error) {
      show({ error: failureText(error) });
    }
    show({ busy: false });
  }

  function edit(changes: Partial<PurchaseFields>) {
    if (store.getState().busy) return;
    isEdited = true;
    const form = asForm({ ...asFields(store.getState().form), ...changes });
    show({ form, isSaved: false });
  }

  function startWith(product: Partial<PurchaseFields>) {
    edit({ ...asFields(EMPTY_FORM), ...product });
    show({ isOld: false });
  }

  /**
   * After a lost answer or a restart, the key that was sent already finds the order that exists. When that order is paid or
   * canceled, the customer wants another one. Returns nothing when no answer came: then the order may exist.
   */
  async function place(draft: PurchaseDraft): Promise<{ order: PurchaseOrder; key: string } | undefined> {
    const { form } = draft;
    const known = sentOf(draft);
    const now = known ?? newOrder(`mobile_purchase_${safeUuid()}`, requestText(form), backendNow());
    const sent = withoutOrder(draft.sent, now.key);
    const without = { form, sent, mayExist: draft.mayExist && sent.length > 0 };
    const withThis = { form, sent: withOrder(sent, now), mayExist: true };
    await write(withThis);
    let order: PurchaseOrder;
    try {
      order = await repository.create({ ...purchaseOffer(form).request, idempotencyKey: now.key });
      // a repeated key gets the first answer, and the order may have changed since
      if (known) order = await repository.get(order.id);
    } catch (failure) {
      const error = failureAfter(known !== undefined, failure);
      if (mayHaveWorked(error)) return void show(withThis);
      show(without);
      await write(without).catch(() => {});
      throw error;
    }
    return known && !isUnpaid(order) ? place(without) : { order, key: now.key };
  }

  /** Whether the order of this form is paid: after a lost answer, the customer can pay it in the list. */
  async function isPaidFor(draft: PurchaseDraft): Promise<boolean> {
    const last = sentOf(draft);
    if (!last) return false;
    const { items } = await repository.list().catch(() => ({ items: [] }));
    return items.some((order) => isOrderOf(last, order) && !isUnpaid(order) && order.status !== 'cancelled');
  }

  /** Empties the form of a paid order, so that it isn't ordered again by mistake. */
  async function endIfPaid() {
    const shown = store.getState();
    const isPaid = await isPaidFor(shown);
    if (!isPaid || store.getState().busy || store.getState().form !== shown.form) return;
    // the keys stay: the paid order can be an equal one, and this one may still be on its way
    const empty = { form: EMPTY_FORM, sent: shown.sent, mayExist: false };
    show({ ...empty, isOld: false });
    await write(empty).catch(() => {});
  }

  return {
    store,
    edit,
    startAgain() {
      startWith({});
      show({ mayExist: false, error: undefined });
    },

    /** For a customer who looks at the list of orders: then they know whether the last one exists. */
    async seeOrders() {
      const { form, sent, busy } = store.getState();
      if (busy) return;
      show({ mayExist: false });
      await write({ form, sent, mayExist: false }).catch(() => {});
    },

    /** Shows what the customer has typed on an earlier visit, or the product with which they have come. */
    async open({ link: shared = '', wantsOld }: Arrival) {
      isClosed = false;
      const { link, title } = sharedProduct(shared) ?? { link: shared, title: '' };
      const draft = await inOrder(() => loadPurchaseDraft(storage, customerId)).catch(() => {
        show({ error: 'The saved draft could not be restored. Enter your product details again.' });
      });
      if (draft) show({ sent: draft.sent, mayExist: draft.mayExist });
      const isOther = link && draft?.form.productUrl !== link;
      const goesOn = draft && (!isOther || (!(await isPaidFor(draft)) && (await wantsOld(draft.form))));
      if (isEdited) return;
      if (goesOn) show({ ...draft, isOld: !isEmpty(draft.form) });
      else if (link) startWith({ productUrl: link, title });
      await endIfPaid();
    },

    close: () => void (isClosed = true),

    /** For a return to the page: the same order may have been placed on another one meanwhile. */
    async refresh() {
      const isIdle = () => !isEdited && !store.getState().busy && !store.getState().order;
      if (!isIdle()) return;
      const now = await inOrder(() => loadPurchaseDraft(storage, customerId)).catch(() => ({}));
      if (isIdle()) show(now ?? NOTHING);
      await endIfPaid();
    },

    /** Stores what was typed since the last time. An empty form is no draft. */
    async keep() {
      const { form, sent, mayExist, busy, order } = store.getState();
      if (!isEdited || busy || order) return;
      if (isEmpty(form) && sent.length === 0) await inOrder(() => removePurchaseDraft(storage, customerId));
      else await write({ form, sent, mayExist });
    },

    save: () =>
      perform(
        async () => {
          await write(store.getState());
          show({ isSaved: true });
        },
        () => 'The draft could not be saved. Please retry.',
      ),

    submit: () =>
      perform(
        async () => {
          const placed = await place(store.getState());
          if (!placed) return;
          show({ order: placed.order });
          // who has left doesn't know of the order: with the draft, they find it instead of ordering again
          if (isClosed) return;
          // if the draft stays, it is harmless, because its key belongs to this order
          await inOrder(() => finishPurchaseDraft(storage, customerId, placed.key)).catch(() => {});
        },
        (error) => errorMessage((isRefused(error) && linkError(store.getState().form.productUrl)) || error),
      ),
  };
}

const NOTHING: PurchaseDraft = { form: EMPTY_FORM, sent: [], mayExist: false };

const isEmpty = (form: PurchaseForm) => JSON.stringify(form) === JSON.stringify(EMPTY_FORM);

const mayHaveWorked = (error: unknown) => !isRefused(error) && !LINK_ERRORS.has(codeOf(error));

/** Why we can't buy from a link. The backend refuses it without a reason. */
function linkError(link: string): unknown {
  try {
    classifyPurchaseUrl(link);
    return undefined;
  } catch (error) {
    return error;
  }
}

const LINK_ERRORS = new Map([
  ['UNSUPPORTED_PLATFORM', 'Only 1688 and Taobao HTTPS product links are supported.'],
  ['INVALID_LINK', 'Enter a complete HTTPS product link without credentials.'],
]);

const codeOf = (error: unknown) => (error instanceof Error ? error.message : '');

export const errorMessage = (error: unknown): string =>
  LINK_ERRORS.get(codeOf(error)) ?? "We couldn't create this product order. Review the fields and try again.";
