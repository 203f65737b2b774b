// The texts and products on the home and search screens.
import type { Language } from '@/core/rules/texts';

import { goods } from './goods';

type Texts = Record<Language, string>;

/** `picture` names a product whose photograph is shown. */
interface Entry {
  slot: string;
  title: Texts;
  subtitle?: Texts;
  linkUrl: string;
  linkType?: string;
  picture: string;
}

const TRENDS: [keyword: string, en: string, zh: string, picture: string][] = [
  ['sneakers', 'Canvas sneakers', '帆布鞋', 'classic-canvas-sneakers'],
  ['keyboard', 'Mechanical keyboards', '机械键盘', 'compact-mechanical-keyboard'],
  ['coffee', 'Pour-over coffee', '手冲咖啡', 'ceramic-pour-over-set'],
  ['storage', 'Storage that stacks', '可叠放收纳', 'stackable-storage-crates'],
  ['travel', 'Small things for long trips', '旅行小物', 'magnetic-wireless-power-bank'],
  ['camp', 'Camping light', '轻量露营', 'solar-camp-lantern'],
];

export const recommendations = (): Entry[] => [
  ...TRENDS.map(([keyword, en, zh, picture]) => ({
    slot: 'HOME_SEARCH_TRENDS',
    title: { en, zh },
    linkUrl: `/search?q=${keyword}`,
    picture,
  })),
  {
    slot: 'HOME_STORIES',
    title: { en: 'Your first order,\nstep by step', zh: '第一次下单，\n一步一步来' },
    subtitle: { en: 'From a link to your door', zh: '从链接到家门口' },
    linkUrl: '/help-center/beginners-guide',
    picture: 'utility-crossbody-bag',
  },
  {
    slot: 'HOME_STORIES',
    title: { en: 'Why you pay twice', zh: '为什么要付两次款' },
    linkUrl: '/help-center/pay-twice',
    picture: 'minimal-wall-clock',
  },
  {
    slot: 'HOME_STORIES',
    title: { en: 'A desk\nthat stays tidy', zh: '始终整洁的\n书桌' },
    subtitle: { en: 'Six ideas for small rooms', zh: '小房间的六个点子' },
    linkUrl: '/search?q=workspace',
    picture: 'modular-desk-organizer',
  },
  {
    slot: 'HOME_STORIES',
    title: { en: 'The cup of the month', zh: '本月之选' },
    linkUrl: productPath('ceramic-pour-over-set'),
    picture: 'ceramic-pour-over-set',
  },
  {
    slot: 'HOME_STORIES',
    title: { en: 'A weekend\noutdoors', zh: '去户外\n过周末' },
    subtitle: { en: 'What fits into one bag', zh: '一个包就装得下' },
    linkUrl: '/search?q=camp',
    picture: 'solar-camp-lantern',
  },
  {
    slot: 'HOME_STORIES',
    title: { en: 'Who we are', zh: '关于我们' },
    linkUrl: 'https://www.velmora.example/about',
    linkType: 'EXTERNAL',
    picture: 'everyday-overshirt',
  },
];

function productPath(slug: string): string {
  return `/product/${slug}-${goods().find((good) => good.slug === slug)?.id}`;
}
