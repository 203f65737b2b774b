/*
 * The parcel list is WarehouseShipmentsScreen, and gated receives '/parcels' for it.
 */
import { gated } from '@/features/auth/gated';
import { WarehouseShipmentsScreen } from '@/features/parcels/list/WarehouseShipmentsScreen';

export default gated('/parcels', WarehouseShipmentsScreen);
