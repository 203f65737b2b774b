/*
 * Builds the messages of the checkout in both languages at once, so that a message kept in the
 * state needs no new lookup when the language changes. A message comes from a name in the table,
 * from the reason why something is unavailable, or from an error of the backend with a named text
 * to fall back on. Faults found by the validation use the same table, under their own names.
 */
import { type Language, texts } from '@/core/rules/texts';
import { shipmentRejectionReason, shipmentUnavailableReason } from '@/features/shipment/rules/failures';
import type { ShipmentFault } from '@/features/shipment/rules/validation';

/** In both languages, because the customer can change the language while it is shown. */
export type Message = Record<Language, string>;

/**
 * Taken from the table, so a misspelled name fails to compile. The English side is enough, because
 * each entry holds both languages.
 */
type MessageName = keyof (typeof TEXTS)['en'];

/**
 * Reads the table when it is called. Calling it while this module is still being evaluated would
 * throw, because TEXTS is declared further down.
 */
export const messageOf = (name: MessageName): Message => ({ en: TEXTS.en[name], zh: TEXTS.zh[name] });

/**
 * The reason is put into words here, once for each language, because a Message holds finished
 * sentences and not the code they came from.
 */
export const unavailableMessage = (reason: string): Message => ({
  en: shipmentUnavailableReason(reason, undefined, 'en'),
  zh: shipmentUnavailableReason(reason, undefined, 'zh'),
});

/** Why the backend refused something, in its own words if they are for customers. */
export const refusalMessage = (error: unknown, otherwise: MessageName): Message => ({
  en: shipmentRejectionReason(error, 'en') ?? TEXTS.en[otherwise],
  zh: shipmentRejectionReason(error, 'zh') ?? TEXTS.zh[otherwise],
});

/**
 * Compiles only while each ShipmentFault is also a name in the table. A new fault therefore needs
 * its text below first; 'route', for example, gives "Choose a current shipping route." and its
 * Chinese counterpart.
 */
export const validationText = (fault: ShipmentFault): Message => messageOf(fault);

/**
 * Each pair is English first, then Chinese. Both are plain strings, so the compiler doesn't notice
 * when they are swapped.
 */
const TEXTS = texts({
  notRestored: [
    'Your saved declaration could not be restored. Retry before replacing it.',
    '无法恢复已保存的申报，请先重试读取。',
  ],
  notLoaded: ['Warehouse items or addresses could not be loaded.', '无法加载仓库商品或地址。'],
  notReady: ['Some items are no longer ready to ship. Review your selection.', '部分商品状态已变化，请重新选择。'],
  noRoutes: ['Shipping options could not be loaded.', '运输方案加载失败。'],
  tooManyParcels: [
    'A shipment can contain up to 100 parcels. Deselect some and ship them separately.',
    '一个运单最多包含 100 个包裹，请取消部分选择并分批发货。',
  ],
  inventoryChanged: [
    'Inventory changed or could not be verified. Return to the warehouse and refresh your items.',
    '库存已变化或核验失败，请返回仓库刷新商品。',
  ],
  notChecked: [
    'The selected items could not be checked for this route. Your selections are saved. Please try again.',
    '暂时无法核实所选商品是否符合此线路要求。当前选择已保留，请重试。',
  ],
  addressChanged: [
    'Your address was changed in the meantime. Review it, and choose a route again.',
    '收货地址已变更，请核对地址并重新选择线路。',
  ],
  quoteChanged: [
    'The quote changed. Choose a current route and review packaging and insurance again.',
    '报价已变化，请重新选择线路并确认包装和保险。',
  ],
  rejected: [
    'The shipment was rejected. Review the address, declaration and available stock before resubmitting.',
    '提交未通过，请核对地址、申报资料和可用库存后重新提交。',
  ],
  unconfirmed: [
    'The result could not be confirmed. Retry this same request to recover the shipment without creating a duplicate.',
    '暂未确认创建结果。请重试同一请求以恢复运单，避免重复创建。',
  ],
  noCoupons: ['Coupons could not be loaded.', '优惠券加载失败。'],
  couponFailed: ['Coupon update failed. Refresh the shipment before trying again.', '优惠券更新失败，请刷新运单后重试。'],
  notRefreshed: ['Could not refresh this shipment. Please retry.', '暂时无法刷新运单，请重试。'],
  notCancelled: [
    'Cancellation was not confirmed. Refresh the shipment before editing.',
    '尚未确认取消成功，请刷新运单后再编辑。',
  ],
  cancelledElsewhere: [
    'This shipment was cancelled. Review your items to create a new one.',
    '此运单已取消，请核对商品后重新创建。',
  ],
  notPayable: [
    'The quote could not be confirmed for payment. Refresh and review the current total.',
    '无法确认付款报价，请刷新后核对最新金额。',
  ],

  // what is missing before a shipment can be created
  items: ['Select at least one item.', '请至少选择一个商品。'],
  inventory: ['Choose ready items from one warehouse with measured weights.', '请选择同一仓库内已就绪且完成称重的商品。'],
  address: ['Full name is required.', '请填写收件人姓名。'],
  route: ['Choose a current shipping route.', '请选择有效运输线路。'],
  packaging: ['Choose packaging supported by this route.', '请选择当前线路支持的包装。'],
  services: ['Review the services supported by this route.', '请核对当前线路支持的服务。'],
  taxNumber: ['Add the required tax number to your shipping address.', '请在收货地址中补充所需清关税号。'],
  insurance: ['Choose insurance or confirm that you want to ship without insurance.', '请选择保险，或确认本次发货不购买保险。'],
  coverage: ['Enter a valid insured value within the provider’s coverage limit.', '请输入保障限额内的有效投保金额。'],
  declaredValue: [
    'Review Customs Declaration and confirm a valid value within this route’s limit.',
    '请在海关申报中核对并确认线路限额内的有效价值。',
  ],
  customs: ['Review and confirm the declaration after changing items or currency.', '商品或币种已变化，请重新核对并确认申报。'],
});
