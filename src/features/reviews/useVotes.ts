import { useRef, useState } from 'react';
import type { ProductCommerceRepository, ProductReview, ReviewVote } from '@/core/contracts/productCommerce';

/** Sends one vote at a time for each review. The vote is shown when the backend has counted it. */
export function useVotes(repository: Pick<ProductCommerceRepository, 'vote'>) {
  const underWay = useRef(new Set<string>());
  const [failure, setFailure] = useState<{ error: unknown; retry(): void }>();

  async function vote(id: string, value: ReviewVote, show: (review: ProductReview) => void): Promise<void> {
    if (underWay.current.has(id)) return;
    underWay.current.add(id);
    setFailure(undefined);
    try {
      show(await repository.vote(id, value));
    } catch (error) {
      setFailure({ error, retry: () => void vote(id, value, show) });
    }
    underWay.current.delete(id);
  }
  return { vote, failure, clearFailure: () => setFailure(undefined) };
}
