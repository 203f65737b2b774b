/*
 * Passes the forwarding screen to gated with the path '/forwarding'.
 */
import { gated } from '@/features/auth/gated';
import { ForwardingScreen } from '@/features/forwarding/ForwardingScreen';

export default gated('/forwarding', ForwardingScreen);
