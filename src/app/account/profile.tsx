/*
 * Passes the profile screen to gated with this route's own path.
 */
import { gated } from '@/features/auth/gated';
import { ProfileScreen } from '@/features/account/entry/ProfileScreen';

export default gated('/account/profile', ProfileScreen);
