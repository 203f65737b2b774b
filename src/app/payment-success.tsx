export { PaymentSuccessRoute as default } from '@/features/payments/PaymentSuccessRoute';
