export { default } from '../../wallet/records';
