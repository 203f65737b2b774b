/*
 * Passes the shipping addresses screen to gated with this route's path.
 */
import { ShippingAddressesScreen } from '@/features/addresses/ShippingAddressesScreen';
import { gated } from '@/features/auth/gated';

export default gated('/shipping-addresses', ShippingAddressesScreen);
