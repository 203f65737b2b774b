/*
 * Passes the warehouse item detail to gated, with [id] as placeholder.
 */
import { gated } from '@/features/auth/gated';
import { WarehouseItemDetailScreen } from '@/features/warehouse/parcel/WarehouseItemDetailScreen';

export default gated('/warehouse/[id]', WarehouseItemDetailScreen);
