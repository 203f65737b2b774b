/*
 * The path keeps [id] as a placeholder, not an actual order id.
 */
import { gated } from '@/features/auth/gated';
import { OrderDetailScreen } from '@/features/orders/OrderDetailScreen';

export default gated('/orders/[id]', OrderDetailScreen);
