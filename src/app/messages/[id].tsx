/*
 * The thread gives gated the message center's path, without the id.
 */
import { MessageThreadScreen } from '@/features/account/messages/MessageThreadScreen';
import { gated } from '@/features/auth/gated';

export default gated('/messages', MessageThreadScreen);
