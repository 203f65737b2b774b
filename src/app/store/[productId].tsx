export { StoreScreen as default } from '@/features/catalog/store/StoreScreen';
