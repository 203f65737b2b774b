// What the assistant answers. It answers in the language of the question.
import type { AiMessage, AiMode } from '@/core/contracts/assistant';

import { answerAboutOrders, answerAboutParcels } from './assistantRecords';
import { shoppingAnswer } from './assistantShopping';
import { PHOTOGRAPHED } from './photographed';
import { goods } from './goods';
import { productOn } from './pictures';
import { isUsual, supportReply } from './staff';

export type Answer = Pick<AiMessage, 'text'> & Partial<AiMessage>;

export interface Question {
  customerId: string;
  text: string;
  /** What the customer asked before, if this refines it: "Cheaper ones". */
  before?: string;
  agent: string;
  mode: AiMode;
  /** The attached pictures, in base64. */
  pictures: string[];
  /** The products of the earlier replies, newest first. */
  shown: string[];
}

const PARCELS =
  /parcel|shipment|shipping|(my|the) package|ship (it|them )?together|my warehouse|包裹|运单|物流|运输|到仓|合箱|运费|发货/i;
const ORDERS = /refund|\breturn|my order|order status|complain|address|different item|wrong item|退款|退货|订单|投诉|地址/i;
/** How customers ask for help, and not for a product. */
const HELP = new RegExp(
  [
    '^(hi|hello|hey)( there)?\\W*(what can you do)?\\W*$|^thank.{0,16}$|^你好[，。！!]*$|谢谢',
    '\\b(how (do|can|long)|why|can i|do i|my (wallet|coupon|payment|account)|from taobao|service fee|customs|broken)\\b|password',
    '怎么|为什么|多久|多少|吗|密码|坏|碎',
  ].join('|'),
  'i',
);

export function answerTo(question: Question): Answer {
  const { text, agent, pictures, customerId } = question;
  if (text.includes('"productFound"')) return recognise(text, pictures[0] ?? '');
  // customers ask the first assistant that they see
  const isAbout = (subject: RegExp) => agent === 'shopping' && subject.test(text);
  if (agent === 'logistics' || isAbout(PARCELS)) return { text: answerAboutParcels(customerId, text) };
  if (agent === 'support' || isAbout(ORDERS)) return { text: answerAboutOrders(customerId, text) };
  if (HELP.test(text) && isUsual(text)) return { text: supportReply(text) };
  return shoppingAnswer(question);
}

/**
 * The answer to a photo search. It recognises the pictures of our own products. For any other picture, it chooses a
 * product by the picture's length.
 */
function recognise(question: string, picture: string): Answer {
  const slugs = [...PHOTOGRAPHED.keys()];
  const slug = productOn(picture) ?? slugs[picture.length % slugs.length];
  const good = goods().find((one) => one.slug === slug);
  if (!good || !picture) return { text: JSON.stringify({ productFound: false }) };
  const description = question.includes('Simplified Chinese') ? good.nameZh : good.name;
  return { text: JSON.stringify({ productFound: true, query: good.category.nameZh, description }) };
}
