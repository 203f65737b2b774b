export { LocationScreen as default } from '@/features/auth/onboarding/LocationScreen';
