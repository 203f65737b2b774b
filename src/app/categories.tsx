export { CategoryDirectoryScreen as default } from '@/features/catalog/directory/CategoryDirectoryScreen';
