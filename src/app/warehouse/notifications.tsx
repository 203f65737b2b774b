export { WarehouseNotificationsRoute as default } from '@/features/warehouse/parcel/WarehousePlaceholderScreen';
