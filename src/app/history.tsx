/*
 * The address member-center/browse-record re-exports this gated browsing history.
 */
import { gated } from '@/features/auth/gated';
import { BrowsingHistoryScreen } from '@/features/account/history/BrowsingHistoryScreen';

export default gated('/history', BrowsingHistoryScreen);
