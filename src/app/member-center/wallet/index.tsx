export { default } from '../../wallet';
