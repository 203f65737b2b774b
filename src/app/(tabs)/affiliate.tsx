/*
 * The activity tab and member-center/agent re-export this same gated dashboard.
 */
import { AffiliateDashboardScreen } from '@/features/account/affiliate/AffiliateDashboardScreen';
import { gated } from '@/features/auth/gated';

export default gated('/affiliate', AffiliateDashboardScreen);
