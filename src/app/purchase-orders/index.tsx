/*
 * Lists purchase orders; a single one opens under buy-for-me/orders.
 */
import { gated } from '@/features/auth/gated';
import { PurchaseOrderListScreen } from '@/features/procurement/orders/PurchaseOrderListScreen';

export default gated('/purchase-orders', PurchaseOrderListScreen);
