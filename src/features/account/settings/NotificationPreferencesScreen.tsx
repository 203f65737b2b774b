/*
 * Loads the notification preferences and passes them to the form that edits and saves them. The
 * form is rendered only through the child function of Loaded, so it starts with a loaded list and
 * never has to deal with a missing one.
 */
import { mobileRepositories } from '@/backend/app/repositories';
import type { MessagingRepository } from '@/core/contracts/messaging';
import { NotificationForm } from '@/features/account/settings/NotificationForm';
import { SettingsHeading } from '@/features/account/settings/SettingsHeading';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { useLoad } from '@/ui/hooks/useLoad';
import { Loaded } from '@/ui/Loaded';

/**
 * Asks for just the two methods that the page and its form use, so a test can pass a small object
 * in place of the app's repository.
 */
type Props = { repository?: Pick<MessagingRepository, 'getNotificationPreferences' | 'updateNotificationPreferences'> };

/** Which messages the customer wants, and where. The page exists only in English. */
export function NotificationPreferencesScreen({ repository = mobileRepositories.messaging }: Props) {
  // The arrow function calls the method on the repository, so `this` is kept.
  const preferences = useLoad(['notification preferences'], () => repository.getNotificationPreferences(), { on: 'open' });
  return (
    <VelmoraScreen>
      <VelmoraHeader back title="Notifications" />
      <Loaded
        of={preferences}
        loading="Loading notification preferences…"
        failure="Notification preferences could not be loaded."
      >
        {(loaded) => (
          <>
            <SettingsHeading
              group="MESSAGE DELIVERY"
              title="Notification preferences"
              line="Order and account alerts are mandatory. Marketing and activity alerts are optional."
            />
            <NotificationForm loaded={loaded} repository={repository} />
          </>
        )}
      </Loaded>
    </VelmoraScreen>
  );
}
