import { gated } from '@/features/auth/gated';
import { ConsolidationScreen } from '@/features/shipment/checkout/ShipmentCheckoutScreen';

export default gated('/consolidations/new', ConsolidationScreen);
