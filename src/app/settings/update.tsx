export { AppUpdateScreen as default } from '@/features/update/AppUpdateScreen';
