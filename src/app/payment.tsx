/*
 * The path given to gated has a placeholder for the orderId query.
 */
import { gated } from '@/features/auth/gated';
import { RetailPaymentRoute } from '@/features/payments/RetailPaymentRoute';

export default gated('/payment?orderId=[orderId]', RetailPaymentRoute);
