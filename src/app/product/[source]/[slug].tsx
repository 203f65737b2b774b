export { default } from '../[slug]';
