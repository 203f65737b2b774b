/*
 * Provides the legal agreements of the mock shop in English and Chinese. Each row holds one
 * version of an agreement with both texts side by side, and is then split into one entry per
 * language.
 */
import type { Agreement } from '@/core/contracts/content';
import type { Language } from '@/core/rules/texts';
import type { Texts } from './languages';

/**
 * Title and body hold all languages here, while an Agreement holds a single one.
 */
type Row = Omit<Agreement, 'language' | 'title' | 'body'> & { title: Texts; body: Texts };

/**
 * Four rows and two languages give eight entries. Both entries of a row share its id, code,
 * version and content hash, so an entry is identified only together with its language. Bodies are
 * Markdown, in which a blank line separates the heading from the text.
 */
const ROWS: Row[] = [
  {
    id: '7719010000000000001',
    code: 'PRIVACY_POLICY',
    versionNo: 3,
    title: { en: 'Privacy Policy', zh: '隐私政策' },
    body: {
      en: '## Your data\n\nWe process only the data that your orders and shipments need.',
      zh: '## 您的数据\n\n我们只处理您的订单和运输所需的数据。',
    },
    contentHash: 'sha256-privacy-v3',
    requiresReacceptance: false,
    publishedAt: '2026-07-17T00:00:00.000Z',
  },
  {
    id: '7719010000000000002',
    code: 'PROHIBITED_ITEMS',
    versionNo: 2,
    title: { en: 'Prohibited Items', zh: '禁运商品' },
    body: {
      en: '## Never accepted\n\nWeapons, drugs and other illegal goods can never be bought or shipped with Velmora.',
      zh: '## 一律不受理\n\n武器、毒品及其他违法物品一律不得通过 Velmora 购买或运输。',
    },
    contentHash: 'sha256-prohibited-v2',
    requiresReacceptance: true,
    publishedAt: '2026-07-17T00:00:00.000Z',
  },
  {
    id: '7719010000000000003',
    code: 'MASTER_TERMS',
    versionNo: 1,
    title: { en: 'Velmora Master Terms', zh: 'Velmora 主条款' },
    body: {
      en: '## Who you deal with\n\nOrvik Global Limited is the sole operator of Velmora, and your only contracting party and payment recipient for direct retail, Pomrel Shop procurement and forwarding. No outside party can join as a seller, set prices, accept Velmora orders or take payment from customers directly.',
      zh: '## 您的交易对方\n\nOrvik Global Limited 是 Velmora 的唯一运营方，也是直营零售、Pomrel Shop 代购和转运服务的唯一签约方与收款方。任何外部机构均不得以卖家身份入驻、自行定价、接受 Velmora 订单或直接向客户收款。',
    },
    contentHash: 'sha256-master-terms-v1',
    requiresReacceptance: true,
    publishedAt: '2026-08-17T00:00:00.000Z',
  },
  {
    id: '7719010000000000004',
    code: 'RETAIL_SALE_SCHEDULE',
    versionNo: 1,
    title: { en: 'Retail Sale and Procurement Terms', zh: '零售销售与受托采购条款' },
    body: {
      en: '## How we sell\n\nVelmora sells some products directly and procures others from outside sellers on your instructions. You confirm the payment for the products and the international shipping separately.',
      zh: '## 销售方式\n\n部分商品由 Velmora 直接销售，其他商品由我们按您的指示向外部卖家采购。商品付款与国际运输由您分别确认。',
    },
    contentHash: 'sha256-retail-sale-v1',
    requiresReacceptance: true,
    publishedAt: '2026-09-13T00:00:00.000Z',
  },
];

/**
 * Sets the order within each agreement: English first, then Chinese. These codes are also the keys
 * of title and body, and they replace both maps with plain text.
 */
const LANGUAGES: Language[] = ['en', 'zh'];

/** One entry for each version and language. */
export const AGREEMENTS: Agreement[] = ROWS.flatMap((row) =>
  LANGUAGES.map((language) => ({ ...row, language, title: row.title[language], body: row.body[language] })),
);
