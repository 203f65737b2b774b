export { default } from '../wishlist';
