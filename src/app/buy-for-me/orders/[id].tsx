/*
 * Gives gated '/purchase-orders/[id]', which differs from this route's own address.
 */
import { gated } from '@/features/auth/gated';
import { PurchaseOrderDetailScreen } from '@/features/procurement/orders/PurchaseOrderDetailScreen';

export default gated('/purchase-orders/[id]', PurchaseOrderDetailScreen);
