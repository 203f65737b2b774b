import { useEffect, useRef, useState } from 'react';
import type { Product } from '@/core/contracts/catalog';
import type { SearchCatalog } from '@/features/search/searchPage';

/**
 * Adds English titles to products that have none. A translation can take many seconds, so the products are shown before,
 * with their own titles. Without a catalogue, the titles stay as they are.
 */
export function useEnglishTitles(products: Product[] | undefined, catalog: SearchCatalog | undefined) {
  const [titles, setTitles] = useState<ReadonlyMap<string, string>>(new Map());
  const asked = useRef(new Set<string>());
  useEffect(() => {
    const isNew = ({ id, titleEn }: Product) => !titleEn && !asked.current.has(id);
    const untitled = catalog?.addEnglishTitles ? (products ?? []).filter(isNew) : [];
    if (untitled.length === 0) return;
    for (const { id } of untitled) asked.current.add(id);
    void catalog?.addEnglishTitles?.(untitled, (more) => setTitles((known) => new Map([...known, ...more])));
  }, [products, catalog]);

  return {
    products: products?.map((product) => {
      const titleEn = product.titleEn ?? titles.get(product.id);
      return titleEn === product.titleEn ? product : { ...product, titleEn };
    }),
    /** Titles that could not be translated are asked for once more. */
    askAgain: () => asked.current.clear(),
  };
}
