export { PaymentGuaranteeScreen as default } from '@/features/payments/PaymentGuaranteeScreen';
