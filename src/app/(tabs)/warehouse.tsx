/*
 * Passes the warehouse home screen to gated under the tab's path.
 */
import { gated } from '@/features/auth/gated';
import { WarehouseHomeScreen } from '@/features/warehouse/home/WarehouseHomeScreen';

export default gated('/warehouse', WarehouseHomeScreen);
