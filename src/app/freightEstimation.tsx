export { FreightEstimateScreen as default } from '@/features/parcels/estimate/FreightEstimateScreen';
