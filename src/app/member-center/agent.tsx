export { default } from '../(tabs)/affiliate';
