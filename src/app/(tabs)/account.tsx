export { AccountHomeScreen as default } from '@/features/account/home/AccountHomeScreen';
