export { HelpArticleScreen as default } from '@/features/help/HelpArticleScreen';
