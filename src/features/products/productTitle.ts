import type { Product } from '@/core/contracts/catalog';
import type { Language } from '@/core/rules/texts';

/** The sources write Chinese; who reads English sees the English title wherever the shop has one. */
export const inLanguage = (product: Product, locale: Language): Product =>
  locale === 'en' && product.titleEn ? { ...product, title: product.titleEn } : product;
