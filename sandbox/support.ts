// The support's answers to customers who name an order or a shipment. staff.ts has those to general questions.
import { moneyText } from '@/core/rules/moneyText';

import { stateOf } from './assistantRecords';
import { openRequest, requestFor } from './domains/afterSales';
import { findPurchase } from './domains/purchasing';
import { shopShipmentsOf } from './domains/retailConsolidations';
import { ordersOf } from './domains/retailOrders';
import { insuranceIn, minor } from './freight';
import { both, isChinese } from './languages';
import { type Parcel, parcelsOf } from './parcels';
import { lossInsurance, shipmentsOf } from './shipments';
import { supportReply } from './staff';

/** What can be wrong, and its code in a request. */
const PROBLEMS: [pattern: RegExp, reasonCode: string][] = [
  [/missing|empty|\blost\b|never (came|arrived|got|received)|少了|缺件|空的|空箱|丢|没收到/i, 'MISSING_ITEM'],
  [/(wrong|different) (?!address)|错发|发错|不一样/i, 'WRONG_ITEM'],
  [/damage|broke|crack|\bdent|坏|破|裂|碎|损/i, 'DAMAGED'],
  [/defect|quality|质量|瑕疵/i, 'QUALITY'],
  [/refund|complain|退款|投诉/i, 'OTHER'],
];

/**
 * The first pattern that matches wins, so the order of `PROBLEMS` counts: "refund, it came broken"
 * is DAMAGED, because the general words about refunds stand last.
 */
const reasonIn = (text: string) => PROBLEMS.find(([pattern]) => pattern.test(text))?.[1];
/**
 * Takes the first number in the text, in capitals, because `lookUp` compares the prefix exactly:
 * "where is ro1001" gives RO1001.
 */
const numberIn = (text: string) => /\b(RO|PO|SH|RC)\d+/i.exec(text)?.[0].toUpperCase();

/** `said` is all that the customer has written, because the problem and the number can be in different messages. */
export function replyTo(customerId: string, said: string[]): string {
  const question = said.at(-1) ?? '';
  const say = (english: string, chinese: string) => (isChinese(question) ? chinese : both(english, chinese));
  const parcel = parcelsOf(customerId).find((known) => isNamedIn(question, known));
  // A parcel that is here and can be shipped, but is named with a problem, goes on to the search
  // for an order or shipment number.
  if (parcel && (isHeldUp(parcel) || !reasonIn(question))) return say(...answerAbout(parcel));

  // The latest message with a number wins: after "RO12" and then "SH7 is late", it is SH7.
  const number = said.map(numberIn).filter(Boolean).at(-1);
  // The last message itself must have a number or a problem. Otherwise an old number would catch
  // every later question, and "thanks" after "RO12" would get the state of the order again.
  if (!number || !(numberIn(question) || reasonIn(question))) return supportReply(question);

  const found = lookUp(customerId, number);
  if (!found) return say(`We can’t find ${number} in your account. Check the number.`, `账户中没有 ${number}，请核对号码。`);
  // The problem may be older than the number: with "the cup is broken" and then "PO12", the first
  // message is the description.
  const description = said.filter(reasonIn).at(-1);
  const [state, stateZh] = stateOf(found.status);
  // This has to come before the answer with the state, which would catch these shipments too. The
  // address may be mentioned one message before or after the number, so the last two count.
  if (found.hasOnlyState && !NOT_TRAVELLING.includes(found.status) && said.slice(-2).some((text) => /address|地址/i.test(text))) {
    return say(
      `We have asked the carrier to stop ${number}, and write to you here as soon as they answer. Please send us the right address.`,
      `已请承运商拦截 ${number}，有结果后会在这里回复。请发来正确的地址。`,
    );
  }
  if (!description || found.hasOnlyState) return say(`${number}: ${state}.`, `${number}：${stateZh}。`);
  // for items of the shop, the app has a form
  if (!found.claim) return supportReply(description);

  const { orderId, amount, currency, title } = found.claim;
  const evidenceJson = JSON.stringify({ lineTitle: title, description });
  const reason = { reasonCode: reasonIn(description), resolutionType: 'REFUND', requestedAmount: amount, evidenceJson };
  // A request that exists for this order is used again, so a customer who repeats the problem
  // doesn't open a second one. The answer therefore names the amount of the request, not that of
  // the claim.
  const { afterSaleNo, requestedAmount } =
    requestFor(customerId, orderId) ?? openRequest(customerId, { orderId, currency }, reason);
  const money = moneyText(minor(requestedAmount), currency);
  return say(
    `We have opened request ${afterSaleNo} for ${number}, for ${money}. It is under Me → Returns & Refunds. We decide in 1 to 2 working days. Keep all that you have received until then.`,
    `已为 ${number} 提交申请 ${afterSaleNo}，金额 ${money}，可在“我的 → 退货退款”查看。我们会在 1 到 2 个工作日内审核，请先保留已收到的商品和外箱。`,
  );
}

/** Customers know the number of the warehouse, of the courier, or of their announcement. */
const isNamedIn = (text: string, { parcelNo, trackingNo, sourceType, sourceReference }: Parcel) =>
  [parcelNo, trackingNo, ...(sourceType === 'SELF_MAILED' ? [sourceReference] : [])].some((number) =>
    text.toUpperCase().includes(number.toUpperCase()),
  );

/** It hasn't arrived, or can't be shipped yet. Any other problem is about what was in it. */
const isHeldUp = ({ status, attributeCodesResolved }: Parcel) => status === 'EXPECTED' || !attributeCodesResolved;

function answerAbout({ status, attributeCodesResolved }: Parcel): [english: string, chinese: string] {
  if (status === 'EXPECTED') {
    return [
      'This parcel has not reached our warehouse. We are asking its courier, and write to you here as soon as they answer.',
      '该包裹尚未到仓，已联系快递核实，有结果后会在这里回复。',
    ];
  }
  if (attributeCodesResolved) return ['This parcel has reached our warehouse.', '该包裹已到仓。'];
  return [
    'We are checking which routes take this parcel, and write to you here when you can ship it.',
    '正在核对该包裹可走的线路，可发货后会在这里通知。',
  ];
}

/**
 * In these states there is nothing for a carrier to stop. `lookUp` itself sets LOST.
 */
const NOT_TRAVELLING = ['QUOTED', 'UNPAID', 'CANCELLED', 'LOST'];

/**
 * With neither `hasOnlyState` nor `claim`, a described problem goes to the general support answer.
 */
interface Found {
  status: string;
  /** There is nothing to complain about yet, or no longer. */
  hasOnlyState?: boolean;
  /** What a request would be for. */
  claim?: { orderId: string; amount: string; currency: string; title: string };
}

function lookUp(customerId: string, number: string): Found | undefined {
  const id = number.slice(2);
  if (number.startsWith('RO')) return ordersOf(customerId).find(({ order }) => order.id === id)?.order;
  if (number.startsWith('RC')) return shopShipmentsOf(customerId).find((shipment) => shipment.id === id);
  if (number.startsWith('PO')) {
    const { order, payment } = findPurchase(customerId, id) ?? {};
    // An unknown purchase gives undefined here, and one without a successful payment gives the
    // order without a claim, so no request is opened for it.
    if (!order || payment?.status !== 'SUCCEEDED') return order;
    const { status, paidTotal: amount, currency, items } = order;
    return { status, claim: { orderId: id, amount, currency, title: items[0]?.title ?? '' } };
  }
  const shipment = shipmentsOf(customerId).find(({ order }) => order.id === id);
  if (!shipment) return undefined;
  const { order, parcels, rate, chosen, latestQuote, isLost } = shipment;
  const { status, currency } = order;
  if (isLost && lossInsurance(shipment)) return { status: 'LOST', hasOnlyState: true };
  if (!isLost && status !== 'DELIVERED') return { status, hasOnlyState: true };
  // For a lost shipment the first parcel counts, for a delivered one the first without a
  // `recordId`. If all have one, there is no claim.
  const claimed = parcels.find(({ recordId }) => isLost || !recordId)?.contents[0];
  if (!claimed) return { status };
  // A delivered shipment insured for 50 claims "50.00". One that is lost, or insured for 0, claims
  // `payableTotal`.
  const { insured } = insuranceIn(rate, chosen);
  // without insurance, the carrier gives back the freight
  const amount = insured > 0 && !isLost ? insured.toFixed(2) : latestQuote.payableTotal;
  // The claim keeps the prefix, as in SH7, while that of a purchase has the bare id.
  return { status, claim: { orderId: number, amount, currency, title: claimed.title } };
}
