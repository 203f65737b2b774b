/*
 * Decides whether a status page should replace the cart, and draws that page. `cartStatus` reduces
 * the page state to one status, and `CartStatusPage` uses it to look up both the texts and the
 * actions.
 */
import { texts } from '@/core/rules/texts';
import type { CartPageState } from '@/features/cart/cartPage';
import { FlowFeedback } from '@/ui/commerce/FlowFeedback';
import { useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';

type CartStatus = 'updating' | 'loading' | 'failed' | 'review';

type Situation = Pick<CartPageState, 'busy' | 'isUpdating' | 'isEmptied' | 'needsReview'> & {
  loading: boolean;
  error: string | null;
  isEmpty: boolean;
};

/** The status to show in place of the cart, or undefined to show the cart. */
export function cartStatus({ loading, error, isEmpty, ...page }: Situation): CartStatus | undefined {
  // The order of the checks sets the priority. A running update comes first, so it hides a pending
  // review until it is done.
  if (page.isUpdating) return 'updating';
  // a cart that was just emptied keeps its page, which offers an undo
  const isWithoutLines = isEmpty && !page.isEmptied;
  // Loading and errors replace the page just when there are no lines to show. With lines in the
  // cart, a reload or a failed load leaves them visible, and so does an action that keeps the page
  // busy.
  if (loading && !page.busy && isWithoutLines) return 'loading';
  if (error && isWithoutLines) return 'failed';
  return page.needsReview ? 'review' : undefined;
}

type Props = { status: CartStatus; error: string | null; onReload(): void; onReviewed(): void };

export function CartStatusPage({ status, error, onReload, onReviewed }: Props) {
  const { title } = useTexts(TEXTS);
  // Spread after `COPY`, so the description of `failed` replaces the empty one there with the
  // actual error. For `review`, going back counts as reviewed too, since both ways call
  // `onReviewed`.
  const ways = {
    updating: { busy: true, onAction: goHome },
    loading: { busy: true, onAction: goHome },
    failed: { description: error ?? '', action: 'Try again', onAction: onReload, onBack: goHome },
    review: { action: 'Review cart', onAction: onReviewed, onBack: onReviewed },
  };
  return <FlowFeedback page={title} {...COPY[status]} {...ways[status]} />;
}

const goHome = () => openPage('/');

const TEXTS = texts({ title: ['Shopping Cart', '购物车'] });

// These texts exist only in English, like all status pages of a purchase.
const COPY = {
  updating: {
    status: 'Updating',
    title: 'Updating quantity',
    description: 'Checking available stock and recalculating your cart.',
  },
  loading: {
    status: 'Loading',
    title: 'Loading your cart',
    description: 'Checking saved items, current prices and availability.',
  },
  failed: { status: 'Needs attention', title: 'Could not load your cart', description: '' },
  review: {
    status: 'Review required',
    title: 'Review your cart',
    description: 'A price or available quantity has changed. Review the updated item before checking out.',
  },
};
