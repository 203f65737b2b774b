/*
 * Exports the followed stores screen as gated returns it.
 */
import { gated } from '@/features/auth/gated';
import { FollowedStoresScreen } from '@/features/account/entry/FollowedStoresScreen';

export default gated('/account/stores', FollowedStoresScreen);
