/*
 * Pairs each order status with its English and Chinese label. `created` and `unpaid` share one, so
 * the customer sees no difference between them.
 */
import type { RetailOrderStatus } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';

export const retailStatusLabels = texts<Record<RetailOrderStatus, string>>({
  created: ['Awaiting payment', '等待付款'],
  unpaid: ['Awaiting payment', '等待付款'],
  paid: ['Paid', '已付款'],
  fulfilling: ['Processing', '处理中'],
  shipped: ['Shipped', '已发货'],
  completed: ['Completed', '已完成'],
  cancelled: ['Cancelled', '已取消'],
  refunding: ['Refunding', '退款处理中'],
  closed: ['Closed', '已关闭'],
});
