// The marketplaces and their shops.

export const MARKETPLACES = ['TAOBAO', '1688', 'WEIDIAN', 'JD', 'POIZON', 'DOUYIN', 'PINDUODUO', 'XIAOHONGSHU'];

/** Two shops on each marketplace, in the order of the marketplaces. */
const SHOPS = [
  '小巷杂货铺',
  '白日工作室',
  '拾光生活馆',
  '四季良品',
  '山野与街',
  '南风好物',
  '木与布',
  '北岸小店',
  '青禾百货',
  '半亩方塘',
  '一间好店',
  '晴空优选',
  '屿上生活',
  '慢慢集市',
  '云间手作',
  '春山日用',
];

export const shopOf = (index: number) => ({
  shopName: SHOPS[index % SHOPS.length]!,
  sourcePlatform: MARKETPLACES[index % MARKETPLACES.length]!,
});

/** The channels through which the operator buys, by the names in the shop's filter. */
const CHANNELS = new Map([
  ['TAOBAO', 'taoworld'],
  ['1688', '1688'],
  ['WEIDIAN', 'weidian'],
]);

export const channelsOf = (sourcePlatform: string): string[] => {
  const channel = CHANNELS.get(sourcePlatform);
  return channel ? [channel] : [];
};
