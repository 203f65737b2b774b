import { createStore } from 'zustand/vanilla';
import { createQueue } from '@/core/async/queue';
import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import { classifyPurchaseUrl } from '@/core/rules/purchaseLinks';
import { isRefused } from '@/core/rules/failure';
import type { KeyValueStorage } from '@/core/state/storage';
import { safeUuid } from '@/core/state/uuid';
import {
  finishPurchaseDraft,
  loadPurchaseDraft,
  type PurchaseDraft,
  removePurchaseDraft,
  savePurchaseDraft,
} from '@/features/procurement/request/purchaseDraft';
import {
  EMPTY_FORM,
  asFields,
  asForm,
  type PurchaseFields,
  type PurchaseForm,
  purchaseOffer,
} from '@/features/procurement/request/purchaseForm';

type State = PurchaseDraft & {
  busy: boolean;
  isSaved: boolean;
  /** The form is what the customer has typed on an earlier visit. */
  isOld: boolean;
  error?: string;
  /** An order was sent from this page, and nobody knows whether it was created. */
  mayExist: boolean;
  /** The order, as soon as it exists. */
  order?: PurchaseOrder;
};

type Sources = { customerId: string; storage: KeyValueStorage; repository: Pick<PurchasingRepository, 'create'> };

type Arrival = {
  /** The product that the customer has come to order. */
  link?: string;
  title?: string;
  /** Asks which order the customer wants to go on with, when there is an unfinished one for another product. */
  wantsOld(unfinished: PurchaseForm): Promise<boolean>;
};

/** The form for an order from a link. It is created again for every customer. */
export function createPurchasePage({ customerId, storage, repository }: Sources) {
  const store = createStore<State>(() => ({
    form: EMPTY_FORM,
    attemptKey: null,
    busy: false,
    isSaved: false,
    isOld: false,
    mayExist: false,
  }));
  const show = (state: Partial<State>) => store.setState(state);
  /** The phone doesn't have what the customer has typed since. */
  let isEdited = false;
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

  /** Another content is another order, so it needs another key. */
  function edit(changes: Partial<PurchaseFields>) {
    if (store.getState().busy) return;
    isEdited = true;
    const form = asForm({ ...asFields(store.getState().form), ...changes });
    show({ form, attemptKey: null, isSaved: false });
  }

  function startAgain(changes: Partial<PurchaseFields> = {}) {
    edit({ ...asFields(EMPTY_FORM), ...changes });
    show({ isOld: false });
  }

  return {
    store,
    edit,
    startAgain() {
      startAgain();
      show({ mayExist: false, error: undefined });
    },

    /** Shows what the customer has typed on an earlier visit, or the product with which they have come. */
    async open({ link, title = '', wantsOld }: Arrival) {
      const draft = await inOrder(() => loadPurchaseDraft(storage, customerId)).catch(() => {
        show({ error: 'The saved draft could not be restored. Enter your product details again.' });
      });
      // only a sent form is stored with a key
      if (draft?.attemptKey) show({ mayExist: true });
      const isOther = link && draft?.form.productUrl !== link;
      const goesOn = draft && (!isOther || (await wantsOld(draft.form)));
      if (isEdited) return;
      if (goesOn) show({ ...draft, isOld: true });
      else if (link) startAgain({ productUrl: link, title });
    },

    /** For a return to the page: the same order may have been placed on another one meanwhile. */
    async refresh() {
      const isIdle = () => !isEdited && !store.getState().busy && !store.getState().order;
      if (!isIdle()) return;
      const now = await inOrder(() => loadPurchaseDraft(storage, customerId)).catch(() => ({}));
      if (isIdle()) show(now ?? { form: EMPTY_FORM, attemptKey: null, mayExist: false });
    },

    /** Stores what was typed since the last time. An empty form is no draft. */
    async keep() {
      const { form, attemptKey, busy, order } = store.getState();
      if (!isEdited || busy || order) return;
      if (JSON.stringify(form) === JSON.stringify(EMPTY_FORM)) await inOrder(() => removePurchaseDraft(storage, customerId));
      else await write({ form, attemptKey });
    },

    save: () =>
      perform(
        async () => {
          await write(store.getState());
          show({ isSaved: true });
        },
        () => 'The draft could not be saved. Please retry.',
      ),

    /** Stores the key first. After a lost answer or a restart, the same key then finds the order that exists already. */
    submit: () =>
      perform(
        async () => {
          const { form, attemptKey } = store.getState();
          const idempotencyKey = attemptKey ?? `mobile_purchase_${safeUuid()}`;
          show({ attemptKey: idempotencyKey });
          await write({ form, attemptKey: idempotencyKey });
          try {
            show({ order: await repository.create({ ...purchaseOffer(form).request, idempotencyKey }) });
          } catch (error) {
            if (mayHaveWorked(error)) return show({ mayExist: true });
            show({ attemptKey: null });
            await write({ form, attemptKey: null }).catch(() => {});
            throw error;
          }
          // the draft is harmless: its key belongs to this order
          await inOrder(() => finishPurchaseDraft(storage, customerId, idempotencyKey)).catch(() => {});
        },
        (error) => errorMessage((isRefused(error) && linkError(store.getState().form.productUrl)) || error),
      ),
  };
}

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
