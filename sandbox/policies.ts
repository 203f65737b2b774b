// The published policies, as short versions with the format of the real ones.
import { createHash } from 'node:crypto';

import { LEGAL_POLICIES } from './legalPolicies';
import { SHIPPING_POLICIES } from './shippingPolicies';

/**
 * English is required and Chinese optional, so a lookup by locale can miss only for `zh`.
 * `publish` answers such a miss with null.
 */
type Texts = { en: string; zh?: string };

export interface Policy {
  id: string;
  code: string;
  /**
   * Hashed together with the body in `publish`, so a new number changes the content hash even if
   * the text stays the same.
   */
  versionNo: number;
  title: Texts;
  /** A policy without a Chinese text is published only in English. */
  body: Texts;
}

/**
 * The rows leave out `id` and `versionNo`, because `policies` adds both: the id from the position
 * in the list, the version as a fixed 1.
 */
export type PolicyText = Omit<Policy, 'id' | 'versionNo'>;

/**
 * The order matters, because ids are counted from the position. The first three rows get 7101 to
 * 7103 and the shipping policies begin at 7104, so a row added or removed moves the id of each row
 * after it. A new row leaves the other ids alone if it comes last, after the legal policies.
 */
const ROWS: PolicyText[] = [
  {
    code: 'VLM-FST-007',
    title: { en: 'Velmora Procurement Service Terms', zh: 'Velmora 代购服务条款' },
    body: {
      en: `## Purchases on Your Behalf

We buy the product that you choose from its seller, in your name and for your account. The seller sets the price and the stock; both can change until we have bought it.

## Domestic and International Delivery

Delivery to our warehouse is part of your purchase. International shipping is chosen, priced and paid later, when your goods have arrived.

## Product Inspection

We compare what arrives with your order and show you pictures. Tell us about a difference before you ship the goods.

## Returns and Refunds

Sellers take most goods back within seven days of their arrival at our warehouse. We refund what the seller refunds, less the costs named beforehand.`,
      zh: `## 代您采购

我们按您的选择，以您的名义并由您承担费用向卖家购买商品。价格和库存由卖家决定，在完成采购前均可能变化。

## 国内与国际配送

送达我们仓库的运输包含在采购中。国际运输在商品到仓后由您另行选择、确认价格并付款。

## 商品质检

我们会将到仓商品与您的订单核对，并向您展示照片。如有差异，请在发货前告知我们。

## 退货与退款

多数卖家在商品到仓后七天内接受退货。我们按卖家的退款金额退还，并扣除事先说明的费用。`,
    },
  },
  {
    code: 'VLM-CHECKOUT-TERMS',
    title: { en: 'Purchasing Terms', zh: '购买条款' },
    body: {
      en: `## Your Order

Paying for an order asks us to buy the goods in it. You can cancel without cost until we have bought them.

---

## What You Pay Now

The goods, delivery to our warehouse, our service fee and the services that you chose. International shipping is a second payment.

### Before you agree

Some goods can't be sent to every country. Check the list of restricted items first.`,
      zh: `## 您的订单

支付订单即委托我们采购其中的商品。在我们完成采购前，您可以免费取消。

---

## 本次支付内容

商品价款、送达我们仓库的运费、服务费以及您选择的增值服务。国际运费需另行支付。

### 同意之前

部分商品无法寄往所有国家，请先查看限运商品清单。`,
    },
  },
  {
    code: 'VLM-CHECKOUT-PAYMENT',
    title: { en: 'Payment Guarantee' },
    body: {
      en: `Your payment is safe with us, from the checkout to the refund.

![Payment methods](velmora-asset:payment-logos)

## Global Payment Options

Pay by card, by bank transfer or from your Velmora wallet.

---

## Payment Data Privacy

Your card number goes to the payment provider only. We never see or store it.

## Payment & Service Fees

The checkout names every fee before you pay.

## Returns, Cancellations & Refunds

Refunds go back the way the money came, or into your wallet if you prefer.`,
    },
  },
  ...SHIPPING_POLICIES,
  {
    code: 'VLM-PAY-018',
    title: { en: 'Payment and Fees', zh: '付款与费用' },
    body: {
      en: `## Two Payments

The first buys your goods and brings them to our warehouse. The second ships them to you.

## Service Fee

It is 5% of the goods, and the checkout shows it.`,
      zh: `## 两次付款

第一次付款用于购买商品并送到我们的仓库，第二次付款用于把商品寄给您。

## 服务费

服务费为货款的 5%，结算时会显示。`,
    },
  },
  {
    code: 'VLM-COR-005',
    title: { en: 'About Velmora', zh: '关于 Velmora' },
    body: { en: 'Velmora buys in China for customers all over the world.', zh: 'Velmora 为全球客户在中国采购商品。' },
  },
  ...LEGAL_POLICIES,
];

/**
 * Each call makes new objects, but `title` and `body` are still the ones in the rows, so a change
 * inside them would show up in later calls.
 */
export const policies = (): Policy[] => ROWS.map((row, index) => ({ ...row, id: String(7101 + index), versionNo: 1 }));

/** The policy in one language, or null if it isn't published in that language. */
export function publish({ id, code, versionNo, ...texts }: Policy, language: string) {
  // `zh-CN` and `zh-TW` both give Chinese. Everything else gives English, also `fr`, an empty text
  // or `ZH`, since the comparison is case-sensitive.
  const locale = language.startsWith('zh') ? 'zh' : 'en';
  // Both texts come from the same locale, with no fallback to English: VLM-CHECKOUT-PAYMENT has no
  // Chinese text, so `zh-CN` gives null for it.
  const [title, body] = [texts.title[locale], texts.body[locale]];
  if (!title || !body) return null;
  // The hash covers the version and the body, joined by a line break. A changed title alone leaves
  // it as it was.
  return {
    agreementId: id,
    code,
    language: locale === 'zh' ? 'zh-CN' : 'en-US',
    versionNo,
    title,
    body,
    contentHash: createHash('sha256').update(`${versionNo}\n${body}`).digest('hex'),
    requiresReacceptance: true,
    publishedAt: '2026-07-17T00:00:00Z',
  };
}
