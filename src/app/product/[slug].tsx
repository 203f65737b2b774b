export { ProductScreen as default } from '@/features/catalog/product/ProductScreen';
export { generateStaticParams } from '@/features/catalog/product/staticParams';
