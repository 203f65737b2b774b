export { default } from '../help-center/[slug]';
