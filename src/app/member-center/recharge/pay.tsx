export { default } from '../../wallet/recharge';
