import { PaymentGuaranteeScreen } from '@/features/payments/PaymentGuaranteeScreen';

export default function Route() {
  return <PaymentGuaranteeScreen />;
}
