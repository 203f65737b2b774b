/*
 * Shows the same screen as after-sales/[id], but gives gated this path.
 */
import { AfterSaleDetailScreen } from '@/features/account/afterSales/AfterSaleDetailScreen';
import { gated } from '@/features/auth/gated';

export default gated('/member-center/shop-after-sale/detail', AfterSaleDetailScreen);
