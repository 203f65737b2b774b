/*
 * Loads the purchasing terms and remembers the acceptance as the content hash of the accepted
 * text, not as a yes or no. A document accepted in the sheet takes the place of the loaded one
 * from then on.
 */
import { useState } from 'react';
import type { Agreement, ContentRepository } from '@/core/contracts/content';
import { CHECKOUT_POLICY_CODES, isPublished } from '@/features/agreements/published';
import { useLoad } from '@/ui/hooks/useLoad';

/** The purchasing terms for the order, and whether the customer accepted exactly this version. */
export function useTerms(content: Pick<ContentRepository, 'getAgreement'>) {
  // the English document, until the customer accepts another one in the sheet
  const original = useLoad(['checkout-terms'], () => loadTerms(content, 'en-US'));
  const [read, setRead] = useState<Agreement>();
  const [acceptedText, setAcceptedText] = useState<string>();
  const agreement = read ?? original.data;
  return {
    agreement,
    isAccepted: agreement !== undefined && acceptedText === agreement.contentHash,
    failed: original.failed && !read,
    reload() {
      // A document from the sheet is loaded again in its own language. If that fails, the shown
      // one and its acceptance stay.
      if (!read) return original.retry();
      const locale = read.language.startsWith('zh') ? 'zh-CN' : 'en-US';
      void loadTerms(content, locale).then(setRead, () => {});
    },
    // Without loaded terms the hash is undefined, so accepting them has no effect.
    accept: (isAccepted: boolean) => setAcceptedText(isAccepted ? agreement?.contentHash : undefined),
    acceptRead(shown: Agreement) {
      setRead(shown);
      setAcceptedText(shown.contentHash);
    },
  };
}

async function loadTerms(content: Pick<ContentRepository, 'getAgreement'>, locale: string): Promise<Agreement> {
  const agreement = await content.getAgreement({ code: CHECKOUT_POLICY_CODES.terms, locale });
  // Throwing makes an unpublished document count as a failed load, so it can't be shown or
  // accepted.
  if (!isPublished(agreement, CHECKOUT_POLICY_CODES.terms)) throw new Error('TERMS_NOT_PUBLISHED');
  return agreement;
}
