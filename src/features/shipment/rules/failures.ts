/*
 * Turns backend errors and route refusals into a decision or a text for the customer. Errors
 * arrive as unknown values, so their fields are read step by step through `fieldsOf`. Known codes
 * get a text from the tables below. Other backend text is passed on only if it looks like a
 * sentence and not like a code.
 */
import { texts, type Language } from '@/core/rules/texts';
import { fieldsOf } from '@/core/rules/values';

const QUOTE_CHANGED = ['SHIPPING_QUOTE_VERSION_CHANGED', 'SHIPPING_ROUTE_NOT_ELIGIBLE', 'QUOTE_VERSION_CHANGED'];

/** The customer saw another price than the one that is valid now. */
export function shipmentQuoteChanged(error: unknown): boolean {
  const { code, message, details } = fieldsOf(error);
  const { body, reason } = fieldsOf(details);
  // The code can sit in any of four places, depending on where the error arose. `String` turns a
  // missing field into "undefined", which matches nothing in the list.
  return [code, message, fieldsOf(body).code, reason].some((text) => QUOTE_CHANGED.includes(String(text)));
}

/** The backend's own sentence about a refusal, if it is one for customers. */
export function shipmentRejectionReason(error: unknown, language: Language): string | undefined {
  const { code, message } = fieldsOf(fieldsOf(fieldsOf(error).details).body);
  // Has to come before the general rule: this code also starts with SHIPPING_, so the backend's
  // own message could be returned instead.
  if (code === 'SHIPPING_PARCEL_ATTRIBUTES_UNAVAILABLE') return REASONS[language].ATTRIBUTES_UNAVAILABLE;
  const isForCustomers = typeof code === 'string' && /^(SHIPPING|WAREHOUSE|RETAIL)_[A-Z0-9_]+$/.test(code);
  // some refusals have only another code as their message
  const isSentence = typeof message === 'string' && message.length <= 500 && !/^\s*[A-Z0-9_]*\s*$/.test(message);
  // The length is measured before trimming. The pattern also matches an empty or blank message, so
  // that gives undefined too.
  return isForCustomers && isSentence ? message.trim() : undefined;
}

/** Why a route can't carry the parcel. `detail` is the backend's own reason, a code or a sentence. */
export function shipmentUnavailableReason(reason: string, detail: string | undefined, language: Language): string {
  const table = REASONS[language];
  // The detail is tried first because it is more specific than the reason. `Object.hasOwn` keeps a
  // text such as "constructor" from finding an inherited property.
  const known = [detail, reason].find((code): code is keyof typeof table => code !== undefined && Object.hasOwn(table, code));
  if (known) return table[known];
  // A detail of only capitals and underscores is a code without a text here, so the general
  // sentence replaces it. The same happens without a detail.
  return detail && !/^[A-Z_]+$/.test(detail) ? detail : UNAVAILABLE[language].text;
}

/**
 * Kept apart from REASONS, whose keys are looked up as backend codes.
 */
const UNAVAILABLE = texts({
  text: ['This route is unavailable. Check the destination or contact support.', '此线路暂不可用，请核对收货地址或联系客服。'],
});

/**
 * The keys are compared with the codes the backend sends, so renaming one makes its reason fall
 * back to the general sentence. ATTRIBUTES_UNAVAILABLE also serves rejected shipments.
 */
const REASONS = texts({
  ATTRIBUTES_UNAVAILABLE: [
    'Some selected items still need warehouse review of their product category and shipping attributes. Contact support to complete the review before submitting. Insurance is optional and does not affect this check.',
    '部分所选商品尚未完成商品分类和物流属性审核，请联系客服完成仓库审核后再提交。保险为可选项，不影响此项核验。',
  ],
  CONFIGURATION_INVALID: [
    "This route's quote is temporarily unavailable. Choose another route or contact support.",
    '此线路报价暂不可用，请选择其他线路或联系客服。',
  ],
  DESTINATION_UNSUPPORTED: ['This route does not serve the destination country.', '此线路不支持当前目的地国家。'],
  DESTINATION_REQUIRED: ['Choose a destination country or region.', '请选择目的地国家或地区。'],
  POSTAL_CODE_REQUIRED: ['Add a postal code to the shipping address.', '请在收货地址中填写邮政编码。'],
  POSTAL_CODE_UNSUPPORTED: ['This route does not serve the destination postal code.', '此线路不支持当前邮政编码。'],
  WEIGHT_OUT_OF_RANGE: ["The parcel weight is outside this route's limits.", '包裹重量超出此线路的收货范围。'],
  DIMENSIONS_OUT_OF_RANGE: ["The parcel dimensions exceed this route's limits.", '包裹尺寸超出此线路限制。'],
  GIRTH_OUT_OF_RANGE: ["The parcel girth exceeds this route's limit.", '包裹围长超出此线路限制。'],
  ATTRIBUTE_RESTRICTED: [
    'This route cannot carry one or more of the selected item attributes.',
    '所选商品包含此线路不支持的货物属性。',
  ],
  CATEGORY_RESTRICTED: ['This route does not support the selected product category.', '此线路不支持所选商品类别。'],
  PACKAGING_RESTRICTED: ['This route does not support the selected packaging.', '此线路不支持当前包装类型。'],
  ROUTE_NOT_EFFECTIVE: ['This route is not available yet.', '此线路尚未生效。'],
  ROUTE_EXPIRED: ["This route's published rate has expired.", '此线路的已发布报价已过期。'],
});
