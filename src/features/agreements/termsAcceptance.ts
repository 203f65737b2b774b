/*
 * Loads the purchasing terms into a small store, and lets the customer accept them. `load` empties
 * the store first and fills it with either an agreement or a message; `accept` hands the agreement
 * in the store to the caller's `save`. Neither throws when the repository or `save` fails: the
 * reason becomes `message`.
 */
import { createStore } from 'zustand/vanilla';
import { createLatest } from '@/core/async/latest';
import type { Agreement, ContentRepository } from '@/core/contracts/content';
import { type Language, texts } from '@/core/rules/texts';
import { CHECKOUT_POLICY_CODES, isPublished } from '@/features/agreements/published';

/**
 * A message without an agreement tells why loading failed; one beside an agreement tells that
 * saving failed.
 */
type State = { agreement: Agreement | null; message: string; busy: boolean };

type Repository = Pick<ContentRepository, 'getAgreement'>;

/** The purchasing terms of one opening of their sheet, and the acceptance of exactly the version that shows. */
export function createTermsAcceptance(repository: Repository, language: Language) {
  const t = TEXTS[language];
  const store = createStore<State>()(() => ({ agreement: null, message: '', busy: false }));
  const latest = createLatest();

  return {
    store,

    async load(locale: string = language === 'zh' ? 'zh-CN' : 'en-US'): Promise<void> {
      const mine = latest.begin();
      // Takes the old text away at once, so nothing can be accepted until the new one has arrived.
      store.setState({ agreement: null, message: '' });
      const code = CHECKOUT_POLICY_CODES.terms;
      try {
        const agreement = await repository.getAgreement({ code, locale });
        // A newer load may have begun during the wait, and its result must not be overwritten by
        // this one.
        if (!mine.isCurrent()) return;
        store.setState(isPublished(agreement, code) ? { agreement } : { message: t.unavailable });
      } catch {
        if (mine.isCurrent()) store.setState({ message: t.failed });
      }
    },

    /** True once `save` has taken the agreement that shows. */
    async accept(save: (agreement: Agreement) => unknown): Promise<boolean> {
      const { agreement, busy } = store.getState();
      // There is no `await` between this check and setting `busy`, so a second tap during the save
      // gets false and saves nothing.
      if (!agreement || busy) return false;
      store.setState({ busy: true, message: '' });
      try {
        await save(agreement);
        return true;
      } catch {
        store.setState({ message: t.unsaved });
        return false;
      } finally {
        store.setState({ busy: false });
      }
    },

    close: latest.close,
  };
}

const TEXTS = texts({
  unavailable: ['Terms are unavailable in this language.', '暂无此语言的已发布条款。'],
  failed: ['Could not load terms. Try again.', '无法加载条款，请重试。'],
  unsaved: ['Could not save your agreement. Try again.', '同意记录保存失败，请重试。'],
});
