import type { Product } from '@/core/contracts/catalog';
import type { ContentLocale } from '@/core/contracts/content';

/** The sources write Chinese; who reads English sees the English title wherever the shop has one. */
export const inLanguage = (product: Product, locale: ContentLocale): Product =>
  locale === 'en' && product.titleEn ? { ...product, title: product.titleEn } : product;
