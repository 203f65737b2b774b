export { default } from '../../wallet/coupons';
