/*
 * Holds the wording of the shop pages in English and Chinese. The components pass SHOP_COPY to
 * useTexts and read the result by key, so they never pick a language themselves.
 */
import { texts } from '@/core/rules/texts';
import { grouped } from '@/core/rules/moneyText';

/**
 * Each entry is a pair, English first and Chinese second, and swapping them would show the wrong
 * language. Entries with a value are pairs of functions: discount with 20 gives "20% OFF" or "省
 * 20%". Only the first function needs parameter types. Some texts are also the accessible names of
 * buttons, such as filter in the toolbar, and tests look for them, so a new wording can need a
 * change there too.
 */
export const SHOP_COPY = texts({
  title: ['Shop', '商城'],
  unavailable: ['Category unavailable', '分类不可用'],
  searchPlaceholder: ['Search products or paste a link', '搜索商品或粘贴链接'],
  imageSearch: ['Image search', '图片搜索'],
  search: ['Search', '搜索'],
  allCategories: ['All', '全部'],
  backToCategories: ['Back to categories', '返回分类'],

  notice: [
    'Listed price and product availability are rechecked before order confirmation.',
    '下单前会重新核对市场来源价格与商品库存。',
  ],
  learnMore: ['Learn more', '了解更多'],
  buyingNoticeTitle: ['Category buying notice', '分类购买须知'],
  buyingNoticeBody: [
    'Check the product specifications, available options, and shipping requirements for your destination before ordering.',
    '下单前请核对商品规格、可选款式及目的地运输要求。',
  ],

  results: [(count: number) => `${grouped(count)} results`, (count) => `${grouped(count)} 个结果`],
  filter: ['Filter', '筛选'],
  sortPopular: ['Sort: Popular', '排序：热门'],
  sortRelevance: ['Sort: Relevance', '排序：相关性'],
  sortBy: ['Sort by:', '排序方式：'],
  bestMatch: ['Best match', '最佳匹配'],
  resultsFor: [
    (count: number, search: string) => `${grouped(count)} results for “${search}”`,
    (count, search) => `找到 ${grouped(count)} 个与“${search}”相关的结果`,
  ],
  related: ['Related searches', '相关搜索'],

  inStock: ['In stock', '有货'],
  restocking: ['Restocking', '补货中'],
  discount: [(percent: number) => `${percent}% OFF`, (percent) => `省 ${percent}%`],
  save: [(title: string) => `Save ${title}`, (title) => `收藏${title}`],
  choose: [(title: string) => `Choose ${title}`, (title) => `选择${title}`],

  loading: ['Loading products', '正在加载商品'],
  loadError: ['The catalog could not be loaded. Please try again.', '无法加载商城，请重试。'],
  retry: ['Try catalog again', '重试加载商城'],
  emptyTitle: ['No products match this view.', '没有符合当前视图的商品。'],
  emptyHint: ['Try another search term or browse the complete catalog.', '换个搜索词，或浏览完整商品目录。'],
  browseAll: ['Browse all products', '浏览全部商品'],
});
