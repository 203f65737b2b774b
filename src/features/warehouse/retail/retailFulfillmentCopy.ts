/*
 * Holds the English and Chinese wording for the bought items, and the names of item and shipment
 * statuses. Each entry is a pair, English first, and callers pick a language before they read a
 * text, as in `retailFulfillmentCopy[language]`. Entries that depend on a number are functions:
 * `itemCount(1)` gives "1 item" and `itemCount(2)` gives "2 items". The days and percentages in
 * `rules` are plain words that follow no setting, so they have to be edited by hand when the terms
 * change. `notStored` is made by `failureText` once, when the module loads, so its wording is kept
 * in one place.
 */
import type { RetailConsolidationStatus, RetailItemStatus } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { NotStored } from '@/features/payments/unsettled';
import { failureText } from '@/ui/failureText';

/** Texts of the page with the bought items. */
export const retailFulfillmentCopy = texts({
  pageTitle: ['Warehouse management', '仓库管理'],
  eyebrow: ['PURCHASED ITEM FULFILLMENT', '已购商品履约'],
  title: ['Purchased items in cloud warehouse', '已购商品云仓'],
  subtitle: [
    'Choose overseas shipping or a wallet refund. Daily storage is calculated automatically.',
    '每件商品可选择寄往海外或退货退款，日仓储费由系统自动计算。',
  ],
  rules: [
    [
      'Choose within 7 days or the item is returned automatically.',
      'Storage is free for 30 days from warehouse intake.',
      'After that, each started 24 hours costs 1% of purchase value, up to 180 days.',
      'Delivery auto-confirms after 14 days.',
    ],
    [
      '入仓检查后 7 天内决策，超时自动退货。',
      '仓库签收后 30 天内免费存放。',
      '之后每个已开始的 24 小时按购入货值 1% 计费，最多存放 180 天。',
      '物流送达 14 天后自动确认收货。',
    ],
  ],
  decision: ['Awaiting decision', '待用户决策'],
  stored: ['Storage payable', '待付仓储费'],
  ready: ['Ready to consolidate', '待合箱'],
  shipping: ['International delivery', '国际配送'],
  loading: ['Loading purchased items…', '正在加载已购商品…'],
  loadError: ['Purchased-item fulfillment is temporarily unavailable.', '暂时无法加载已购商品履约信息。'],
  reload: ['Reload', '重新加载'],
  emptyTitle: ['No purchased items need a warehouse decision', '暂无待处理的已购商品'],
  emptyBody: [
    'After order processing, inbound delivery and inspection, paid products appear here.',
    '订单处理、国内运输和入仓检查完成后，已购商品会显示在这里。',
  ],
  processingTitle: ['Your paid order is moving to the cloud warehouse', '已付款订单正在进入云仓'],
  processingBody: [
    'Order processing, domestic delivery and inspection are running. This page refreshes automatically.',
    '订单处理、国内运输和入仓检查正在进行，本页面会自动刷新。',
  ],
  singleCurrency: ['One shipment can contain items in only one currency.', '同一个国际包裹只能选择相同币种的商品。'],
  actionSuccess: ['The cloud warehouse instruction has been saved.', '云仓操作已保存。'],
  returnSuccess: [
    'The goods value was credited to the wallet. Inspection fees remain non-refundable.',
    '商品金额已退回钱包，商品检查费用不退。',
  ],
  earlierAction: [
    'Your last instruction was saved after all. Check your items, then tap again to return this one too.',
    '上一次操作已保存。请先查看商品状态，如仍需退回此商品，请再次点击。',
  ],
  earlierMonth: [
    'Your earlier payment for 30 days of storage was received. To pay for 30 more days, tap again.',
    '上一次的 30 天仓储付款已成功。如需再续 30 天，请再次点击。',
  ],
  monthUnclear: [
    'We could not confirm your payment for storage. Tap again in a minute or two: you won’t pay twice.',
    '仓储付款结果尚未确认。请稍后再次点击，不会重复扣款。',
  ],
  notStored: [failureText(new NotStored(), '', 'en'), failureText(new NotStored(), '', 'zh')],
  balanceTooLow: [
    'Nothing was paid: your wallet balance is too low. Top up your wallet, then try again.',
    '钱包余额不足，未扣款。请先充值再重试。',
  ],
  actionFailed: ['The operation failed. Refreshed data is shown; try again.', '操作未完成，已刷新最新状态，请重试。'],

  inspection: ['Inspection', '检查服务'],
  included: ['Included', '已包含'],
  chooseBefore: ['Choose before', '决策截止'],
  storageUntil: ['Free storage until', '免费仓储截止'],
  confirmBefore: ['Confirm before', '确认截止'],
  storageCycles: ['Historical paid periods', '历史已付周期'],
  estimatedFee: ['Legacy 30-day fee', '历史 30 天费用'],
  dailyFee: ['Daily fee after free period', '免费期后每日费用'],
  currentStorageFee: ['Current storage payable', '当前应付仓储费'],
  chooseShipping: ['Confirm warehouse intake', '确认入库'],
  store30Days: ['Legacy storage for 30 days', '历史规则存仓 30 天'],
  renew30Days: ['Renew legacy 30 days', '按历史规则续存 30 天'],
  endStorage: ['End storage and ship', '结束存仓并寄出'],
  returnItem: ['Return to wallet', '退货并退钱包'],
  confirmReceipt: ['Confirm receipt', '确认收货'],
  addToShipment: ['Add to consolidation', '加入本次合箱'],
  selected: ['Selected for consolidation', '已加入本次合箱'],
  reserved: ['Reserved in an international shipment', '已加入国际合箱'],
  refundTitle: ['Wallet refund', '钱包退款'],
  refunded: ['The refund is in your wallet.', '退款已到钱包。'],
  inspectionNonrefundable: ['extra service fees are non-refundable', '增值服务费用不予退还'],
  reminder: [(days: number) => `Paid storage expires in ${days} days.`, (days) => `本期云仓将在 ${days} 天后到期。`],

  nextStepTitle: ['Next step: pay international freight', '下一步：支付国际运费'],
  nextStepBody: [
    'Your products are reserved for this shipment. Payment starts overseas delivery.',
    '商品已锁定到本次合箱，完成支付后将进入国际运输。',
  ],
  payFreight: ['Pay freight', '支付物流费'],
  builderTitle: ['Build an international shipment', '创建国际合箱'],
  builderBody: [
    'Selected products share one destination, one parcel and one freight payment.',
    '所选商品共用一个收货地址、一个包裹和一笔物流费。',
  ],
  selectedCount: [(count: number) => `${count} selected`, (count) => `已选择 ${count} 件`],
  packaging: ['Optional packaging protection', '可选包装保护'],
  packagingLater: [
    'Packaging, protection and freight are confirmed by route in shipment checkout.',
    '包装、保护和运费将在发货流程中按线路确认。',
  ],
  noPackaging: ['No extra packaging service is available.', '当前没有可选包装服务。'],
  createShipment: ['Create consolidation and calculate freight', '创建合箱并计算运费'],
  shipments: ['International shipments', '国际物流单'],
  itemCount: [(count: number) => `${count} ${count === 1 ? 'item' : 'items'}`, (count) => `${count} 件商品`],
  packagingFee: ['Packaging', '包装服务'],
  freightFee: ['Freight', '国际运费'],
  total: ['Payable', '应付合计'],
  tracking: ['Tracking', '物流单号'],
  paid: ['Paid', '已支付'],
  cancelled: ['Cancelled', '已取消'],
});

/**
 * The keys are the status values of the contract, and other code compares them: `refundNote` looks
 * for `wallet_refunded`, and `ITEM_COMMANDS` takes `ready_for_consolidation` as the sign that
 * storage has ended. So a label can be reworded freely, but a key can't be renamed here alone. The
 * `Record` type ties the table to `RetailItemStatus`, so that a status added to the contract also
 * needs its two labels here. For example, `storage_active` reads "In paid storage" in English.
 */
export const retailItemStatusLabels = texts<Record<RetailItemStatus, string>>({
  payment_pending: ['Payment pending', '待支付'],
  procurement_pending: ['Order Processing', '订单处理中'],
  procured: ['Purchased', '订单已确认'],
  to_warehouse: ['To warehouse', '发往云仓'],
  warehouse_received: ['Warehouse received', '云仓已收货'],
  inspecting: ['Inspecting', '检查中'],
  awaiting_user_decision: ['Awaiting decision', '待决策'],
  ready_for_consolidation: ['Ready to consolidate', '待合箱'],
  storage_active: ['In paid storage', '付费存仓中'],
  returning: ['Returning', '退货中'],
  returned: ['Returned', '已退货'],
  wallet_refunded: ['Wallet refunded', '已退钱包'],
  international_shipping: ['International shipping', '国际运输中'],
  delivered: ['Delivered', '已送达'],
  completed: ['Completed', '已完成'],
});

/**
 * A shipment has its own statuses, so its labels are apart from those of the items in it.
 * `delivered` and `completed` are in both tables with the same words, but `packing` and
 * `cancelled` are only here, and a lookup in the wrong table would find no text for them. On its
 * way abroad, an item is `international_shipping` while a shipment is `in_transit`: the Chinese
 * labels are the same, the English ones differ.
 */
export const retailConsolidationStatusLabels = texts<Record<RetailConsolidationStatus, string>>({
  awaiting_freight_payment: ['Awaiting freight payment', '待支付物流费'],
  packing: ['Packing', '打包中'],
  in_transit: ['In transit', '国际运输中'],
  delivered: ['Delivered', '已送达'],
  completed: ['Completed', '已完成'],
  cancelled: ['Cancelled', '已取消'],
});

/**
 * The texts in one language, for helpers that get them already chosen, such as `deadlineOf` in
 * `itemFacts.ts`. It is derived from the English table, so a new entry above is part of it without
 * a second edit. The Chinese table has to fit this type as well, because `itemFacts` passes on
 * whichever language it was given. An entry that takes a number must therefore be a function in
 * both languages.
 */
export type RetailFulfillmentCopy = (typeof retailFulfillmentCopy)['en'];
