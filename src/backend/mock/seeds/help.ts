/*
 * Builds the help articles and the separate contact page once per language, when the module loads.
 * Article rows hold what differs between articles, while the summary, sections and publication
 * date are the same for the whole list. The contact page is exported by itself with its own
 * sections, so code that searches the article list by slug won't find it there.
 */
import type { HelpArticle, HelpSection } from '@/core/contracts/content';
import type { Language } from '@/core/rules/texts';
import { inBothLanguages } from './languages';

// oxfmt-ignore
const ROWS: [id: string, slug: string, icon: string, en: string, zh: string][] = [
  ['7796', 'contact-help', '💬', 'How to Contact Customer Service and Get Help Faster?', '如何联系客服并更快获得帮助？'],
  ['7801', 'returns', '↩️', 'Returns, Refunds and After-Sales: What Should I Do If Something Goes Wrong?', '退货、退款与售后：出现问题时该怎么办？'],
  ['7802', 'order-status', '📋', 'Order Status Guide: What Does Each Status Mean?', '订单状态指南：每种状态代表什么？'],
  ['7803', 'customs', '🌍', 'Customs, Duties and Taxes: What Should I Know?', '海关、关税和税费：我需要了解什么？'],
  ['7804', 'restricted', '🚫', 'Restricted and Prohibited Items: What Can’t Be Purchased or Shipped?', '限制与禁运商品：哪些商品不能购买或运输？'],
  ['7805', 'beginners-guide', '🛒', 'Beginner’s Guide: How to Buy Products from China with Our Website?', '新手指南：如何通过网站购买中国商品？'],
  ['7806', 'pay-twice', '💳', 'Why Do I Need to Pay Twice?', '为什么需要支付两次？'],
  ['7807', 'fees', '💰', 'What Fees Do I Need to Pay?', '需要支付哪些费用？'],
  ['7808', 'shipping-fee', '✈️', 'How Is International Shipping Fee Calculated?', '国际运费如何计算？'],
  ['7809', 'consolidate', '📦', 'How to Consolidate and Ship Your Items from the Warehouse?', '如何合箱并从仓库寄出商品？'],
];

/**
 * Shown under every article title, so the wording has to fit any topic in ROWS.
 */
const SUMMARY = { en: 'Read the complete workflow and common answers.', zh: '查看完整操作说明和常见问题。' };

/**
 * Within a language the articles point to this one array instead of copies, so an edit made
 * through one article would show in the others. The Record type requires an entry for each
 * language. Keep the headings and bullets of the two languages in step, because nothing checks
 * that they match.
 */
const SECTIONS: Record<Language, HelpSection[]> = {
  en: [
    {
      heading: 'Overview',
      paragraphs: [
        'This guide explains the key steps of shopping, warehousing, payment and international shipping with Velmora.',
      ],
    },
    {
      heading: 'What you should do',
      paragraphs: ['Please have your complete order number, your parcel number and a clear description of the problem ready.'],
      bullets: [
        'Check your account notifications and the status of your order.',
        'Keep your proof of payment and your tracking records.',
        'Never give anyone your password or the security code of your card.',
      ],
    },
  ],
  zh: [
    { heading: '概览', paragraphs: ['本指南说明在 Velmora 购物、入库、付款和国际运输的关键步骤。'] },
    {
      heading: '操作建议',
      paragraphs: ['请准备好完整的订单号和包裹号，并清楚描述您遇到的问题。'],
      bullets: ['查看账户通知和订单状态。', '保留付款凭证和物流记录。', '切勿向任何人透露密码或银行卡安全码。'],
    },
  ],
};

/**
 * Used by the contact page alone. A section without a list leaves bullets out, as the first and
 * the last do here.
 */
const CONTACT_SECTIONS: Record<Language, HelpSection[]> = {
  en: [
    {
      heading: 'Contact Customer Service',
      paragraphs: [
        'Our service team helps you with product orders, payments, warehouse processing, parcel submission and international shipping.',
      ],
    },
    {
      heading: 'What Information Should I Provide?',
      paragraphs: ['Tell us briefly what happened, and add:'],
      bullets: ['your order or parcel number', 'the tracking number', 'the result you expect'],
    },
    {
      heading: 'Response Times',
      paragraphs: ['Replies may take longer at weekends, on public holidays and during shopping festivals.'],
    },
  ],
  zh: [
    {
      heading: '联系客户服务',
      paragraphs: ['客服团队可以协助您处理商品订单、付款、仓库操作、包裹提交和国际运输方面的问题。'],
    },
    {
      heading: '我应该提供哪些信息？',
      paragraphs: ['请简要说明发生了什么，并附上：'],
      bullets: ['订单号或包裹号', '物流单号', '您期望的处理结果'],
    },
    { heading: '响应时间', paragraphs: ['周末、公共假日和购物节期间，回复可能需要更长时间。'] },
  ],
};

/**
 * The two title columns become a small object that is indexed by the locale: for 'pay-twice', 'en'
 * picks 'Why Do I Need to Pay Twice?' and 'zh' picks the Chinese title. Id, slug and icon are the
 * same in both languages, so a slug finds the same article after a language switch.
 */
export const HELP_ARTICLES = inBothLanguages((locale): HelpArticle[] =>
  ROWS.map(([id, slug, icon, en, zh]) => ({
    id,
    slug,
    icon,
    title: { en, zh }[locale],
    summary: SUMMARY[locale],
    publishedAt: '2026-07-17',
    sections: SECTIONS[locale],
  })),
);

/** Opened by its slug. The list of articles doesn't contain it. */
export const CONTACT_PAGE = inBothLanguages((locale): HelpArticle => ({
  id: 'contact',
  slug: 'contact',
  icon: '💬',
  title: { en: 'Contact Us', zh: '联系我们' }[locale],
  summary: '',
  publishedAt: '2026-07-17',
  sections: CONTACT_SECTIONS[locale],
}));
