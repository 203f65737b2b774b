/*
 * The gated screen for a new shipment comes from the shipment checkout.
 */
import { gated } from '@/features/auth/gated';
import { NewShipmentScreen } from '@/features/shipment/checkout/ShipmentCheckoutScreen';

export default gated('/consolidations/new', NewShipmentScreen);
