export { ReviewDetail as default } from '@/features/reviews/ReviewsScreen';
