export { PreferenceScreen as default } from '@/features/auth/onboarding/PreferenceScreen';
