// The products of the marketplaces: photographed ones, similar ones, and some in every category.
import { CATALOG_SEED } from '@/backend/mock/seeds/catalog';

import { LEAVES } from './categories';
import { hasPhoto } from './drawings';
import { both } from './languages';
import { COLORS, type Kind, kindsWith } from './options';
import { PHOTOGRAPHED } from './photographed';
import { singular, titleOf } from './titles';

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

/** The prices of other sellers of the same product, in percent. */
const PRICES = [84, 155, 62, 112, 138, 55, 76, 104];

const photographed: Listing[] = CATALOG_SEED.map(({ slug, title, priceMinor, rating, stockQuantity, tags, variants }) => {
  const { category, more, titleZh } = PHOTOGRAPHED.get(slug)!;
  const values = variants.map(({ value }) => value);
  const kinds = kindsWith([variants[0]!.name, ...values]);
  const names = { title: `${title}, ${more}`, titleZh, name: title, nameZh: titleZh.split(' ')[0]! };
  return { ...names, slug, category, subject: slug, priceMinor, rating, stockQuantity, tags, kinds };
});

const drawn: Listing[] = LEAVES.filter(({ nameEn }) => !photographed.some(({ category }) => category === nameEn)).map(
  ({ category, nameEn, nameZh }, index) => ({
    slug: category.slug,
    title: nameEn,
    titleZh: nameZh,
    name: singular(nameEn),
    nameZh,
    category: nameEn,
    subject: category.slug,
    // most things are cheap
    priceMinor: 190 + Math.round(((index * 37) % 90) ** 2 * 1.1),
    rating: 4 + (index % 10) / 10,
    stockQuantity: 5 + ((index * 13) % 80),
    tags: category.path.map((name) => name.toLowerCase()),
    kinds: kindsWith(['Version', 'Standard', 'Plus']),
  }),
);

const variations = [0, 3, 6].flatMap((round, place) =>
  [...photographed, ...drawn].map((listing, index) => {
    const percent = PRICES[(index + round) % PRICES.length]!;
    const root = LEAVES.find(({ nameEn }) => nameEn === listing.category)!.root;
    return {
      ...listing,
      ...titleOf(listing, root, index + round * 7),
      ...inOtherColor(listing, place),
      slug: `${listing.slug}-${round + 2}`,
      priceMinor: Math.round((listing.priceMinor * percent) / 100),
      tags: percent < 70 ? [...listing.tags, 'clearance'] : listing.tags,
      rating: Math.max(3, Math.round(listing.rating * 10 - percent / 20) / 10),
    };
  }),
);

/** Other sellers show the product in another of its colours. */
function inOtherColor({ subject, kinds }: Listing, place: number): Pick<Listing, 'subject' | 'kinds'> {
  const color = kinds.some(([, first]) => first === 'As shown') ? COLORS[place] : undefined;
  const photo = `${subject}.${color?.toLowerCase()}`;
  return color && hasPhoto(photo) ? { subject: photo, kinds: kinds.map((kind) => without(kind, color)) } : { subject, kinds };
}

function without([name, ...values]: Kind, color: string): Kind {
  return [name, ...values.filter((value) => value !== color)];
}

/** Each product has a picture of its own: a shop with copies looks poorer than a smaller one. */
export const LISTINGS: Listing[] = [...photographed, ...variations].filter(
  ({ subject }, index, all) => all.findIndex((other) => other.subject === subject) === index,
);

for (const { title, titleZh, name, nameZh } of LISTINGS) {
  both(title, titleZh);
  both(name, nameZh);
}
