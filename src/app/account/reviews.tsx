/*
 * Exports the customer's own reviews screen, wrapped by gated.
 */
import { gated } from '@/features/auth/gated';
import { OwnReviewsScreen } from '@/features/account/entry/OwnReviewsScreen';

export default gated('/account/reviews', OwnReviewsScreen);
