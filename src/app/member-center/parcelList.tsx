export { default } from './packageList';
