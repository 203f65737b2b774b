// The texts and products on the home and search screens.
import type { Language } from '@/core/rules/texts';

import { goodOf } from './goods';

/**
 * One text for each language. A title that lacks a language doesn't compile.
 */
type Texts = Record<Language, string>;

/** `picture` names a photograph, as `pictureOf` does. */
interface Entry {
  slot: string;
  title: Texts;
  subtitle?: Texts;
  link: Texts;
  /**
   * Set where the link leaves the app, as for "Who we are" with 'EXTERNAL'. The other entries
   * leave it out.
   */
  linkType?: string;
  picture: string;
}

/**
 * For links that are the same in every language, such as help pages.
 */
const same = (path: string): Texts => ({ en: path, zh: path });

/** Customers see these words in the search field. */
const search = (en: string, zh: string): Texts => ({ en: `/search?q=${en}`, zh: `/search?q=${encodeURIComponent(zh)}` });

/**
 * The title and the words searched for are separate: "Canvas sneakers" searches for "sneakers".
 * The English word goes into the address as it is, so choose one that needs no encoding; the
 * Chinese one is encoded.
 */
const TRENDS: [en: string, zh: string, link: Texts, picture: string][] = [
  ['Canvas sneakers', '帆布鞋', search('sneakers', '帆布鞋'), 'classic-canvas-sneakers.black'],
  ['Mechanical keyboards', '机械键盘', search('keyboard', '机械键盘'), 'compact-mechanical-keyboard.sage'],
  ['Pour-over coffee', '手冲咖啡', search('coffee', '咖啡'), 'ceramic-pour-over-set.charcoal'],
  ['Storage that stacks', '可叠放收纳', search('storage', '收纳'), 'stackable-storage-crates.black'],
  ['Small items for long trips', '旅行小物', search('travel', '旅行'), 'portable-gan-charger.sage'],
  ['Light camping gear', '轻量露营', search('camp', '露营'), 'camping-tents'],
];

/**
 * A function and not a constant, so that the product's id is looked up when the entries are asked
 * for and not while the modules load. The trends come first, in the order of their rows, then the
 * stories.
 */
export const recommendations = (): Entry[] => [
  ...TRENDS.map(([en, zh, link, picture]) => ({ slot: 'HOME_SEARCH_TRENDS', title: { en, zh }, link, picture })),
  {
    slot: 'HOME_STORIES',
    title: { en: 'Your first order,\nstep by step', zh: '第一次下单，\n一步一步来' },
    subtitle: { en: 'From a link to your door', zh: '从链接到家门口' },
    link: same('/help-center/beginners-guide'),
    picture: 'mobile-phone-stands',
  },
  {
    slot: 'HOME_STORIES',
    title: { en: 'Why you pay twice', zh: '为什么要付两次款' },
    link: same('/help-center/pay-twice'),
    picture: 'chinese-new-year-red-envelopes',
  },
  {
    slot: 'HOME_STORIES',
    title: { en: 'A desk\nthat stays tidy', zh: '始终整洁的\n书桌' },
    subtitle: { en: 'Six ideas for small rooms', zh: '小房间的六个点子' },
    link: search('workspace', '桌面'),
    picture: 'modular-desk-organizer.walnut',
  },
  {
    slot: 'HOME_STORIES',
    title: { en: 'The cup of the month', zh: '本月之选' },
    link: same(productPath('gaiwan-tea-bowls')),
    picture: 'gaiwan-tea-bowls',
  },
  {
    slot: 'HOME_STORIES',
    title: { en: 'A weekend\noutdoors', zh: '去户外\n过周末' },
    subtitle: { en: 'What fits into one bag', zh: '一个包就装得下' },
    link: search('camp', '露营'),
    picture: 'outdoor-travel-backpacks',
  },
  {
    slot: 'HOME_STORIES',
    title: { en: 'Who we are', zh: '关于我们' },
    link: same('https://www.velmora.example/about'),
    linkType: 'EXTERNAL',
    picture: 'chinese-new-year-gift-boxes',
  },
];

function productPath(slug: string): string {
  // The id comes from the goods, so the link stays right if ids change. The slug must be one that
  // `goodOf` finds.
  return `/product/${slug}-${goodOf(slug).id}`;
}
