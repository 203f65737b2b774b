export { CategoryRoute as default } from '@/features/catalog/shop/ShopScreen';
