export { default } from './affiliate';
