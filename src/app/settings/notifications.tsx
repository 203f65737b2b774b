/*
 * Passes the notification preferences screen to gated with this route's own path.
 */
import { gated } from '@/features/auth/gated';
import { NotificationPreferencesScreen } from '@/features/account/settings/NotificationPreferencesScreen';

export default gated('/settings/notifications', NotificationPreferencesScreen);
