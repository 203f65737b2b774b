// The products of the marketplaces: photographed ones, similar ones, and some in every category.
import { CATALOG_SEED } from '@/backend/mock/seeds/catalog';

import { LEAVES } from './categories';
import { both } from './languages';
import { MERCHANDISE } from './merchandise';
import { type Kind, kindsWith } from './options';
import { PHOTOGRAPHED } from './photographed';

export interface Listing {
  slug: string;
  title: string;
  titleZh: string;
  /** What it is, in a few words. */
  name: string;
  nameZh: string;
  category: string;
  /** Which picture to show: the slug of a photographed product, maybe with a colour, or of a category. */
  subject: string;
  priceMinor: number;
  rating: number;
  stockQuantity: number;
  tags: string[];
  kinds: Kind[];
}

const photographed: Listing[] = CATALOG_SEED.map(({ slug, title, priceMinor, rating, stockQuantity, tags, variants }) => {
  const { category, more, titleZh } = PHOTOGRAPHED.get(slug)!;
  const values = variants.map(({ value }) => value);
  const kinds = kindsWith([variants[0]!.name, ...values]);
  const names = { title: `${title}, ${more}`, titleZh, name: title, nameZh: titleZh.split(' ')[0]! };
  return { ...names, slug, category, subject: slug, priceMinor, rating, stockQuantity, tags, kinds };
});

const others: Listing[] = MERCHANDISE.map(({ options, ...goods }, index) => {
  const [slug = '', color] = goods.subject.split('.');
  const original = photographed.find((listing) => listing.slug === slug);
  return {
    ...goods,
    slug: goods.subject.replace('.', '-'),
    category: original?.category ?? LEAVES.find(({ category }) => category.slug === slug)!.nameEn,
    rating: 4 + ((index * 7) % 10) / 10,
    stockQuantity: 5 + ((index * 13) % 80),
    tags: [...(original?.tags ?? []), ...(index % 6 === 5 ? ['clearance'] : [])],
    kinds: original
      ? original.kinds.map(([name, ...values]) => [name, ...values.filter((value) => value.toLowerCase() !== color)])
      : [options],
  };
});

/** Neighbours in a list come from different categories. */
const mixed = others
  .map((listing, index) => ({ listing, place: (index * 67) % 211 }))
  .sort((a, b) => a.place - b.place)
  .map(({ listing }) => listing);

export const LISTINGS: Listing[] = [...photographed, ...mixed];

for (const { title, titleZh, name, nameZh } of LISTINGS) {
  both(title, titleZh);
  both(name, nameZh);
}
