import { marketplaceAssets } from '@/ui/assets/marketplaces';
import type { Picture } from '@/ui/assets/picture';

/** A marketplace that Home, store and search offer as a source of products. */
export type HomePlatform = {
  id: string;
  label: string;
  description: string;
  icon: Picture;
  brandIcon: Picture;
  artwork: Picture;
  /** Our own catalogue has none. */
  banner?: Picture;
};

const platform = (id: keyof typeof marketplaceAssets, label: string, description: string): HomePlatform => {
  const { logo, ...pictures } = marketplaceAssets[id];
  return { id, label, description, brandIcon: logo, ...pictures };
};

/** Our own catalogue is always shown. The others are shown if the backend lists them. */
export const homePlatforms: HomePlatform[] = [
  platform('VELMORA', 'Velmora', 'Top picks from China’s marketplaces.'),
  platform('TAOBAO', 'Taobao.com', 'Shop a wide range of everyday goods.'),
  platform('1688', '1688.com', 'Source wholesale goods from suppliers.'),
  platform('WEIDIAN', 'Weidian.com', 'Shop from independent online stores.'),
  platform('JD', 'JD.com', 'Shop electronics and daily essentials.'),
  platform('POIZON', 'Poizon.com', 'Shop authenticated sneakers and fashion.'),
  platform('DOUYIN', 'Douyin.com', 'Shop from videos and livestreams.'),
  platform('PINDUODUO', 'Pinduoduo.com', 'Find group-buy deals on everyday goods.'),
  platform('XIAOHONGSHU', 'Xiaohongshu.com', 'Discover and shop community picks.'),
];

/** The small logo of a marketplace, if the app has one. The logo of Taobao is different on each page. */
export function platformIcon(sourcePlatform: string | undefined, taobao: Picture): Picture | undefined {
  const code = sourcePlatform?.toUpperCase();
  return code === 'TAOBAO' ? taobao : homePlatforms.find(({ id }) => id === code)?.icon;
}
