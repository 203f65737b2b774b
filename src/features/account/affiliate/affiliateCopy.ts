/*
 * Holds the texts of the affiliate pages as pairs, English first and Chinese second. Components
 * hand the whole table to `useTexts` and get the entries in one language. An entry is a string, a
 * function that puts values into a sentence, or a group of names that is looked up by a key such
 * as a level or a status.
 */
import type { AffiliateCommission, AffiliateDashboard } from '@/core/contracts/affiliate';
import { texts } from '@/core/rules/texts';

/**
 * Taken from the contract, so that a level added there also asks for a name here.
 */
type Level = AffiliateDashboard['level'];
/**
 * Used with `satisfies` on the English names of tiers and statuses: a missing or unknown key is
 * then a compile error.
 */
type Names<Key extends string> = Record<Key, string>;

/**
 * The functions insert their arguments as they are, so callers format amounts and points first:
 * `remainingHint` with '400' and 'Gold Partner' gives “Earn 400 more points to reach Gold
 * Partner.” Only `levelBadge` takes a plain number. The `unclear` text quotes the label of the
 * button in both languages, so it must change together with `confirmWithdraw`. The English
 * `shareTools` also define which keys a share tool may have.
 */
export const affiliateCopy = texts({
  searchPlaceholder: ['Search products or paste a link', '搜索商品或粘贴链接'],
  imageSearch: ['Image search', '图片搜索'],
  search: ['Search', '搜索'],
  mascotAlt: ['Velmora affiliate mascot', 'Velmora 联盟吉祥物'],
  earningsTitle: ['Affiliate Earnings', '推广收益'],
  earningsSubtitle: ['Earn commission by referring friends to shop on Velmora.', '邀请好友在 Velmora 购物，即可赚取佣金。'],
  available: ['Available commission', '可用佣金'],
  pending: ['Pending commission', '待结算佣金'],
  earned: ['Total earned', '累计收益'],
  withdraw: ['Withdraw commission', '提现佣金'],
  withdrawSecurely: ['Withdraw Securely', '安全提现'],
  withdrawPanelTitle: ['Withdraw commission', '提现佣金'],
  withdrawAmount: ['Withdrawal amount', '提现金额'],
  amountLabel: [
    (currency: string) => `AMOUNT (${currency})`,
    (currency) => (currency === 'CNY' ? '金额（人民币）' : `金额（${currency}）`),
  ],
  confirmWithdraw: ['Confirm withdrawal', '确认提现'],
  withdrawRequested: ['Withdrawal requested', '提现申请已提交'],
  stateChanged: ['Affiliate state changed. Please try again.', '推广数据已变化，请重试。'],
  tooMuch: [(amount: string) => `You can withdraw up to ${amount}.`, (amount) => `最多可提现 ${amount}。`],
  unclear: [
    (amount: string) =>
      `We could not confirm your withdrawal of ${amount}. Tap “Confirm withdrawal” again in a minute or two: it won’t be paid out twice. If that doesn’t help, contact support.`,
    (amount) => `${amount} 的提现结果尚未确认。请稍后再次点击“确认提现”，不会重复提现。如仍未确认，请联系客服。`,
  ],
  loading: ['Loading affiliate earnings', '正在加载推广收益'],
  error: ['We could not refresh the commission ledger.', '无法刷新佣金记录。'],
  referralCode: ['Your Referral Code', '您的邀请码'],
  referralLink: ['Your Referral Link', '您的邀请链接'],
  copyReferralCode: ['Copy referral code', '复制邀请码'],
  copyReferralLink: ['Copy referral link', '复制邀请链接'],
  shareReferralLink: ['Share referral link', '分享邀请链接'],
  shareLink: ['Share Link', '分享链接'],
  shareMessage: [
    (link: string) => `Join Velmora with my referral link: ${link}`,
    (link) => `通过我的邀请链接加入 Velmora：${link}`,
  ],
  shareToolsTitle: ['Share Tools', '分享工具'],
  shareTools: [
    {
      copyLink: 'Copy Link',
      qrCode: 'QR Code',
      whatsapp: 'WhatsApp',
      telegram: 'Telegram',
      facebook: 'Facebook',
      twitter: 'X (Twitter)',
      more: 'More',
    },
    {
      copyLink: '复制链接',
      qrCode: '二维码',
      whatsapp: 'WhatsApp',
      telegram: 'Telegram',
      facebook: 'Facebook',
      twitter: 'X（推特）',
      more: '更多',
    },
  ],
  performanceTitle: ['Performance Overview', '业绩概览'],
  invitedUsers: ['Invited Users', '邀请用户'],
  orderedUsers: ['Ordered Users', '下单用户'],
  totalOrders: ['Total Orders', '订单总数'],
  totalFreight: ['Total Freight', '运费总额'],
  affiliateLevel: ['Affiliate Level', '推广等级'],
  levelBadge: [(index: number) => `Level ${index}`, (index) => `等级 ${index}`],
  progressTo: [(tier: string) => `Progress to ${tier}`, (tier) => `升级至 ${tier} 的进度`],
  remainingHint: [
    (points: string, tier: string) => `Earn ${points} more points to reach ${tier}.`,
    (points, tier) => `再获得 ${points} 积分即可升级至 ${tier}。`,
  ],
  topTier: ['You have reached the top affiliate tier.', '您已达到最高推广等级。'],
  ledgerTitle: ['Commission Ledger', '佣金记录'],
  viewAll: ['View All', '查看全部'],
  noActivity: ['No commission activity yet.', '暂无佣金记录。'],
  tiers: [
    { starter: 'Silver Starter', partner: 'Gold Partner', ambassador: 'Platinum Ambassador' } satisfies Names<Level>,
    { starter: '白银新星', partner: '黄金合伙人', ambassador: '白金大使' },
  ],
  statuses: [
    { pending: 'Pending', settled: 'Settled', withdrawn: 'Withdrawn' } satisfies Names<AffiliateCommission['status']>,
    { pending: '待结算', settled: '已结算', withdrawn: '已提现' },
  ],
});
