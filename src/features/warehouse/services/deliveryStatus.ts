import type { ServiceDeliveryStatus } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';

/** The status of a service in the warehouse. */
export const SERVICE_DELIVERY_STATUS_LABELS = texts<Record<ServiceDeliveryStatus, string>>({
  WAITING_PAYMENT: ['Awaiting payment', '待付款'],
  PENDING: ['Pending', '待处理'],
  PROCESSING: ['In progress', '处理中'],
  COMPLETED: ['Completed', '已完成'],
  ABNORMAL: ['Needs attention', '异常待处理'],
  CANCELLED: ['Cancelled', '已取消'],
  PAUSED: ['Paused', '已暂停'],
});
