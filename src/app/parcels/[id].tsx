/*
 * The parcel detail gives gated the list's path, without the id.
 */
import { gated } from '@/features/auth/gated';
import { ParcelDetailScreen } from '@/features/parcels/ParcelDetailScreen';

export default gated('/parcels', ParcelDetailScreen);
