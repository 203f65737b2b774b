export { default } from './freight-estimate';
