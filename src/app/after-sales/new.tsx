/*
 * Unlike the detail route, this one gives gated its full path.
 */
import { CreateAfterSaleScreen } from '@/features/account/afterSales/CreateAfterSaleScreen';
import { gated } from '@/features/auth/gated';

export default gated('/after-sales/new', CreateAfterSaleScreen);
