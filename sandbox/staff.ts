// What the staff write back. They answer in the language of the question.
import { both, isChinese } from './languages';
import type { Content } from './parcels';

/**
 * Chooses a ready-made reply by testing the question against a list of patterns. supportReply uses
 * one shared table, while warehouseReply builds a small table for each call, because some of its
 * answers contain the figures of the inspected goods. Both hand their table and a fallback to
 * answer(), which takes the first row that matches. So the order of the rows matters: narrow
 * patterns must stand before broad ones. “My payment failed” also fits the general row about
 * paying, but gets the text about failed payments because that row comes earlier.
 */
type Answer = [pattern: RegExp, english: string, chinese: string];

/**
 * Gives one reply even if the question touches several subjects, since the search stops at the
 * first match. “Where is my refund?” fits both the refund row and the tracking row, and gets the
 * refund text because that row is higher. The patterns have no g flag, and need to stay without
 * it: with g, test() remembers a position between calls, and the shared table would then miss
 * matches.
 */
function answer(answers: Answer[], question: string, otherwise: [english: string, chinese: string]): string {
  // The fallback gets a null in the place of the pattern, so that it has the same shape as a row
  // and the texts are at the same positions. It also makes sure that a question without a match,
  // even an empty one, gets a reply.
  const [, english, chinese] = answers.find(([pattern]) => pattern.test(question)) ?? [null, ...otherwise];
  // A Chinese question gets the plain Chinese text. For any other question, both texts go through
  // both(), as with other texts of the sandbox.
  return isChinese(question) ? chinese : both(english, chinese);
}

// oxfmt-ignore
const SUPPORT: Answer[] = [
  [/password|(log|sign)(ged|ing)? ?in|密码|登录/i, 'On the sign-in page, tap “Forgot password?” and follow the steps. If you get no code, look into your spam folder.', '请在登录页点击“Forgot password?”，按提示操作。收不到验证码时，请查看垃圾邮件。'],
  [/pay.*(fail|declin|error)|(付款|支付)失败/i, 'If a payment fails, you pay nothing. A bank can hold the amount for a few days. Try another card, or pay from your wallet.', '付款失败不会扣款，银行可能会暂时冻结该金额几天。请更换银行卡，或使用钱包付款。'],
  [/withdraw|balance|in my wallet|提现|余额/i, 'Open Me → Wallet to see your balance. If you tap “Withdraw”, the money reaches your bank in 1 to 3 working days.', '打开“我的 → 钱包”可查看余额。点击“Withdraw”提现，1 到 3 个工作日到账。'],
  [/pay.*(twice|again)|second payment|(两次|再次|又要).*[付钱]/i, 'You first pay for the items. When they are in our warehouse, we know their weight, and you pay for the freight.', '先付货款。商品到仓称重后，再付国际运费。'],
  [/service fee|服务费/i, 'The service fee is 5% of the price of the items.', '服务费为商品金额的 5%。'],
  [/taobao|1688|from a link|淘宝|代购/i, 'Yes. Open Me → Buy for Me and paste the link of the product. We buy it for you.', '可以。打开“我的 → 代购”，粘贴商品链接，由我们代为购买。'],
  [/\b(ship|send|take)\b.*(perfume|liquid|cosmetic|batter|power bank|food)|prohibited|[寄运].*(香水|液体|化妆品|电池|充电宝|食品)|禁运/i, 'Only some routes take batteries, liquids and cosmetics. When you choose a route, you see which ones take your items.', '电池、液体和化妆品仅部分线路可寄。选择线路时，会显示哪些线路可寄。'],
  [/address|地址/i, 'Open Me → Shipping Addresses. New shipments use the new address. If a shipment is paid already, send us its number (SH…), and we try to stop it.', '打开“我的 → 收货地址”修改，新的运单会使用新地址。如运单已付款，请发来运单号（SH…），我们会尽量拦截。'],
  [/(how long|how many days).*(ship|take|deliver)|(寄|运|送).*(多久|几天)/i, 'From our warehouse, air freight takes 1 to 2 weeks, and sea freight 4 to 5 weeks. When you choose a route, you see its days.', '从仓库发出后，空运约 1 到 2 周，海运约 4 到 5 周。选择线路时会显示各线路的时效。'],
  [/(shipping|delivery|freight).*(cost|fee|price)|(cost|how much).*(ship|deliver|freight)|运费/i, 'It depends on weight, size and country. You see the price of each route before you pay. Two items in one box cost much less than two boxes.', '运费取决于重量、尺寸和目的国，付款前会显示各线路的价格。两件商品合箱比分开寄便宜得多。'],
  [/\blost\b|never (came|arrived|got|received)|丢|没收到/i, 'Please send us the number of the shipment (SH…). We ask the carrier, and check its insurance.', '请提供运单号（SH…），我们向承运商查询并核对保险。'],
  [/damage|broke|crack|\bdent|defect|wrong (item|size|colou?r)|missing|insur|claim|坏|破|裂|碎|损|错发|发错|少了|缺件|保险|理赔/i, 'Keep the item and its box. Within 48 hours after delivery, open Me → Returns & Refunds, tap “New request” and describe what is wrong. We don’t need photos. If you bought the item from a link or elsewhere, send us the number of the order (PO…) or shipment (SH…), and we open the request for you.', '请保留商品和外箱。送达后 48 小时内，打开“我的 → 退货退款”，点击“New request”并说明问题，无需照片。如果是链接代购或在其他地方购买的商品，请发来订单号（PO…）或运单号（SH…），由我们为你提交申请。'],
  [/cancel|取消/i, 'Open your order. If it isn’t paid yet, tap “Cancel order”. If it is paid, tap “Request refund”: the money goes to your wallet.', '请打开订单：未付款时点击“取消订单”，已付款时点击“申请退款”，退款会到钱包。'],
  [/return|退货/i, 'Open Me → Returns & Refunds and tap “New request”. Most sellers accept returns within 7 days after the item has reached our warehouse.', '请打开“我的 → 退货退款”，点击“New request”。多数卖家接受到仓后 7 天内退货。'],
  [/refund|money|退款/i, 'To ask for a refund, open Me → Returns & Refunds and tap “New request”. For items from a link or from elsewhere, tell us here what is wrong, with the number of the order (PO…) or shipment (SH…). Refunds for items go to your wallet, and freight goes back the way you paid it. You can spend your balance at once, or withdraw it to your bank in 1 to 3 working days.', '申请退款：打开“我的 → 退货退款”，点击“New request”。链接代购或其他地方购买的商品，请在这里说明问题并提供订单号（PO…）或运单号（SH…）。商品退款会到钱包，运费原路退回。钱包余额可立即使用，也可提现到银行，需 1 到 3 个工作日。'],
  [/customs|tax|dut(y|ies)|关税|清关/i, 'It depends on the route. With DDP, the price includes duties. With DAP, you pay them to the carrier when the parcel arrives.', '取决于线路：DDP 的价格已含关税；DAP 需在包裹到达时向承运商缴纳。'],
  [/where|track|arriv|when|多久|到哪|物流/i, 'Open Me → In Transit to track your parcel. If nothing changes for 5 days, send us the number of the shipment, and we ask the carrier.', '打开“我的 → 运输中”即可追踪包裹。如果 5 天没有更新，请把运单号发给我们，我们向承运商查询。'],
  [/coupon|discount|优惠/i, 'You can use one coupon for each order and one for each shipment. Choose it at checkout.', '每个订单和每个运单各可使用一张优惠券，可在结算时选择。'],
  [/storage|store|仓储|存放/i, 'Storage is free for 30 days. After that, it costs 1% of the item price per day, for up to 180 days in total.', '仓储免费 30 天，之后每天收取商品价格的 1%，最长 180 天。'],
  [/pay|card|支付|付款/i, 'You can pay by card or from your wallet. If a payment fails, you pay nothing.', '可使用银行卡或钱包付款。付款失败不会扣款。'],
  [/\b(size|fits?|real|material|leather)\b|尺码|材质|真皮/i, 'Send us the link of the product and your question, and we ask the seller before you order.', '请发来商品链接和问题，我们会在下单前询问卖家。'],
  [/delete.*account|注销/i, 'We can do that for you. First withdraw the money in your wallet. Then we send you an e-mail to confirm.', '可以为你注销。请先提现钱包余额，我们随后发送确认邮件。'],
  [/thank|^ok(ay)?\b|谢谢|^好的?/i, 'You are welcome. We are here every day from 9:00 to 21:00, Beijing time.', '不客气。我们每天 9:00 至 21:00（北京时间）在线。'],
  [/^(hi|hello|hey|good (morning|evening))\b|\b(human|real person)\b|你好|您好|在吗|人工/i, 'Hello! What can we do for you? If it is about an order or a shipment, please send its number.', '你好！请问有什么可以帮忙？如与订单或运单有关，请提供号码。'],
];

/**
 * True exactly when supportReply would answer from the table and not with its request for more
 * details. Both read the same rows, so a new row in SUPPORT changes the two together.
 */
export const isUsual = (question: string) => SUPPORT.some(([pattern]) => pattern.test(question));

/**
 * The fallback asks for details and a number, and so makes no promise about a question that no row
 * covers.
 */
export const supportReply = (question: string) =>
  answer(SUPPORT, question, [
    'Thank you. Please tell us more. If it is about an order or a shipment, please send its number.',
    '谢谢留言。请再详细说明一下。如与订单或运单有关，请提供号码。',
  ]);

/**
 * The part of a parcel's record that the replies need. The measurements are text and go into the
 * sentences as they are, without rounding or conversion.
 */
interface Inspected {
  contents: Content[];
  measurement: { weightKg: string; lengthCm: string; widthCm: string; heightCm: string };
}

/** A colleague has the goods in front of them. */
export function warehouseReply(question: string, { contents, measurement }: Inspected): string {
  const { weightKg, lengthCm, widthCm, heightCm } = measurement;
  // Put together once, so that the English and the Chinese answer can't name different sizes.
  const size = `${lengthCm} × ${widthCm} × ${heightCm} cm`;
  // Counts pieces, not kinds of goods: contents with quantities 2 and 1 give 3, and the reply says
  // “3 of 3 are here”. Both numbers in that sentence are this sum, so it can't report a
  // difference. Empty contents give 0, because the sum starts there.
  const pieces = contents.reduce((sum, { quantity }) => sum + quantity, 0);
  // oxfmt-ignore
  const answers: Answer[] = [
    [/size|long|wide|measure|big|尺寸|多大|多长/i, `We measured it with its box: ${size}.`, `连同包装测量为 ${size}。`],
    [/weigh|heavy|重/i, `It weighs ${weightKg} kg with its box.`, `连同包装重 ${weightKg} 公斤。`],
    [/how many|pieces|complete|missing|quantity|几件|数量|齐/i, `We counted again: ${pieces} of ${pieces} are here, with everything in the box.`, `我们重新清点：${pieces} 件全部在，配件齐全。`],
    [/colou?r|颜色/i, 'We compared it with the seller’s photo in daylight. It is the same color.', '我们在自然光下与卖家图片对比，颜色一致。'],
    [/broken|crack|whole|damage|scratch|dent|坏|裂|划|完好/i, 'We took everything out and checked all sides. Only the box has a dent. The item is fine.', '我们取出检查了每一面：只有外盒有凹痕，里面的商品完好。'],
    [/work|switch on|battery|能用|开机/i, 'We tried it for a minute, and it works.', '我们试用了一分钟，工作正常。'],
    [/smell|dirt|stain|clean|味|脏|污/i, 'It is clean and has no smell.', '很干净，没有异味。'],
    [/label|tag|brand|标签|吊牌/i, 'The label is there and matches your order.', '标签还在，内容与订单一致。'],
  ];
  // Only the rows about size, weight and number use the record; the others are fixed texts. “How
  // big and heavy is it?” gets just the size, because that row comes before the one about weight.
  return answer(answers, question, ['We checked it again and took another photo.', '我们重新查看，并补拍了一张照片。']);
}
