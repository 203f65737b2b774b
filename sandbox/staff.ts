// What the staff write back. They answer in the language of the question.
import type { Content } from './parcels';

type Answer = [pattern: RegExp, english: string, chinese: string];

const isChinese = (text: string) => /[\u4E00-\u9FFF]/.test(text);

function answer(answers: Answer[], question: string, otherwise: [english: string, chinese: string]): string {
  const [, ...texts] = answers.find(([pattern]) => pattern.test(question)) ?? [null, ...otherwise];
  return texts[isChinese(question) ? 1 : 0]!;
}

// oxfmt-ignore
const SUPPORT: Answer[] = [
  [/cancel|取消/i, 'You can cancel an order in its details until we have bought it. Your money is back in your wallet within a minute.', '在我们完成采购前，您可以在订单详情中取消订单，款项会在一分钟内退回钱包。'],
  [/return|退货/i, 'Open the item in your warehouse and choose “Return”. Sellers take most goods back within 7 days after they have reached us.', '请在仓库中打开该商品并选择“退货”。多数卖家接受到仓后 7 天内退货。'],
  [/refund|money|退款/i, 'Refunds go to your wallet. You can spend them at once, or withdraw them to your bank in 1 to 3 working days.', '退款会退回您的钱包，可立即使用，也可在 1 到 3 个工作日内提现到银行。'],
  [/customs|tax|dut(y|ies)|关税|清关/i, 'It depends on the route. The price of an express route includes duties; with the others, the carrier asks you for them on arrival.', '取决于线路：包税快递的价格已含关税，其他线路由承运商在到达时向您收取。'],
  [/where|track|arriv|when|多久|到哪|物流/i, 'You can see every stop under “Parcels”. If nothing has changed for 5 days, write us the number of the parcel and we ask the carrier.', '您可以在“包裹”中查看每一站。如果 5 天没有更新，请把包裹号发给我们，我们向承运商查询。'],
  [/coupon|discount|优惠/i, 'You can use one coupon for each order and one for each shipment. Those that fit are listed first at the checkout.', '每个订单和每次发货各可使用一张优惠券，结算时会优先列出可用的优惠券。'],
  [/storage|store|仓储|存放/i, 'Storage is free for 30 days. After that it costs 1 % of the price each day, for half a year at most.', '免费存放 30 天，之后每天收取商品价格的 1%，最长存放半年。'],
  [/pay|card|支付|付款/i, 'If a payment fails, nothing is taken. Try another card, or pay from your wallet.', '支付失败不会扣款。请更换银行卡，或使用钱包支付。'],
  [/size|fit|尺码/i, 'Send us the link and your measurements, and we ask the seller before you order.', '请把链接和您的尺寸发给我们，我们会在您下单前询问卖家。'],
  [/thank|谢谢/i, 'You are welcome. We are here every day from 9 to 21, Beijing time.', '不客气。我们每天 9 点到 21 点（北京时间）在线。'],
];

export const supportReply = (question: string) =>
  answer(SUPPORT, question, [
    'Thank you. Please send us the number of your order or parcel, and we look into it right away.',
    '谢谢您的留言。请把订单号或包裹号发给我们，我们马上查看。',
  ]);

interface Inspected {
  contents: Content[];
  measurement: { weightKg: string; lengthCm: string; widthCm: string; heightCm: string };
}

/** A colleague has the goods in front of them. */
export function warehouseReply(question: string, { contents, measurement }: Inspected): string {
  const { weightKg, lengthCm, widthCm, heightCm } = measurement;
  const size = `${lengthCm} × ${widthCm} × ${heightCm} cm`;
  const pieces = contents.reduce((sum, { quantity }) => sum + quantity, 0);
  // oxfmt-ignore
  const answers: Answer[] = [
    [/size|long|wide|measure|big|尺寸|多大|多长/i, `We measured it with its box: ${size}.`, `连同包装测量为 ${size}。`],
    [/weigh|heavy|重/i, `It weighs ${weightKg} kg with its box.`, `连同包装重 ${weightKg} 公斤。`],
    [/how many|pieces|complete|missing|quantity|几件|数量|齐/i, `We counted again: ${pieces} of ${pieces} are here, with everything in the box.`, `我们重新清点：${pieces} 件全部在，配件齐全。`],
    [/colou?r|颜色/i, 'We held it next to the picture of the seller in daylight. It is the same colour.', '我们在自然光下与卖家图片对比，颜色一致。'],
    [/broken|crack|whole|damage|scratch|dent|坏|裂|划|完好/i, 'We took everything out and looked at all sides. Only the box has a dent; what is in it is whole.', '我们取出检查了每一面：只有外盒有凹痕，里面的商品完好。'],
    [/work|switch on|battery|能用|开机/i, 'We tried it for a minute, and it works.', '我们试用了一分钟，工作正常。'],
    [/smell|dirt|stain|clean|味|脏|污/i, 'It is clean, and we smell nothing.', '很干净，没有异味。'],
    [/label|tag|brand|标签|吊牌/i, 'The label is on it and says the same as your order.', '标签还在，内容与您的订单一致。'],
  ];
  return answer(answers, question, ['We looked again and took another picture for you.', '我们重新查看，并为您补拍了一张照片。']);
}
