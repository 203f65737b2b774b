/*
 * Passes the new forwarding screen to gated with its full path.
 */
import { gated } from '@/features/auth/gated';
import { NewForwardingScreen } from '@/features/forwarding/NewForwardingScreen';

export default gated('/forwarding/new', NewForwardingScreen);
