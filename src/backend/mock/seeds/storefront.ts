/*
 * Supplies the content of the storefront: banners, recommendations, announcements, support
 * channels and branding. The first three are written as rows with both languages side by side,
 * then turned into one finished list per language, in which each text is a plain string. Support
 * channels and branding exist once and are the same for both languages. The lists are built when
 * the module loads, in the order of their rows, and nothing here sorts them.
 */
import type {
  StorefrontAnnouncement,
  StorefrontBanner,
  StorefrontBranding,
  StorefrontRecommendation,
  SupportChannel,
} from '@/core/contracts/content';
import { productImage } from './catalog';
import { inBothLanguages, type Texts } from './languages';

/**
 * The artworks are used in several places: this one is both the logo and the picture of
 * banner_002. Changing a path changes every place that uses it.
 */
const ARTWORK_1 = '/images/velmora/home-1.png';
const ARTWORK_2 = '/images/velmora/home-2.png';
const HEADPHONES = productImage('velmora-wireless-headphones');

// All lists are in display order.

type BannerRow = Omit<StorefrontBanner, 'title' | 'linkType'> & { title: Texts };

/**
 * sortIndex counts separately for each position, so 0 occurs twice: once in 'home_hero' and once
 * in 'home_grid'. The hero banners are banner_001 and then banner_002.
 */
const BANNER_ROWS: BannerRow[] = [
  {
    id: 'banner_001',
    position: 'home_hero',
    title: { en: 'Buy from China, ship worldwide', zh: '从中国购物，运往全球' },
    imageUrl: ARTWORK_2,
    linkUrl: '/shop',
    sortIndex: 0,
  },
  {
    id: 'banner_003',
    position: 'home_grid',
    title: { en: 'New arrivals every week', zh: '每周上新' },
    imageUrl: HEADPHONES,
    linkUrl: '/shop?sort=relevance',
    sortIndex: 0,
  },
  {
    id: 'banner_002',
    position: 'home_hero',
    title: { en: 'Consolidate parcels and save on freight', zh: '合并包裹，节省运费' },
    imageUrl: ARTWORK_1,
    linkUrl: '/freight-estimate',
    sortIndex: 1,
  },
];

/**
 * The title must come after the spread, because it replaces the object with both languages by the
 * string for one. linkType can be a constant since the rows link to paths within the shop; a row
 * with an external address would need its own value.
 */
export const BANNERS = inBothLanguages((locale) =>
  BANNER_ROWS.map((row): StorefrontBanner => ({ ...row, title: row.title[locale], linkType: 'internal' })),
);

/**
 * Leaves out what the map fills in for every row, the slot and the link type, and swaps the two
 * texts for bilingual ones.
 */
type RecommendationRow = Omit<StorefrontRecommendation, 'slot' | 'title' | 'subtitle' | 'linkType'> & {
  title: Texts;
  subtitle: Texts;
};

/**
 * These ids have 19 digits, too many for a JavaScript number to hold exactly, so they must remain
 * strings.
 */
const RECOMMENDATION_ROWS: RecommendationRow[] = [
  {
    id: '7719010000000000011',
    title: { en: 'Popular consolidation essentials', zh: '热门合箱必备商品' },
    subtitle: { en: 'Curated by the Velmora storefront team', zh: '由 Velmora 商城团队精选' },
    imageUrl: HEADPHONES,
    linkUrl: '/shop?sort=relevance',
    referenceId: '7719020000000000011',
    sortIndex: 0,
    publishedAt: '2026-07-19T09:00:00.000Z',
  },
  {
    id: '7719010000000000012',
    title: { en: "See this week's storefront picks", zh: '查看本周商城精选' },
    subtitle: { en: 'Fresh recommendations for international shoppers', zh: '面向国际购物用户的新鲜推荐' },
    imageUrl: ARTWORK_2,
    linkUrl: '/shop',
    sortIndex: 1,
    publishedAt: '2026-07-19T10:00:00.000Z',
  },
];

export const RECOMMENDATIONS = inBothLanguages((locale) =>
  RECOMMENDATION_ROWS.map((row): StorefrontRecommendation => ({
    ...row,
    slot: 'HOME_FEATURED',
    title: row.title[locale],
    subtitle: row.subtitle[locale],
    linkType: 'internal',
  })),
);

type AnnouncementRow = Omit<StorefrontAnnouncement, 'title' | 'body'> & { title: Texts; body: Texts };

/**
 * Higher priority comes first, 10 before 5. The second announcement has no endsAt, so it carries
 * no end date, while the first is limited to one month.
 */
const ANNOUNCEMENT_ROWS: AnnouncementRow[] = [
  {
    id: 'announcement_001',
    title: { en: 'Mid-season shipping promotion', zh: '季中运费优惠' },
    body: {
      en: 'Enjoy reduced consolidation fees on parcels shipped this month.',
      zh: '本月合箱寄出的包裹享受合箱费减免。',
    },
    priority: 10,
    startsAt: '2026-07-01T00:00:00.000Z',
    endsAt: '2026-08-01T00:00:00.000Z',
    publishedAt: '2026-07-01T00:00:00.000Z',
  },
  {
    id: 'announcement_002',
    title: { en: 'Customs guidance updated', zh: '海关指引已更新' },
    body: {
      en: 'Please review the latest restricted item guidance before submitting parcels.',
      zh: '提交包裹前请查看最新的限运商品指引。',
    },
    priority: 5,
    publishedAt: '2026-06-20T00:00:00.000Z',
  },
];

/**
 * endsAt passes through the spread, so a row without it yields an announcement without that key.
 */
export const ANNOUNCEMENTS = inBothLanguages((locale) =>
  ANNOUNCEMENT_ROWS.map((row): StorefrontAnnouncement => ({
    ...row,
    title: row.title[locale],
    body: row.body[locale],
  })),
);

/**
 * sortIndex repeats the position in the array, so update both when a channel is moved. Working
 * hours are display text without a time zone.
 */
export const SUPPORT_CHANNELS: SupportChannel[] = [
  {
    id: 'support_001',
    channelType: 'whatsapp',
    label: 'WhatsApp',
    value: '+1 213-555-0188',
    iconUrl: '',
    workingHours: 'Mon–Sun 09:00–21:00',
    region: 'Global',
    sortIndex: 0,
  },
  {
    id: 'support_002',
    channelType: 'email',
    label: 'Email',
    value: 'support@velmora.example',
    iconUrl: '',
    workingHours: '24/7',
    region: 'Global',
    sortIndex: 1,
  },
  {
    id: 'support_003',
    channelType: 'wechat',
    label: 'WeChat',
    value: 'velmora-support',
    iconUrl: '',
    workingHours: 'Mon–Fri 09:00–18:00',
    region: 'CN',
    sortIndex: 2,
  },
];

/**
 * The login texts are plain English strings; the subtitle repeats the English title of banner_001
 * and has to be changed separately.
 */
export const BRANDING: StorefrontBranding = {
  logoUrl: ARTWORK_1,
  faviconUrl: '/favicon.ico',
  themeColor: '#F5A623',
  loginBackgroundUrl: ARTWORK_2,
  loginTitle: 'Welcome to Velmora',
  loginSubtitle: 'Buy from China, ship worldwide',
  footerLinks: [
    { label: 'Privacy', url: '/privacy' },
    { label: 'Prohibited items', url: '/terms/prohibited' },
    { label: 'Disclaimer', url: '/terms/disclaimer' },
    { label: 'Help center', url: '/help-center' },
  ],
};
