// The help articles, in the format of the backend's editors: "## " is a heading and "- " a list item. The app shows only
// these and plain lines. It doesn't show links, but its search reads them, and the topics of the help center search for
// English words. So the links at the end make them find the Chinese articles too.
import { HELP_ARTICLES } from '@/backend/mock/seeds/help';
import type { Language } from '@/core/rules/texts';

/**
 * The half of a help article that is kept here: its texts and links. The id, slug, title and date
 * come from `HELP_ARTICLES`, and `helpArticles` joins the two halves by slug. `Record<Language,
 * string>` makes the compiler demand a text for each language, so a new language can't be added
 * without translating every summary and body.
 */
interface Article {
  /**
   * Goes to the caller as it stands, outside the paragraphs of the body. Marks such as "## " or "-
   * " get no treatment here, so keep it to one plain sentence.
   */
  summary: Record<Language, string>;
  /**
   * One string in which each line break starts a new paragraph. That is why the lines of the
   * templates below begin at the left margin: with indentation, the spaces would end up in the
   * paragraph, in front of "## " or "- ". A blank line would become an empty paragraph. The text
   * is put between the tags unchanged, so write it without characters that mean something in HTML,
   * such as "<".
   */
  body: Record<Language, string>;
  /**
   * The path comes first here, but last in the finished row. Both labels are plain strings, so the
   * compiler doesn't notice when English and Chinese are swapped. A label must not contain "|",
   * which separates it from the path. A path may carry a query, as in `/messages?channel=consult`.
   * Paths under `/help-center/` end with a key of `ARTICLES`, so renaming an article means
   * changing the links to it as well. The rows keep the order of this array.
   */
  links: [path: string, en: string, zh: string][];
}

/**
 * The key is the slug in `HELP_ARTICLES`. The order of the entries doesn't matter, because the
 * result follows that list, and an entry whose slug isn't in it never appears. If a key occurs
 * twice, the later entry silently wins. Several facts are repeated across articles and in both
 * languages: the 5% service fee is in `beginners-guide`, `pay-twice` and `fees`, and the 48 hours
 * are in `returns` and `order-status`. Change them together. The pillow in `shipping-fee` is
 * worked out with 6000: 50 × 40 × 20 = 40000, and 40000 / 6000 is about 6.7 kg; with 5000 it would
 * be 8 kg.
 */
const ARTICLES = new Map<string, Article>([
  [
    'contact-help',
    {
      summary: { en: 'Three facts help us to answer faster.', zh: '提供三项信息，更快得到答复。' },
      links: [
        ['/messages?channel=consult', 'Write to support', '联系客服'],
        ['/help-center/returns', 'Returns and refunds', '退货与退款'],
      ],
      body: {
        en: `Tap “Live Chat” at the end of this page, or open Me → Support Cases. We answer every day from 9:00 to 21:00, Beijing time.
## What we need
- The number of your order (RO…) or shipment (SH…)
- What happened, in one sentence
- What you would like us to do
## What we never ask for
Your password, one-time codes and the security code of your card.`,
        zh: `点击本页底部的“Live Chat”，或打开“我的 → 客服工单”。每天 9:00 至 21:00（北京时间）回复。
## 请提供
- 订单号（RO…）或运单号（SH…）
- 用一句话说明发生了什么
- 希望我们怎么处理
## 我们绝不会索要
密码、验证码和银行卡安全码。`,
      },
    },
  ],
  [
    'returns',
    {
      summary: { en: 'In our warehouse, or within 48 hours after delivery.', zh: '商品在仓时，或送达后 48 小时内。' },
      links: [['/returns-refunds', 'Returns and refunds', '退货与退款']],
      body: {
        en: `## How to return an item
- Open Me → Returns & Refunds
- Tap “New request”
- Choose the order and the item, and tell us what is wrong
## Until when
- In our warehouse: before you ship the item. Most sellers accept returns within 7 days.
- After delivery: within 48 hours. We review your request, and then send you a message with the address.
## What you get back
The price of the item, after discounts. You don’t get back service fees or freight.
## Your refund
When the status is “Refunded”, the money is in your wallet. You can spend it or withdraw it.`,
        zh: `## 如何退货
- 打开“我的 → 退货退款”
- 点击“New request”
- 选择订单和商品，并说明问题
## 期限
- 商品在仓：发货前均可申请，多数卖家接受到仓后 7 天内退货。
- 送达后：48 小时内。审核通过后，会通过消息告知寄回地址。
## 退还金额
退还优惠后的商品价款。服务费和运费不退。
## 退款到账
状态显示“Refunded”时，退款已到钱包，可以消费或提现。`,
      },
    },
  ],
  [
    'order-status',
    {
      summary: { en: 'From payment to delivery.', zh: '从付款到送达。' },
      links: [
        ['/orders', 'Your orders', '我的订单'],
        ['/warehouse', 'Your warehouse', '我的仓库'],
      ],
      body: {
        en: `## Before your items reach our warehouse
- Awaiting purchase: we buy your items, usually within a day.
- Shipping to warehouse: the seller has sent them.
## In our warehouse
- Inspection / required services: we check your items and take photos.
- Awaiting your decision: choose within 7 days whether to ship, store or return them. After that, we return them to the seller.
- Ready to consolidate: open Warehouse, select your items and tap “Ship”.
## On the way to you
- International shipping: to track your parcel, open Me → In Transit.
- Delivered: check your items. If something is wrong, tell us within 48 hours.
## Nothing changes?
If the status stays the same for 5 days, send support the number of your order.`,
        zh: `## 到仓前
- 待采购：通常在一天内完成采购。
- 已发往国内仓：卖家已发货。
## 在仓期间
- 质检 / 必要服务处理中：检查商品并拍照。
- 待您确认：请在 7 天内选择发货、存仓或退货，逾期将自动退货。
- 可合箱：打开“仓库”，勾选商品并点击“发货”。
## 寄送途中
- 国际运输中：打开“我的 → 运输中”即可追踪包裹。
- 已送达：请检查商品，如有问题请在 48 小时内告诉我们。
## 长时间没有更新？
如果状态 5 天没有变化，请把订单号发给客服。`,
      },
    },
  ],
  [
    'customs',
    {
      summary: { en: 'Who pays duties, and when.', zh: '由谁在什么时候缴纳关税。' },
      links: [['/shipping', 'International shipping', '国际运输']],
      body: {
        en: `## Two kinds of routes
- DDP: duties are included in the price.
- DAP: you pay duties to the carrier when the parcel arrives.
## What to declare
Name each item and what you paid for it. If the value is too low, customs can stop the parcel.
## Tax numbers
Some countries need the recipient’s tax number. Add it to your address.`,
        zh: `## 两类线路
- DDP（包税）：运费已含关税。
- DAP（未含税）：包裹到达时向承运商缴纳关税。
## 如何申报
请写明每件商品及实际价格。申报过低可能导致包裹被海关扣留。
## 税号
部分国家要求收件人税号，请在收货地址中填写。`,
      },
    },
  ],
  [
    'restricted',
    {
      summary: { en: 'What you can’t ship, and what only some routes take.', zh: '哪些商品不能寄，哪些仅部分线路可寄。' },
      links: [
        ['/terms/prohibited', 'Prohibited items', '禁运商品'],
        ['/shipping', 'International shipping', '国际运输'],
      ],
      body: {
        en: `## Never
- Weapons and drugs
- Cash
- Animals and plants
- Counterfeit brands
## Only on some routes
- Batteries and power banks
- Liquids, powders and cosmetics
- Magnets
If a route doesn’t take one of your items, it names the item. Choose another route, or ship the item separately.`,
        zh: `## 不可寄送
- 武器和毒品
- 现金
- 动植物
- 仿牌商品
## 仅部分线路可寄
- 电池和充电宝
- 液体、粉末和化妆品
- 磁性商品
如线路不接受某件商品，会注明是哪一件。请更换线路，或将该商品单独发货。`,
      },
    },
  ],
  [
    'beginners-guide',
    {
      summary: { en: 'Your first order, step by step.', zh: '第一次下单，一步一步来。' },
      links: [
        ['/shop?from=beginners-guide', 'Start shopping', '开始购物'],
        ['/buy-for-me', 'Buy from a link', '通过链接代购'],
        ['/help-center/pay-twice', 'Why you pay twice', '为什么付两次款'],
        ['/freight-estimate', 'Estimate the freight', '预估运费'],
      ],
      body: {
        en: `## 1. Find it
Search, take a photo, or open Me → Buy for Me and paste a link from a Chinese shop.
## 2. Buy it
Pay for the item and our 5% service fee. Delivery to our warehouse is included.
## 3. Check it
We inspect your item and take photos. You see them under Warehouse.
## 4. Ship it
Confirm intake, select your items, tap “Ship” and choose a route.
## Save on freight
Wait until all your items have arrived. Two items in one box cost much less than two boxes.`,
        zh: `## 1. 找到商品
搜索商品名称、拍照，或打开“我的 → 代购”粘贴中国店铺的链接。
## 2. 购买
支付货款和 5% 服务费，已含送到仓库的运费。
## 3. 查看实物
商品到仓后会质检并拍照，可在“仓库”中查看。
## 4. 发货
确认入库后勾选商品，点击“发货”并选择线路。
## 节省运费
等商品到齐再发货。两件商品合箱比分开寄便宜得多。`,
      },
    },
  ],
  [
    'pay-twice',
    {
      summary: { en: 'First for the items, then for the freight.', zh: '先付货款，再付运费。' },
      links: [
        ['/payment-fees', 'Payment and fees', '付款与费用'],
        ['/help-center/beginners-guide', 'Beginner’s guide', '新手指南'],
      ],
      body: {
        en: `## The first payment
You pay for the items, our 5% service fee and the extra services that you add.
## The second payment
You pay for the freight when your items are in our warehouse. Only then do we know the real weight and size, so you don’t pay too much.
## How to pay
By card, or from your wallet. If a payment fails, you pay nothing.`,
        zh: `## 第一次付款
货款、5% 服务费和所选的增值服务。
## 第二次付款
商品到仓后支付国际运费。这时才知道实际重量和尺寸，不会多付。
## 付款方式
银行卡或钱包。付款失败不会扣款。`,
      },
    },
  ],
  [
    'fees',
    {
      summary: { en: 'Every fee, and when you pay it.', zh: '每项费用及付款时间。' },
      links: [
        ['/payment-fees', 'Payment and fees', '付款与费用'],
        ['/freight-estimate', 'Estimate the freight', '预估运费'],
      ],
      body: {
        en: `## With your order
- Items: the price that you see
- Service fee: 5% of the items
- Extra services: the price beside each service
## With your shipment
- Freight: by weight or size, depending on the route
- Storage: free for 30 days, then 1% of the item price per day
- Duties: depending on the route and your country
## When you buy from a link
The seller may charge for delivery to our warehouse. You see this before you pay.`,
        zh: `## 下单时
- 商品：以显示价格为准
- 服务费：货款的 5%
- 增值服务：以各项服务标价为准
## 发货时
- 运费：按重量或体积计算，取决于线路
- 仓储：免费 30 天，之后每天为商品价格的 1%
- 关税：取决于线路和目的国
## 通过链接代购
卖家可能收取送到仓库的运费，付款前会显示。`,
      },
    },
  ],
  [
    'shipping-fee',
    {
      summary: { en: 'By weight or by size, whichever is higher.', zh: '重量与体积重，取较大者。' },
      links: [
        ['/freight-estimate', 'Estimate the freight', '预估运费'],
        ['/shipping', 'International shipping', '国际运输'],
      ],
      body: {
        en: `## Chargeable weight
Multiply length, width and height in cm, and divide by 5000 or 6000: this is the volumetric weight in kg. Many routes charge it when it is higher than the real weight.
## An example
A pillow of 50 × 40 × 20 cm weighs 0.8 kg, but its volumetric weight is 6.7 kg. With vacuum packing, it costs much less.
## After packing
If the packed box is lighter than estimated, you get the difference back. If it is heavier, you pay the difference before we send it.`,
        zh: `## 计费重量
长 × 宽 × 高（厘米）除以 5000 或 6000，得到体积重（公斤）。体积重大于实际重量时，多数线路按体积重计费。
## 举例
50 × 40 × 20 厘米的枕头重 0.8 公斤，体积重却有 6.7 公斤。真空压缩可省下大部分运费。
## 打包后
如果比预估轻，会退还差额；如果更重，补款后才会发出。`,
      },
    },
  ],
  [
    'consolidate',
    {
      summary: { en: 'Several items in one box.', zh: '多件商品合成一箱。' },
      links: [['/warehouse?for=consolidate', 'Your warehouse', '我的仓库']],
      body: {
        en: `- Select: open Warehouse, select the items and tap “Ship”.
- Packaging: choose a box, and protection for fragile items.
- Route: compare prices, days and duties.
- Insurance: choose insurance, or ship without it.
- Pay: we pack your shipment within a day after the payment.
## Not paid yet?
Your items stay in our warehouse until you pay, so you can change your mind.`,
        zh: `- 选择商品：打开“仓库”，勾选商品并点击“发货”。
- 包装：选择箱子，易碎品可加保护。
- 线路：比较价格、时效和关税。
- 保险：选择保险，或不投保发货。
- 付款：付款后一天内打包。
## 还没付款？
付款前商品仍在仓库，可以随时更改。`,
      },
    },
  ],
]);

/**
 * Builds the list afresh on each call, in the order of `HELP_ARTICLES` for this language, so a
 * caller can change the result without touching `ARTICLES`. The date must come without a time,
 * because midnight UTC is appended to it. In the body, the paragraphs of the text come first, then
 * a `:::links` paragraph, one paragraph for each link, and a closing `:::`. Both markers are
 * written even if an article has no links.
 */
export const helpArticles = (language: Language) =>
  HELP_ARTICLES[language].map(({ id, slug, title, publishedAt }) => {
    // The `!` only quiets the compiler. For a slug without an entry, `get` returns undefined and
    // the destructuring throws, so the whole list fails and not just one article. Each slug in the
    // lists of both languages therefore needs its entry in `ARTICLES`.
    const { summary, body, links } = ARTICLES.get(slug)!;
    // Picks the label by language and puts the path after it: the link of `customs` becomes
    // `International shipping|/shipping` in English and `国际运输|/shipping` in Chinese. The path is
    // the same in both, and it is what brings English words into a Chinese body. Another language
    // would need its own label in the tuple and in this lookup, or the row would begin with
    // "undefined".
    const rows = links.map(([path, en, zh]) => `${{ en, zh }[language]}|${path}`);
    return {
      articleId: id,
      articleType: 'HELP',
      slug,
      title,
      summary: summary[language],
      publishedAt: `${publishedAt}T00:00:00Z`,
      body: [...body[language].split('\n'), ':::links', ...rows, ':::'].map((line) => `<p>${line}</p>`).join(''),
    };
  });
