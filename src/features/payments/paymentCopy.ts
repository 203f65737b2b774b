import { texts } from '@/core/rules/texts';

/** Texts for several payment pages. The status page finds its texts by the name of its state: `receivedTitle`. */
export const paymentCopy = texts({
  priceChanged: [
    'The order amount has been updated to {amount}. Review the current amount before confirming payment.',
    '订单金额已更新为 {amount}。请核对当前金额后重新确认付款。',
  ],
  receivedTitle: ['Payment received', '本次付款已收到'],
  receivedSubtitle: [
    'This payment has been received. Check the business order for its remaining balance and progress.',
    '本次付款已收到。请返回业务订单查看剩余应付金额和处理进度。',
  ],
  rechargeReceivedSubtitle: [
    'Payment received. Your available balance remains subject to the recharge review and settlement shown in recharge records.',
    '充值付款已收到。可用余额请以充值记录中的审核与入账结果为准。',
  ],
  processingTitle: ['Payment processing', '支付处理中'],
  processingSubtitle: [
    'We are checking your payment automatically. Please do not pay again while confirmation is pending.',
    '正在自动查询付款结果，请稍候。确认完成前请勿重复付款。',
  ],
  checkingTitle: ['Checking payment', '正在核对支付状态'],
  checkingSubtitle: [
    'We are checking the order with the payment service. Returning here does not confirm payment.',
    '正在查询订单付款结果，返回此页面不代表支付成功。',
  ],
  failedTitle: ['Payment not completed', '付款未完成'],
  failedSubtitle: [
    'No successful payment has been confirmed. Check the order before starting another payment.',
    '目前未确认到成功付款，请先核对订单，再决定是否重新支付。',
  ],
  rechargeFailedSubtitle: [
    'No successful payment has been confirmed, and your wallet balance is unchanged. You can top up again.',
    '目前未确认到成功付款，钱包余额不变，可重新充值。',
  ],
  expiredTitle: ['Payment expired', '支付已过期'],
  expiredSubtitle: [
    'This payment session has expired. Return to the business order to start a new payment.',
    '本次支付会话已过期，请返回原业务重新发起付款。',
  ],
  rechargeExpiredSubtitle: [
    'This payment session has expired, and your wallet balance is unchanged. You can top up again.',
    '本次支付会话已过期，钱包余额不变，可重新充值。',
  ],
  refundedTitle: ['Payment refunded', '付款已退款'],
  refundedSubtitle: [
    'This payment has a refund. Check the business records for refund details.',
    '本次付款存在退款，请查看业务记录了解退款明细。',
  ],
  partiallyRefundedTitle: ['Payment partially refunded', '付款已部分退款'],
  partiallyRefundedSubtitle: [
    'Part of this payment has been refunded. Check the refunded amount and business records.',
    '本次付款仅部分退款，请查看退款金额和业务记录。',
  ],
  invalidTitle: ['Unable to identify this order', '无法识别这笔订单'],
  invalidSubtitle: [
    'Open the order from your account to check its payment status.',
    '请从账号的订单列表打开订单，查询付款结果。',
  ],
  unavailableTitle: ['Payment status unavailable', '暂时无法查询支付状态'],
  unavailableSubtitle: [
    'We could not check this order right now. Try checking again before making another payment.',
    '当前无法核对这笔订单，请先重新查询，避免重复付款。',
  ],
  signInTitle: ['Sign in to check payment', '登录后查询支付状态'],
  signInSubtitle: [
    'Sign in to the account that placed this order to view its payment status.',
    '请使用下单的账号登录，查看这笔订单的付款结果。',
  ],
  retryAction: ['Check payment status', '重新查询支付状态'],
  paymentMethod: ['Payment method', '支付方式'],
  automaticMethod: ['Use an available payment method', '使用可用支付方式'],
  paymentAddress: ['Payment delivery address', '付款收件地址'],
  defaultAddress: ['Use default address', '使用默认地址'],
  refundedAmount: ['Refunded amount', '已退款金额'],
});
