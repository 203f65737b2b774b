import { grouped } from '@/core/rules/moneyText';
import { texts } from '@/core/rules/texts';

/** The texts of the search screen, photo search, the filter panel and the store page. */
export const SEARCH_COPY = texts({
  search: ['Search', '搜索'],
  input: ['Search products or paste a link', '搜索商品或粘贴链接'],
  back: ['Back', '返回'],
  clear: ['Clear search', '清空搜索'],
  submit: ['Submit search', '提交搜索'],
  photo: ['Photo search', '拍照搜索'],

  recent: ['Recent Searches', '最近搜索'],
  clearHistory: ['Clear search history', '清空搜索历史'],
  confirmHistory: ['Clear recent searches?', '清空最近搜索？'],
  confirmBody: ['Your recent searches will be removed from this device.', '此设备上的最近搜索记录将被移除。'],
  cancel: ['Cancel', '取消'],
  confirm: ['Clear', '清空'],
  historyError: ['Search history couldn’t be saved on this device.', '无法在此设备保存搜索历史。'],

  popular: ['Popular Searches', '热门搜索'],
  deals: ['Hot Deals', '热门优惠'],
  noPopular: ['Popular searches are coming soon.', '热门搜索即将上线。'],
  discoveryError: ['Couldn’t load recommendations.', '推荐内容加载失败。'],
  suggestionsError: ['Suggestions couldn’t load. You can still submit your search.', '联想加载失败，仍可直接提交搜索。'],
  ask: [(query: string) => `Ask AI about ${query}`, (query) => `向 AI 咨询${query}`],

  loading: ['Loading products', '正在加载商品'],
  retry: ['Try again', '重试'],
  failed: ['Couldn’t load products. Please try again.', '商品加载失败，请重试。'],
  empty: ['No results found. Try another keyword or reset your filters.', '没有找到结果，请尝试其他关键词或重置筛选条件。'],
  more: ['Load more', '加载更多'],
  end: ['You’re all caught up', '已加载全部商品'],
  list: ['Switch to list view', '切换列表视图'],
  grid: ['Switch to card view', '切换卡片视图'],
  cart: ['Cart', '购物车'],

  filter: ['Filter', '筛选'],
  closeFilters: ['Close filters', '关闭筛选'],
  reset: ['Reset', '重置'],
  highlights: ['Highlights', '精选'],
  sort: ['Sort By', '排序'],
  unsupportedSort: [
    'Newest and rating sorting aren’t available for this catalog yet.',
    '当前商品目录暂不支持上新时间和评分排序。',
  ],
  platforms: ['Platforms', '平台'],
  all: ['All', '全部'],
  price: ['Price', '价格'],
  min: ['Min price', '最低价格'],
  max: ['Max price', '最高价格'],
  invalidPrice: [
    'Enter a valid price range with the minimum no greater than the maximum.',
    '请输入有效价格范围，最低价格不能高于最高价格。',
  ],
  show: [(count: number) => `Show ${grouped(count)} Results`, (count) => `查看 ${grouped(count)} 个结果`],
  showResults: ['Show Results', '查看结果'],
});
