export { LaunchIllustrationScreen as default } from '@/features/auth/onboarding/LaunchIllustrationScreen';
