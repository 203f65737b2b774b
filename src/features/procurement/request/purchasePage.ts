import { createStore } from 'zustand/vanilla';
import type { PurchaseOrder, PurchasingRepository } from '@/core/contracts/purchasing';
import { classifyPurchaseUrl } from '@/core/rules/purchaseLinks';
import { isRefused } from '@/core/rules/failure';
import type { KeyValueStorage } from '@/core/state/storage';
import { safeUuid } from '@/core/state/uuid';
import {
  loadPurchaseDraft,
  type PurchaseDraft,
  removePurchaseDraft,
  savePurchaseDraft,
} from '@/features/procurement/request/purchaseDraft';
import { EMPTY_FORM, asFields, asForm, type PurchaseFields, purchaseRequest } from '@/features/procurement/request/purchaseForm';

type State = PurchaseDraft & {
  busy: boolean;
  isSaved: boolean;
  error?: string;
  /** An order was sent from this page, and nobody knows whether it was created. */
  mayExist: boolean;
  /** The order, as soon as it exists. */
  order?: PurchaseOrder;
};

type Sources = { customerId: string; storage: KeyValueStorage; repository: Pick<PurchasingRepository, 'create'> };

/** The form for an order from a link. It is created again for every customer. */
export function createPurchasePage({ customerId, storage, repository }: Sources) {
  const store = createStore<State>(() => ({ form: EMPTY_FORM, attemptKey: null, busy: false, isSaved: false, mayExist: false }));
  const show = (state: Partial<State>) => store.setState(state);
  let isEdited = false;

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

  return {
    store,
    show,

    async restore() {
      try {
        const draft = await loadPurchaseDraft(storage, customerId);
        // only a sent form is stored with a key
        if (draft?.attemptKey) show({ mayExist: true });
        if (draft && !isEdited) show(draft);
      } catch {
        show({ error: 'The saved draft could not be restored. Enter your product details again.' });
      }
    },

    /** Another content is another order, so it needs another key. */
    edit(changes: Partial<PurchaseFields>) {
      if (store.getState().busy) return;
      isEdited = true;
      const form = asForm({ ...asFields(store.getState().form), ...changes });
      show({ form, attemptKey: null, isSaved: false });
    },

    save: () =>
      perform(
        async () => {
          await savePurchaseDraft(storage, customerId, store.getState());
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
          await savePurchaseDraft(storage, customerId, { form, attemptKey: idempotencyKey });
          try {
            show({ order: await repository.create({ ...purchaseRequest(form), idempotencyKey }) });
          } catch (error) {
            if (mayHaveWorked(error)) return show({ mayExist: true });
            show({ attemptKey: null });
            await savePurchaseDraft(storage, customerId, store.getState()).catch(() => {});
            throw error;
          }
          // the draft is harmless: its key belongs to this order
          await removePurchaseDraft(storage, customerId, idempotencyKey).catch(() => {});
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
