import { useState } from 'react';
import type { Agreement, ContentRepository } from '@/core/contracts/content';
import { CHECKOUT_POLICY_CODES, isPublished } from '@/features/agreements/published';
import { useLoad } from '@/ui/hooks/useLoad';

/** The purchasing terms that the order will name, and whether the customer agrees to them. */
export function useTerms(content: Pick<ContentRepository, 'getAgreement'>) {
  // the original, as long as the customer hasn't read and accepted another language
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
