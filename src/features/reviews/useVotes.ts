import { useRef, useState } from 'react';
import type { ProductCommerceRepository, ProductReview, ReviewVote } from '@/core/contracts/productCommerce';

/** Sends one vote at a time for each review. The vote is shown when the backend has counted it. */
export function useVotes(repository: Pick<ProductCommerceRepository, 'vote'>, show: (review: ProductReview) => void) {
  const underWay = useRef(new Set<string>());
  const [failure, setFailure] = useState<unknown>();
  return {
    failure,
    clearFailure: () => setFailure(undefined),
    async vote({ id }: ProductReview, value: ReviewVote) {
      if (underWay.current.has(id)) return;
      underWay.current.add(id);
      setFailure(undefined);
      try {
        show(await repository.vote(id, value));
      } catch (error) {
        setFailure(error);
      }
      underWay.current.delete(id);
    },
  };
}
