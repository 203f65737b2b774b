/*
 * The message center and a single thread share the path '/messages'.
 */
import { MessageCenterScreen } from '@/features/account/messages/MessageCenterScreen';
import { gated } from '@/features/auth/gated';

export default gated('/messages', MessageCenterScreen);
