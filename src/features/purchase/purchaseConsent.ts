/*
 * Loads the procurement terms, finds out whether the customer has already accepted this version,
 * and stores a new consent. The hook makes one consent object for each repository, customer and
 * language, loads it while the sheet is visible and closes it afterwards. The object keeps its
 * state in a zustand store that the hook subscribes to. `load` must finish before `accept` can do
 * anything, and both check a ticket after waiting, so an answer for an earlier opening doesn't
 * reach the store.
 */
import { useEffect, useMemo } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { Agreement, ConsentRecord, ContentRepository } from '@/core/contracts/content';
import { type Language, texts } from '@/core/rules/texts';
import type { Locale } from '@/core/state/session';
import { safeUuid } from '@/core/state/uuid';
import { useLanguage } from '@/ui/hooks/useTexts';

const PROCUREMENT_TERMS = 'VLM-FST-007';

type State = {
  agreement: Agreement | null;
  /** Whether the checkbox is selected. */
  accepted: boolean;
  /** The backend has stored that this customer accepted this version. */
  recorded: boolean;
  /** The customer had accepted it before the terms were opened. */
  remembered: boolean;
  loading: boolean;
  saving: boolean;
  error: string;
};

type Source = {
  repository: Pick<ContentRepository, 'getAgreement' | 'recordConsent'> & Partial<Pick<ContentRepository, 'getConsents'>>;
  /** Empty for a guest, whose consent is not stored. */
  customer: string | null | undefined;
  language: Language;
};

/** The terms for purchases, and whether this customer accepts them. */
export function usePurchaseConsent(visible: boolean, customer: Source['customer'], repository: Source['repository']) {
  const language = useLanguage();
  // `useMemo`, because the effect below loads once for each object
  const consent = useMemo(() => createPurchaseConsent({ repository, customer, language }), [repository, customer, language]);
  // Runs again when the sheet opens or the consent object changes. The cleanup closes the object
  // that was loaded, so a former customer's answer can't appear in the new state.
  useEffect(() => {
    if (!visible) return undefined;
    void consent.load();
    return consent.close;
  }, [consent, visible]);

  const state = useStore(consent.store);
  const { load, accept, uncheck } = consent;
  return {
    ...state,
    /** The terms exist only in another language. */
    fallback: language === 'zh' && state.agreement !== null && state.agreement.language !== 'zh-CN',
    load,
    accept,
    uncheck,
  };
}

/** The consent of one customer, in one language. */
export function createPurchaseConsent({ repository, customer, language }: Source) {
  const copy = TEXTS[language];
  const store = createStore<State>()(() => NOTHING);
  const latest = createLatest();
  let opening = latest.begin();

  // Asks for the wanted language and then for English. With `zh-CN` that can be two requests, with
  // `en-US` it is one. Only a missing agreement leads to the second request: a failed one goes to
  // the `catch` in `load`.
  async function findTerms(locale: Locale) {
    const ask = (language: Locale) => repository.getAgreement({ code: PROCUREMENT_TERMS, locale: language });
    return (await ask(locale)) ?? (locale === 'en-US' ? null : ask('en-US'));
  }

  // An empty list means there is nothing to look up, as for a guest. `undefined` means the lookup
  // failed, which `load` reports while it still shows the terms. The `await` has to stay inside
  // the `try`, or a rejection would escape and hide the terms too.
  async function findConsents(): Promise<ConsentRecord[] | undefined> {
    try {
      return customer && repository.getConsents ? await repository.getConsents() : [];
    } catch {
      return undefined;
    }
  }

  return {
    store,

    async load(locale: Locale = language === 'zh' ? 'zh-CN' : 'en-US'): Promise<void> {
      const mine = latest.begin();
      opening = mine;
      store.setState(NOTHING);
      try {
        const agreement = await findTerms(locale);
        const consents = agreement ? await findConsents() : [];
        if (!mine.isCurrent()) return;
        const remembered = agreement !== null && (consents ?? []).some((consent) => isFor(agreement, consent));
        const error = agreement ? (consents ? '' : copy.unchecked) : copy.unpublished;
        store.setState({ agreement, accepted: remembered, recorded: remembered, remembered, loading: false, error });
      } catch {
        if (mine.isCurrent()) store.setState({ loading: false, error: copy.unloaded });
      }
    },

    /** Stores the customer's consent first, and then shows it. */
    async accept(): Promise<boolean> {
      const { agreement, recorded, loading, saving } = store.getState();
      if (!agreement || loading || saving) return false;
      // Shares the ticket of the last `load` and doesn't begin its own. If the sheet closes or
      // loads again during the request, the result is dropped and the caller gets false.
      const mine = opening;
      store.setState({ saving: true, error: '' });
      try {
        // A guest makes no request and ends with `accepted` true and `recorded` false. A customer
        // who unchecks and accepts again makes none either, because `uncheck` leaves `recorded` as
        // it was.
        if (customer && !recorded) {
          const receipt = await repository.recordConsent({
            agreementId: agreement.id,
            agreementCode: agreement.code,
            agreementVersion: agreement.versionNo,
            contentHash: agreement.contentHash,
            idempotencyKey: safeUuid(),
          });
          // A receipt for another agreement or version counts as a failure, so the checkbox stays
          // empty.
          if (!isFor(agreement, receipt)) throw new Error('CONSENT_MISMATCH');
        }
        if (!mine.isCurrent()) return false;
        store.setState({ accepted: true, recorded: Boolean(customer), saving: false });
        return true;
      } catch {
        if (mine.isCurrent()) store.setState({ accepted: false, saving: false, error: copy.unsaved });
        return false;
      }
    },

    uncheck(): void {
      store.setState({ accepted: false });
    },

    close(): void {
      latest.close();
      store.setState(NOTHING);
    },
  };
}

/**
 * Names every field, because `setState` merges and would keep any that was left out. `loading`
 * starts as true, so `accept` refuses until the terms are there.
 */
const NOTHING: State = {
  agreement: null,
  accepted: false,
  recorded: false,
  remembered: false,
  loading: true,
  saving: false,
  error: '',
};

/** A new version needs a new consent. */
const isFor = ({ id, code, versionNo }: Agreement, consent: ConsentRecord): boolean =>
  consent.agreementId === id && consent.agreementCode === code && consent.agreementVersion === versionNo;

const TEXTS = texts({
  unchecked: ['Could not check saved consent. Retry or confirm the terms again.', '无法读取已同意记录，请重试或再次确认条款。'],
  unpublished: ['Procurement terms are unavailable in this language.', '此语言的采购条款暂不可用。'],
  unloaded: ['Could not load procurement terms. Try again.', '无法加载采购条款，请重试。'],
  unsaved: ['Could not save your agreement. Please try again.', '无法保存条款同意记录，请重试。'],
});
