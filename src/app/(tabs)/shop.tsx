export { ShopScreen as default } from '@/features/catalog/shop/ShopScreen';
