export { default } from '../../after-sales';
