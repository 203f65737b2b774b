export { default } from '../help-center';
