/*
 * The detail screen gives gated the list's path, without the id.
 */
import { AfterSaleDetailScreen } from '@/features/account/afterSales/AfterSaleDetailScreen';
import { gated } from '@/features/auth/gated';

export default gated('/after-sales', AfterSaleDetailScreen);
