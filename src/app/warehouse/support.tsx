export { WarehouseSupportRoute as default } from '@/features/warehouse/parcel/WarehousePlaceholderScreen';
