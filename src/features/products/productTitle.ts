import type { Product } from '@/core/contracts/catalog';
import type { Language } from '@/core/rules/texts';
import { useLanguage } from '@/ui/hooks/useTexts';

/**
 * The title in the customer's language. The marketplaces have
 * Chinese titles, and some products also have an English one.
 */
export const inLanguage = <P extends Product>(product: P, language: Language): P =>
  language === 'en' && product.titleEn ? { ...product, title: product.titleEn } : product;

/** Products with their titles in the customer's language. */
export function useTranslated(products: Product[]): Product[] {
  const language = useLanguage();
  return products.map((product) => inLanguage(product, language));
}

/** In search results, a title that exists only in Chinese is marked as such for English readers. */
export function displayProductTitle({ title, titleEn }: Pick<Product, 'title' | 'titleEn'>, language: Language): string {
  if (language !== 'en') return title;
  if (titleEn?.trim()) return titleEn;
  return /[\u3400-\u9FFF]/.test(title) ? `Original title: ${title}` : title;
}
