// The Chinese texts of the warehouse services.
import { CHECKOUT_SERVICES } from '@/backend/mock/seeds/checkoutServices';
import { CHECKOUT_SERVICE_TEXTS, type CheckoutServiceSlug } from '@/backend/mock/seeds/checkoutServiceTexts';
import { MOCK_INSPECTION_SERVICES, MOCK_PACKAGING_SERVICES } from '@/backend/mock/seeds/retailServices';

import { both } from './languages';

/**
 * Name and description by slug. The type demands an entry for every slug, so a new service without
 * Chinese texts doesn't compile.
 */
const CHECKOUT: Record<CheckoutServiceSlug, [name: string, description: string]> = {
  manual: ['人工质检', '商品到仓后核对颜色、款式、数量和外观损坏，每个商品行免费包含。'],
  basic: ['基础照片（4 张）', '商品到仓后拍摄四张整体照片，每个商品行免费包含。'],
  'speedy-response': ['优先采购', '该商品行进入采购优先队列，不论数量，每个商品行 ¥5。'],
  'priority-stock-in': ['优先入库', '该商品行进入收货优先队列，不论数量，每个商品行 ¥5。'],
  premium: ['精细质检', '按您列出的做工要点和尺寸逐项细查，按件收费。'],
  photos: ['细节特写照片', '按您指定的细节拍摄特写，每张 ¥2，数量不限。'],
  videos: ['60 秒实物视频', '不超过 60 秒的视频，全方位展示您的商品，每段 ¥20。'],
  power: ['通电检查', '为电子商品通电，并记录是否有正常反应，每件 ¥15。'],
  serial: ['序列号与标签核对', '拍摄您指定的序列号和标签，每件 ¥15。'],
  repack: ['更换包装', '按您的要求调整商品原有包装，每个商品行 ¥5。'],
  foam: ['珍珠棉包裹', '用柔软的珍珠棉包裹商品，防刮防轻微磕碰，每个商品行 ¥5。'],
  dust: ['防尘袋', '将商品装入柔软的防尘袋，每个商品行 ¥5。'],
  air: ['气柱包装', '外套一层气柱，缓冲途中的碰撞，每个商品行 ¥20。'],
  epe: ['珍珠棉加固', '用硬质珍珠棉从各面支撑易碎商品，每个商品行 ¥30。'],
  vacuum: ['真空压缩', '抽出衣物等软质商品中的空气，减小体积，每个商品行 ¥20。'],
  seal: ['塑封', '用薄膜紧密包裹商品，保持密封和清洁，每个商品行 ¥10。'],
  kraft: ['牛皮纸气泡袋', '小件商品改用带缓冲的纸袋，每个商品行 ¥5。'],
  'remove-packaging': ['去除原包装', '按您的要求去除卖家或品牌的包装，每个商品行 ¥5。'],
  'shoe-trees': ['充气鞋撑', '充气鞋撑让鞋子在包裹中保持形状，每个商品行 ¥5。'],
  'fold-shoebox': ['折叠鞋盒', '将鞋盒折平，随鞋一起寄出，每个商品行 ¥5。'],
  'remove-tags': ['去除吊牌和标签', '去除您确认的吊牌、贴纸和标签，每个商品行 ¥5。'],
  'model-try-on': ['模特试穿照片', '模特试穿您的衣服或鞋子，正面、背面、左侧、右侧共四张，每件 ¥30。'],
};

/**
 * These two are shared by several entries of `OWN`.
 */
const FREE = '免费包含，无需操作。';
const NOT_FIRST = '如未优先处理，请联系客服核实。具体日期取决于卖家和物流。';

/** What is different for these services. */
const OWN = new Map<CheckoutServiceSlug, { time?: string; notice?: string; guarantee?: string }>([
  ['manual', { notice: FREE }],
  ['basic', { notice: FREE }],
  ['speedy-response', { time: '付款后即进入优先队列，采购团队在工作时间处理。', guarantee: NOT_FIRST }],
  ['priority-stock-in', { time: '包裹到仓并与订单匹配后，优先处理。', guarantee: NOT_FIRST }],
]);

/**
 * The defaults for services that have no text of their own in `OWN`.
 */
const TIME = '商品入库后处理，通常在一个工作日内完成。购物节期间和大批量商品需要更长时间。';
const NOTICE = '请在付款前写清您的要求。服务开始后不予退款；如要求不清楚，我们会先向您确认。';
const GUARANTEE = '如结果不清楚或有遗漏，请在商品出库前告诉我们，我们免费重做。';

// Runs once, on import. It pairs each English text with its Chinese one through `both`, so a
// module that needs the translations must import this one first.
for (const { name, metadataJson } of CHECKOUT_SERVICES) {
  // `Object` turns a null into an empty object, so reading the property can't throw. The cast is
  // not checked: a slug without an entry in `CHECKOUT` stops the import at the next line.
  const slug = String(Object(JSON.parse(metadataJson ?? '{}')).sourceServiceId) as CheckoutServiceSlug;
  const [inChinese, description] = CHECKOUT[slug];
  const texts = CHECKOUT_SERVICE_TEXTS[slug];
  // Each default applies on its own. For "speedy-response", time and guarantee come from `OWN`,
  // while the notice is still `NOTICE`.
  const { time = TIME, notice = NOTICE, guarantee = GUARANTEE } = OWN.get(slug) ?? {};
  both(name, inChinese);
  both(texts.description, description);
  // The introduction has its own English text but shares the Chinese description.
  both(texts.introduction, description);
  both(texts.serviceTime, time);
  both(texts.purchaseNotice, notice);
  both(texts.serviceGuarantee, guarantee);
  both(texts.effectCaption, '示意图，请以您的实物照片为准。');
  both(texts.exampleCaption, '示意视频。');
  // Only some services ask for instructions.
  if (texts.instructionsPlaceholder) both(texts.instructionsPlaceholder, '请写下您的要求');
}

/**
 * Matched by position, not by name: both lists must keep the order and length of their seed lists.
 * A service inserted there would shift the texts after it, and one added at the end would get
 * undefined.
 */
const INSPECTIONS = ['1 张商品照片', '6 张商品照片', '12 张商品照片', '全面质检', '定制质检'];
const PACKAGING = ['保护膜', '全新外箱', '加固珍珠棉', '八角保护'];

for (const [index, { name }] of MOCK_INSPECTION_SERVICES.entries()) both(name, INSPECTIONS[index]!);
for (const [index, { name }] of MOCK_PACKAGING_SERVICES.entries()) both(name, PACKAGING[index]!);
