/*
 * The address member-center/shop-after-sale re-exports this list, with the same path.
 */
import { AfterSaleListScreen } from '@/features/account/afterSales/AfterSaleListScreen';
import { gated } from '@/features/auth/gated';

export default gated('/after-sales', AfterSaleListScreen);
