export { default } from '../history';
