export { AboutScreen as default } from '@/features/help/AboutScreen';
