export { ShippingServiceScreen as default } from '@/features/help/shipping/ShippingServiceScreen';
