/*
 * The tab's component is what closingTab returns for the shop screen.
 */
import { ShopScreen } from '@/features/catalog/shop/ShopScreen';
import { closingTab } from '@/shell/closingTab';

export default closingTab(ShopScreen);
