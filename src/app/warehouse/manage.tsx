/*
 * The whole page is the retail fulfillment section, wrapped by gated.
 */
import { gated } from '@/features/auth/gated';
import { RetailFulfillmentSection } from '@/features/warehouse/retail/RetailFulfillmentSection';

export default gated('/warehouse/manage', RetailFulfillmentSection);
