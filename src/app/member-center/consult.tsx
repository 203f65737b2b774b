/*
 * Passes the support conversation screen to gated with this route's path.
 */
import { SupportConversationScreen } from '@/features/account/messages/SupportConversationScreen';
import { gated } from '@/features/auth/gated';

export default gated('/member-center/consult', SupportConversationScreen);
