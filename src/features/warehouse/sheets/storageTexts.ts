/*
 * Holds the wording of the storage details in English and Chinese, from fees and deadlines to
 * billing rules and error messages. Each entry is a pair with English first and Chinese second,
 * and `texts` takes the whole table. Entries that depend on numbers are functions, so the day
 * counts and rates come from the caller and none is fixed here.
 */
import { texts } from '@/core/rules/texts';

/**
 * Both functions of a pair must take the same arguments in the same order. A rate is a string
 * without its percent sign, because the text adds it: `rules(30, '0.5')` says "After 30 days" and
 * "costs 0.5%". `freeDays` and `rules` expect the length of the free period, but `limit` and
 * `coupons` expect the storage limit. Both are plain numbers, so the compiler can't notice a
 * mix-up. The rule that a partial day counts as a full one agrees with the rounding up in
 * `daysOverdue`: 25 hours late are 2 days.
 */
export const storageTexts = texts({
  title: ['Storage Details', '仓储详情'],
  done: ['Done', '完成'],
  close: ['Close storage details', '关闭仓储详情'],
  refreshing: ['Refreshing storage fees', '刷新仓储费用'],
  failed: ['Storage fees could not be refreshed. Try again.', '费用刷新失败，请重试。'],
  retryFees: ['Retry storage fees', '重试仓储费用'],

  endStorage: ['End storage and ship', '结束存仓并寄出'],
  notEnded: [
    'Could not end the storage. Your item is safe in the warehouse. Please try again.',
    '结束存仓失败，商品仍安全存放在仓库，请重试。',
  ],

  destroyed: ['Destroyed', '已销毁'],
  limitReached: ['Storage limit reached', '已达到存放上限'],
  noDeadline: ['Storage deadline unavailable', '暂无仓储截止时间'],

  receivedAt: ['Received at warehouse', '仓库签收'],
  freeStorage: ['Free storage', '免费仓储'],
  freeDays: [(days: number) => `${days} days from intake`, (days) => `入库起 ${days} 天`],
  freeUntil: ['Free storage ends', '免费仓储截止'],
  limit: [(days: number) => `Storage limit · ${days} days`, (days) => `存放上限 · ${days} 天`],
  selectedQuantity: ['Selected quantity', '所选数量'],
  availableQuantity: ['Available quantity', '可用数量'],
  value: ['Purchase value', '购入货值'],
  billedDays: ['Overdue days billed', '已计费超期天数'],
  dailyRate: ['Daily rate', '每日费率'],
  ofValue: [(rate: string) => `${rate}% of purchase value`, (rate) => `购入货值的 ${rate}%`],

  terms: ['Storage terms', '仓储规则'],
  unavailable: ['Unavailable', '暂不可用'],
  history: ['Historical billing terms', '历史账单规则'],
  prepaid: ['Prepaid storage period', '预付存仓周期'],
  periodStarts: ['Paid period starts', '已付周期开始'],
  periodEnds: ['Paid period ends', '已付周期截止'],
  periodRate: ['Period rate', '周期费率'],
  periodPaid: ['Period paid', '周期实付'],

  accruedFee: ['Accrued fee through storage limit', '存放上限内累计费用'],
  currentFee: ['Current storage fee', '当前仓储费'],
  rules: [
    (days: number, rate: string) =>
      `Free storage starts at warehouse intake. After ${days} days, each started 24-hour period costs ${rate}% of the purchase amount for the selected quantity. A partial day counts as a full day.`,
    (days, rate) =>
      `免费仓储从仓库签收时起算。${days} 天后，每个已开始的 24 小时按所选数量购入货值的 ${rate}% 计费，不足一天按一天计算。`,
  ],
  historyRules: [
    'This item retains the terms and paid snapshots of its historical storage bills. The new daily policy does not reprice them.',
    '该商品保留历史账单的规则和实付快照，不按新日费规则重算。',
  ],
  notYet: [
    'Please confirm the intake of this item in time. Free storage begins then.',
    '请在期限内确认入库，确认后开始免费仓储。',
  ],
  noRules: [
    'No verified receipt-time storage policy is available for this item. Contact support to check the terms.',
    '该商品暂无经核验的入库仓储规则，请联系客服核对。',
  ],
  coupons: [
    (days: number) =>
      `Eligible coupons can reduce or waive storage fees at shipment review. They do not extend the ${days}-day storage limit.`,
    (days) => `符合条件的优惠券可在发货复核时减免仓储费，但不会延长 ${days} 天的存放上限。`,
  ],
  billing: [
    'Unpaid storage is included in your shipment bill. Already paid storage is not charged again.',
    '未支付的仓储费用将计入发货账单，已支付部分不再重复收取。',
  ],
});
