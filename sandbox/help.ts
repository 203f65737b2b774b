// The help articles, in the format of the backend's editors: "## " is a heading, "- " a list item, and ":::flow" begins
// a block with rows. Chinese texts name the English buttons too, because customers search for them.
import { HELP_ARTICLES } from '@/backend/mock/seeds/help';
import type { Language } from '@/core/rules/texts';

interface Article {
  summary: Record<Language, string>;
  body: Record<Language, string>;
}

const ARTICLES = new Map<string, Article>([
  [
    'contact-help',
    {
      summary: { en: 'Three facts make every answer faster.', zh: '提供三项信息，更快得到答复。' },
      body: {
        en: `Write to us under Messages. We answer every day from 9 to 21, Beijing time.
## What we need
- The number of your order (RO…) or parcel (SH…)
- What happened, in one sentence
- A picture, if you can see the problem
## What we never ask for
Your password, one-time codes and the security code of your card.`,
        zh: `请在“消息（Messages）”中留言。我们每天 9 点到 21 点（北京时间）回复。
## 请提供
- 订单号（RO…）或包裹号（SH…）
- 用一句话说明发生了什么
- 如果问题可见，请附照片
## 我们绝不会索要
您的密码、验证码和银行卡安全码。`,
      },
    },
  ],
  [
    'returns',
    {
      summary: { en: 'In the warehouse, and within 48 hours after the delivery.', zh: '在仓期间，以及签收后 48 小时内。' },
      body: {
        en: `## While it is in our warehouse
Open the item and choose Return. Most sellers take goods back within 7 days after they have reached us. The price goes to your wallet.
## After the delivery
Write to us within 48 hours after the delivery: open Me, After-sales, New request. Add pictures of the goods and of the label.
:::warning
Not refunded|Paid services that we have carried out, and freight.
:::
## Refunds
A refund is in your wallet when the status says Refunded. You can withdraw it to your bank.`,
        zh: `## 商品在仓期间
打开商品并选择“退货（Return）”。多数卖家接受到仓后 7 天内退货（returns），货款退回钱包。
## 签收后
请在签收后 48 小时内联系我们：我的 → 售后 → 新申请，并附上商品和标签的照片。
:::warning
不予退款|已完成的付费服务和运费。
:::
## 退款
状态显示“已退款”时，款项已到钱包，可提现到银行。`,
      },
    },
  ],
  [
    'order-status',
    {
      summary: { en: 'From paid to delivered, in six steps.', zh: '从付款到签收的六个步骤。' },
      body: {
        en: `:::flow
Paid|We buy your goods, usually within a day.
To warehouse|The seller has sent them.
Inspecting|We open the parcel and take pictures.
Your decision|Ship, store or return each item.
International shipping|Your parcel has left China.
Delivered|Confirm the receipt within 14 days.
:::
## Nothing moves?
After 5 days without a change, write to us with the number of the order.`,
        zh: `:::flow
已付款|我们通常在一天内完成采购（buy）。
运往仓库|卖家已发货（warehouse）。
验货中|我们开箱并拍照。
等待您决定|逐件选择发货、存放或退货。
国际运输|包裹已离开中国（shipping）。
已签收|请在 14 天内确认收货。
:::
## 长时间没有更新？
超过 5 天没有变化时，请把订单号发给我们。`,
      },
    },
  ],
  [
    'customs',
    {
      summary: { en: 'Who pays duties, and when.', zh: '由谁在什么时候缴纳关税。' },
      body: {
        en: `## Two kinds of routes
- DDP: duties are part of the shipping price.
- DAP: the carrier asks you for them on arrival.
## What you declare
Name each thing and what you paid for it. A value that is too low can stop the parcel.
## Tax numbers
Some countries want the tax number of the recipient. Add it to your address.`,
        zh: `## 两类线路
- DDP（包税）：关税已含在运费（shipping）中。
- DAP：到货时由承运商向您收取。
## 如何申报
请写明每件商品及实际价格。申报过低可能导致包裹被扣。
## 税号
部分国家要求收件人税号，请在地址中填写。`,
      },
    },
  ],
  [
    'restricted',
    {
      summary: { en: 'What no carrier takes, and what some do.', zh: '哪些不能寄，哪些部分线路可寄。' },
      body: {
        en: `## Never
Weapons, drugs, cash, living things, and copies of brands.
## Only on some routes
- Batteries and power banks
- Liquids, powders and cosmetics
- Magnets
The route names the items that it refuses, and you can take them out of the parcel.`,
        zh: `## 一律不受理
武器、毒品、现金、活体以及仿牌商品。
## 仅部分线路可寄
- 电池和充电宝
- 液体、粉末和化妆品
- 磁性商品
线路（shipping route）会列出不接受的商品，您可以将其移出包裹。`,
      },
    },
  ],
  [
    'beginners-guide',
    {
      summary: { en: 'Your first order, step by step.', zh: '第一次下单，一步一步来。' },
      body: {
        en: `:::flow
Find it|Search, take a photo, or paste a link from a Chinese shop.
Buy it|Pay the goods and 5 % for our work. The way to our warehouse is included.
See it|We send you pictures of what has arrived.
Ship it|Combine your goods in one box and choose a route.
:::
:::tip
Wait for a second thing|Two things in one box cost much less than two boxes.
:::
:::links
Why you pay twice|/help-center/pay-twice
Estimate the freight|/freight-estimate
:::`,
        zh: `适合新手（beginner）：
:::flow
找到商品|搜索、拍照或粘贴中国店铺的链接。
购买（Buy）|支付货款和 5% 服务费，已含到仓运输。
查看实物|商品到仓后我们为您拍照。
发货（Ship）|把商品合成一箱并选择线路。
:::
:::tip
等一等第二件|两件合一箱比分两箱便宜得多。
:::
:::links
为什么付两次款|/help-center/pay-twice
预估运费|/freight-estimate
:::`,
      },
    },
  ],
  [
    'pay-twice',
    {
      summary: { en: 'First the goods, then the freight.', zh: '先付货款，再付运费。' },
      body: {
        en: `## The first payment
You pay the goods, our fee of 5 % and the services that you add.
## The second payment
You pay the freight when everything is in the warehouse. Only then do we know weight and size, so you never pay for air.
## How to pay
By card, or from your wallet. A failed payment takes nothing.`,
        zh: `## 第一次付款（pay）
货款、5% 服务费和您添加的服务。
## 第二次付款（pay）
商品全部到仓后支付国际运费。这时才知道重量和尺寸，不会多付。
## 付款方式
银行卡或钱包。支付失败不会扣款。`,
      },
    },
  ],
  [
    'fees',
    {
      summary: { en: 'Every fee, and when it is due.', zh: '每项费用及其支付时间。' },
      body: {
        en: `- Service fee: 5 % of the goods
- Services of the warehouse: what is shown beside them
- Storage: free for 30 days, then 1 % of the price each day
- Freight: by weight or size, see the route
- Duties: by the rules of your country
## From a link
For products that we buy from a link, the seller can charge the delivery to our warehouse. You see it before you pay.`,
        zh: `- 服务费：货款的 5%
- 仓库（warehouse）服务：以所示价格为准
- 存放：30 天免费，之后每天为商品价格的 1%
- 运费（shipping）：按重量或体积，见线路说明
- 关税：按目的国规定
## 通过链接购买
卖家可能收取到仓运费，付款（pay）前会向您显示。`,
      },
    },
  ],
  [
    'shipping-fee',
    {
      summary: { en: 'Weight or size, whichever costs more.', zh: '重量与体积，取较大者。' },
      body: {
        en: `## Chargeable weight
Length × width × height in cm, divided by 5000 or 6000, is the volumetric weight in kg. Many routes charge it when it is more than the real weight.
## An example
A pillow of 50 × 40 × 20 cm weighs 0.8 kg. By size it counts as 6.7 kg: vacuum packing saves most of the price.
## After packing
If the packed box is lighter than estimated, you get the difference back. If it is heavier, we ask you before it leaves.`,
        zh: `## 计费重量
长 × 宽 × 高（厘米）除以 5000 或 6000 得到体积重（公斤）。多数线路在体积重大于实际重量时按体积重计费（shipping）。
## 举例
50 × 40 × 20 厘米的枕头重 0.8 公斤，体积重为 6.7 公斤：真空压缩可省下大部分运费。
## 打包后
如果比预估轻，差额会退还；如果更重，发货前会先征求您的同意。`,
      },
    },
  ],
  [
    'consolidate',
    {
      summary: { en: 'Several things in one box.', zh: '多件商品合成一箱。' },
      body: {
        en: `:::flow
Select|Tick the goods in your warehouse that are ready.
Pack|Choose a box, and protection for what can break.
Route|Compare price, days and duties.
Insure|Choose a cover, or ship without one.
Pay|We pack within a day after the payment.
:::
:::note
Unpaid shipments|Your goods stay in the warehouse until you pay, so you can change your mind.
:::`,
        zh: `合箱（consolidate）步骤：
:::flow
选择|勾选仓库（warehouse）中可发货的商品。
包装|选择箱子，易碎品可加保护。
线路|比较价格、时效和关税。
保险|选择保障，或不投保发货。
付款（Pay）|付款后一天内打包。
:::
:::note
未付款的运单|付款前商品仍在仓库，您可以随时更改。
:::`,
      },
    },
  ],
]);

export const helpArticles = (language: Language) =>
  HELP_ARTICLES[language].map(({ id, slug, title, publishedAt }) => {
    const { summary, body } = ARTICLES.get(slug)!;
    return {
      articleId: id,
      articleType: 'HELP',
      slug,
      title,
      summary: summary[language],
      publishedAt: `${publishedAt}T00:00:00Z`,
      body: body[language]
        .split('\n')
        .map((line) => `<p>${line}</p>`)
        .join(''),
    };
  });
