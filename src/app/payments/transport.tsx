/*
 * Shipping payments have their own gated screen, separate from retail payments.
 */
import { gated } from '@/features/auth/gated';
import { ShippingPaymentScreen } from '@/features/payments/ShippingPaymentScreen';

export default gated('/payments/transport', ShippingPaymentScreen);
