import { mobileRepositories } from '@/backend/app/repositories';
import { SupportConversationScreen } from '@/features/account/messages/SupportConversationScreen';
import { SystemMessagesScreen } from '@/features/account/messages/SystemMessagesScreen';
import { useParams } from '@/ui/hooks/useParams';

/** The messages of the shop, or with `?channel=consult` the conversation with its support. */
export function MessageCenterScreen({ repository = mobileRepositories.messaging }) {
  const { channel } = useParams('channel');
  const Screen = channel === 'consult' ? SupportConversationScreen : SystemMessagesScreen;
  return <Screen repository={repository} />;
}
