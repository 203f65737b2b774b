import { homeAssets } from './home';
import { pictures } from './picture';

/** Pictures of each marketplace: a small mark, a larger one, its illustration in the menu and its banner. */
export const marketplaceAssets = {
  VELMORA: pictures({
    icon: homeAssets.mark,
    logo: homeAssets.mark,
    artwork: require('@assets/marketplaces/velmora-artwork.webp'),
  }),
  TAOBAO: pictures({
    icon: require('@assets/marks/marketplaces/taobao.webp'),
    logo: require('@assets/marks/marketplaces/taobao-logo.webp'),
    artwork: require('@assets/marketplaces/taobao-artwork.webp'),
    banner: require('@assets/marketplaces/taobao-banner.webp'),
  }),
  '1688': pictures({
    icon: require('@assets/marks/marketplaces/1688.webp'),
    logo: require('@assets/marks/marketplaces/1688-logo.webp'),
    artwork: require('@assets/marketplaces/1688-artwork.webp'),
    banner: require('@assets/marketplaces/1688-banner.webp'),
  }),
  WEIDIAN: pictures({
    icon: require('@assets/marks/marketplaces/weidian.webp'),
    logo: require('@assets/marks/marketplaces/weidian-logo.webp'),
    artwork: require('@assets/marketplaces/weidian-artwork.webp'),
    banner: require('@assets/marketplaces/weidian-banner.webp'),
  }),
  JD: pictures({
    icon: require('@assets/marks/marketplaces/jd.webp'),
    logo: require('@assets/marks/marketplaces/jd-logo.webp'),
    artwork: require('@assets/marketplaces/jd-artwork.webp'),
    banner: require('@assets/marketplaces/jd-banner.webp'),
  }),
  POIZON: pictures({
    icon: require('@assets/marks/marketplaces/poizon.webp'),
    logo: require('@assets/marks/marketplaces/poizon-logo.webp'),
    artwork: require('@assets/marketplaces/poizon-artwork.webp'),
    banner: require('@assets/marketplaces/poizon-banner.webp'),
  }),
  DOUYIN: pictures({
    icon: require('@assets/marks/marketplaces/douyin.webp'),
    logo: require('@assets/marks/marketplaces/douyin-logo.webp'),
    artwork: require('@assets/marketplaces/douyin-artwork.webp'),
    banner: require('@assets/marketplaces/douyin-banner.webp'),
  }),
  PINDUODUO: pictures({
    icon: require('@assets/marks/marketplaces/pinduoduo.webp'),
    logo: require('@assets/marks/marketplaces/pinduoduo-logo.webp'),
    artwork: require('@assets/marketplaces/pinduoduo-artwork.webp'),
    banner: require('@assets/marketplaces/pinduoduo-banner.webp'),
  }),
  XIAOHONGSHU: pictures({
    icon: require('@assets/marks/marketplaces/xiaohongshu.webp'),
    logo: require('@assets/marks/marketplaces/xiaohongshu-logo.webp'),
    artwork: require('@assets/marketplaces/xiaohongshu-artwork.webp'),
    banner: require('@assets/marketplaces/xiaohongshu-banner.webp'),
  }),
};

/** Pictures of the quick links on Home. */
export const linkAssets = pictures({
  categories: require('@assets/links/categories.webp'),
  userGuide: require('@assets/links/user-guide.webp'),
  estimate: require('@assets/links/estimate.webp'),
  inspection: require('@assets/links/inspection.webp'),
  support: require('@assets/links/support.webp'),
  membership: require('@assets/links/membership.webp'),
  coupons: require('@assets/links/coupons.webp'),
  checkIn: require('@assets/links/check-in.webp'),
  luckyDraw: require('@assets/links/lucky-draw.webp'),
  clearance: require('@assets/links/clearance.webp'),
});
