// The policies that the pages of the legal documents show.
import type { PolicyText } from './policies';

/**
 * Each policy carries its text twice, and both languages have the same sections in the same order,
 * so a change to one needs the same change in the other. Lines with "## " are headings and lines
 * with "• " are points. The text starts at the left margin because a template literal would keep
 * any indentation. Some figures recur: the seven days for returns stand in VLM-RET-026 and
 * VLM-CAN-024, and the 48 hours after delivery also in the messages of news.ts. The Chinese texts
 * quote “New request” in English, as the messages there do.
 */
export const LEGAL_POLICIES: PolicyText[] = [
  {
    code: 'VLM-GEN-002',
    title: { en: 'Velmora Master Terms', zh: 'Velmora 主条款' },
    body: {
      en: `## Who You Deal With

Orvik Global Limited is the sole operator of Velmora, and your only contracting party and payment recipient for direct retail, Pomrel Shop procurement and forwarding. No outside party can join as a seller, set prices, accept Velmora orders or take payment from customers directly.

## Your Account

You need an account to order. Keep your password and one-time codes to yourself, and tell us at once if somebody else has used it. You can close the account at any time when no order is open.

## Orders

An order is binding when you have paid it and we have confirmed it. If a seller raises the price or has nothing left, we ask you before we buy, or send the money back.

## Our Liability

We are liable for what we do wrong ourselves, and for the goods while they are in our hands. For the way abroad, the terms of the carrier and your insurance apply. Rights that the law gives you as a consumer stay as they are.

## Changes

We publish each new version 14 days before it applies. Orders keep the version that you accepted with them.`,
      zh: `## 您的交易对方

Orvik Global Limited 是 Velmora 的唯一运营方，也是直营零售、Pomrel Shop 代购和转运服务的唯一签约方与收款方。任何外部机构均不得以卖家身份入驻、自行定价、接受 Velmora 订单或直接向客户收款。

## 您的账户

下单需要账户。请妥善保管密码和验证码，如有他人使用请立即告知我们。没有进行中的订单时，您可随时注销账户。

## 订单

您付款并经我们确认后，订单即生效。如卖家涨价或缺货，我们会在采购前征求您的意见，或退还款项。

## 我们的责任

我们对自身过错以及商品在我们保管期间的情况负责。国际运输适用承运商条款及您购买的保险。法律赋予消费者的权利不受影响。

## 条款变更

新版本在生效前 14 天公布。已有订单适用您当时接受的版本。`,
    },
  },
  {
    code: 'VLM-PRV-033',
    title: { en: 'Privacy Policy', zh: '隐私政策' },
    body: {
      en: `## Your Data

We process only the data that your orders and shipments need: your name, contact details, addresses, orders, payments and messages.

## Who Receives It

• The seller gets the order, without your name and address
• The carrier and customs get the address and the contents of the parcel
• The payment provider gets the amount and the number of the payment

## Pictures and Voice

Photos for a search and voice recordings are used to answer you, and deleted after 30 days.

## How Long We Keep It

We keep invoices as long as the law requires, and everything else until you close your account.

## Your Rights

You can see, correct, export and delete your data. Open Me → Support Cases to write to us. We answer within 30 days.`,
      zh: `## 您的数据

我们只处理您的订单和运输所需的数据：姓名、联系方式、地址、订单、付款和消息。

## 谁会收到

• 卖家只收到订单内容，不含您的姓名和地址
• 承运商和海关收到地址及包裹内容
• 支付机构收到金额和支付单号

## 照片与语音

用于搜索的照片和语音仅用于答复您，并在 30 天后删除。

## 保存期限

发票按法律要求保存，其他数据保存至您注销账户。

## 您的权利

您可以查看、更正、导出和删除您的数据。请打开“我的 → 客服工单”联系我们，我们会在 30 天内答复。`,
    },
  },
  {
    code: 'VLM-PRO-105',
    title: { en: 'Retail Sale and Procurement Terms', zh: '零售销售与受托采购条款' },
    body: {
      en: `## How We Sell

Velmora sells some products directly and procures others from outside sellers on your instructions. You confirm the payment for the products and the international shipping separately.

## What Procurement Includes

We order the product, receive it, compare it with your order and take pictures. The fee is 5% of the price, and you see it before you pay.

## What It Does Not Include

We don’t test whether a product works or is genuine, unless you order that service.

## Prices

Sellers name their prices in yuan. We convert them with the rate of the day, which the checkout shows.`,
      zh: `## 销售方式

部分商品由 Velmora 直接销售，其他商品由我们按您的指示向外部卖家采购。商品付款与国际运输由您分别确认。

## 代购包含的内容

我们下单、收货、与订单核对并拍照。服务费为商品价格的 5%，付款前会向您显示。

## 不包含的内容

除非您购买相应服务，我们不测试商品功能，也不鉴定真伪。

## 价格

卖家以人民币定价。我们按当日汇率换算，结算页会显示汇率。`,
    },
  },
  {
    code: 'VLM-RST-017',
    title: { en: 'Prohibited Items', zh: '禁运商品' },
    body: {
      en: `## Never Accepted

Weapons, drugs and other illegal goods can never be bought or shipped with Velmora. The same is true for:

• Money, cards and precious metals
• Animals, plants and fresh food
• Explosives, gas and strong acids
• Copies of brands

## Only on Some Routes

Batteries, liquids, powders, magnets and blades can only go with carriers that accept them. The routes of your shipment show this.

## What Happens to Them

If such goods reach our warehouse, we tell you. You can send them back at your own cost; illegal goods go to the authorities.`,
      zh: `## 一律不受理

武器、毒品及其他违法物品一律不得通过 Velmora 购买或运输。以下物品同样不受理：

• 现金、银行卡和贵金属
• 动物、植物和生鲜食品
• 爆炸物、气体和强酸
• 仿牌商品

## 仅部分线路可运

电池、液体、粉末、磁性商品和刀具只能由接受此类商品的承运商运输，发货时线路会注明。

## 如何处理

如此类商品到达仓库，我们会通知您。您可自费退回；违法物品将移交有关部门。`,
    },
  },
  {
    code: 'VLM-RET-026',
    title: { en: 'Returns and Refunds', zh: '退货与退款' },
    body: {
      en: `## Before Shipping

Most sellers accept returns within seven days after the item has reached our warehouse. Open Me → Returns & Refunds → New request. When the seller has the item, the refund is in your wallet.

## After Delivery

Tell us about damaged, wrong or missing items within 48 hours after delivery. Open Me → Returns & Refunds → New request.

## What We Refund

• The price that you paid, after discounts
• Our fee, when the mistake was ours
• Freight, when a whole parcel is lost and was insured

## What We Do Not Refund

Services that were carried out, and freight for goods that you no longer like.`,
      zh: `## 发货前

多数卖家接受到仓后七天内退货。请打开“我的 → 退货退款”，点击“New request”。卖家收到后，货款退回您的钱包。

## 签收后

如有损坏、错发或缺失，请在送达后 48 小时内打开“我的 → 退货退款”，点击“New request”。

## 退还的费用

• 您实际支付的商品价格
• 因我们过错产生的服务费
• 已投保且整件丢失的运费

## 不退还的费用

已完成的服务，以及因不再喜欢而退货的运费。`,
    },
  },
  {
    code: 'VLM-CAN-024',
    title: { en: 'Cancellation', zh: '取消订单' },
    body: {
      en: `## Until We Have Bought

Open your order. If it isn’t paid yet, tap “Cancel order”. If it is paid, tap “Request refund”: the price of the items goes to your wallet. Service fees are not refunded.

## Afterwards

Request a return instead: open Me → Returns & Refunds → New request. Most sellers accept returns within seven days after the item has reached our warehouse.

## Shipments

An unpaid shipment can be cancelled at any time. Its goods stay in your warehouse. After the payment we can stop it only until it is packed.`,
      zh: `## 采购完成前

请打开订单：未付款时点击“取消订单”；已付款时点击“申请退款”，商品价款退回钱包，服务费不退。

## 采购完成后

请申请退货：打开“我的 → 退货退款”，点击“New request”。多数卖家接受到仓后七天内退货。

## 运单

未付款的运单可随时取消，商品仍留在您的仓库。付款后，仅在打包前可以拦截。`,
    },
  },
];
