export { AiScreen as default } from '@/features/assistant/AiScreen';
