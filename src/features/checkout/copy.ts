import { texts } from '@/core/rules/texts';

/** Texts that several parts of the checkout use. */
export const checkoutCopy = texts({
  title: ['Order Confirmation', '确认订单'],
  retry: ['Try again', '重试'],
  orders: ['My orders', '我的订单'],
  returnToCart: ['Return to cart', '返回购物车'],
  invalidAddress: ['Complete every delivery address field before payment.', '请完整填写所有收货地址字段后再支付。'],
  invalidEmail: ['Enter a valid contact email before submitting your order.', '请填写有效的联系邮箱后再提交订单。'],
  invalidRegion: ['Select a valid state / province from the list.', '请从固定选项选择有效的州 / 省。'],
  notStored: [
    'Your phone could not store the order safely, so it was not sent. Free some storage and try again.',
    '手机无法安全保存订单，因此未提交。请清理存储空间后重试。',
  ],
  submitFailed: ['Could not submit your order. Please review your details and retry.', '订单提交失败，请检查信息后重试。'],
});
