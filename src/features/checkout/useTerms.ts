import { useState } from 'react';
import type { Agreement, ContentRepository } from '@/core/contracts/content';
import { CHECKOUT_POLICY_CODES, isPublished } from '@/features/agreements/published';
import { useLoad } from '@/ui/hooks/useLoad';

/** The purchasing terms for the order, and whether the customer accepted them. */
export function useTerms(content: Pick<ContentRepository, 'getAgreement'>) {
  // the English document, until the customer accepts another one in the sheet
  const original = useLoad(['checkout-terms'], () => loadTerms(content));
  const [read, setRead] = useState<Agreement>();
  const [isAccepted, setIsAccepted] = useState(false);
  const agreement = read ?? original.data;
  return {
    agreement,
    isAccepted: isAccepted && agreement !== undefined,
    failed: original.failed && !read,
    reload: original.retry,
    setIsAccepted,
    acceptRead(shown: Agreement) {
      setRead(shown);
      setIsAccepted(true);
    },
  };
}

async function loadTerms(content: Pick<ContentRepository, 'getAgreement'>): Promise<Agreement> {
  const agreement = await content.getAgreement({ code: CHECKOUT_POLICY_CODES.terms, locale: 'en-US' });
  if (!isPublished(agreement, CHECKOUT_POLICY_CODES.terms)) throw new Error('TERMS_NOT_PUBLISHED');
  return agreement;
}
