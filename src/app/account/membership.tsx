/*
 * Passes the membership screen to gated with this route's own path.
 */
import { gated } from '@/features/auth/gated';
import { MembershipScreen } from '@/features/account/entry/MembershipScreen';

export default gated('/account/membership', MembershipScreen);
