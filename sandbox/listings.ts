// The products of the marketplaces: photographed ones, similar ones, and some in every category.
import { CATALOG_SEED } from '@/backend/mock/seeds/catalog';

import { LEAVES } from './categories';
import { type Kind, kindsWith } from './options';
import { PHOTOGRAPHED } from './photographed';

export interface Listing {
  slug: string;
  title: string;
  titleZh: string;
  category: string;
  /** Which picture to show: the slug of a photographed product, or the code of a category. */
  subject: string;
  priceMinor: number;
  rating: number;
  stockQuantity: number;
  tags: string[];
  kinds: Kind[];
}

/** Other brands of the same product, with long titles. Each product has three of them. */
const MAKERS: [before: string, after: string, beforeZh: string, afterZh: string, percent: number][] = [
  ['Best-Selling', 'Factory Direct, New Batch, Ships within 48 Hours', '热销爆款', '工厂直发 48小时内发货', 84],
  ['Premium', 'Selected Quality in a Gift Box, with a Note If You Like', '甄选优品', '精工细作 礼盒装 可附贺卡', 155],
  ['Everyday', 'Sturdy and Light, for Home, School and Travel', '日用平价', '结实轻便 家用学生旅行', 62],
  ['New-Season', 'Fresh Design of This Year, Limited First Run', '当季新品', '今年新设计 首批限量', 112],
  ['Workshop', 'Made in Small Numbers by a Family in Zhejiang', '手作工坊', '浙江家庭小作坊 少量制作', 138],
  ['Wholesale', 'Lower Price from Ten Pieces, Mixed Colours Possible', '批发', '十件起批 可混色', 55],
  ['Travel-Size', 'Smaller and Lighter, Fits into Any Suitcase', '便携款', '更小更轻 行李箱好收纳', 76],
  ['Improved', 'Second Edition with Better Materials and Packing', '升级款', '第二代 用料与包装升级', 104],
];

const photographed: Listing[] = CATALOG_SEED.map(({ slug, title, priceMinor, rating, stockQuantity, tags, variants }) => {
  const { category, more, titleZh } = PHOTOGRAPHED.get(slug)!;
  const values = variants.map(({ value }) => value);
  const kinds = kindsWith([variants[0]!.name, ...values]);
  return { slug, title: `${title}, ${more}`, titleZh, category, subject: slug, priceMinor, rating, stockQuantity, tags, kinds };
});

const drawn: Listing[] = LEAVES.filter(({ nameEn }) => !photographed.some(({ category }) => category === nameEn)).map(
  ({ category, nameEn, nameZh }, index) => ({
    slug: category.slug,
    title: nameEn,
    titleZh: nameZh,
    category: nameEn,
    subject: category.code,
    priceMinor: 290 + ((index * 37) % 90) * 100,
    rating: 4 + (index % 10) / 10,
    stockQuantity: 5 + ((index * 13) % 80),
    tags: category.path.map((name) => name.toLowerCase()),
    kinds: kindsWith(['Version', 'Standard', 'Plus']),
  }),
);

const variations = [0, 3, 6].flatMap((round) =>
  [...photographed, ...drawn].map((listing, index) => {
    const [before, after, beforeZh, afterZh, percent] = MAKERS[(index + round) % MAKERS.length]!;
    return {
      ...listing,
      slug: `${before.toLowerCase()}-${listing.slug}`,
      title: `${before} ${listing.title.split(',')[0]}, ${after}`,
      titleZh: `${beforeZh} ${listing.titleZh.split(' ')[0]} ${afterZh}`,
      priceMinor: Math.round((listing.priceMinor * percent) / 100),
      tags: percent < 70 ? [...listing.tags, 'clearance'] : listing.tags,
      rating: Math.max(3, Math.round(listing.rating * 10 - percent / 20) / 10),
    };
  }),
);

export const LISTINGS: Listing[] = [...photographed, ...variations];
