/*
 * Passes the order list to gated with the path '/orders'.
 */
import { gated } from '@/features/auth/gated';
import { OrdersScreen } from '@/features/orders/OrdersScreen';

export default gated('/orders', OrdersScreen);
