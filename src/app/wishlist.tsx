export { WishlistScreen as default } from '@/features/catalog/wishlist/WishlistScreen';
