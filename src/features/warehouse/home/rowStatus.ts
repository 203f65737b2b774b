import { texts } from '@/core/rules/texts';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { storageDays, storageTimeLeft } from '@/features/warehouse/storageTime';

/** Why a row can't be shipped yet. With any other status, it waits for the warehouse or is in a shipment. */
export const rowStatusLabels = texts<
  Partial<Record<WarehouseRecord['status'], string>> & Record<'shipped' | 'other' | 'review', string>
>({
  procurement_pending: ['Order processing', '订单处理中'],
  procured: ['Purchased', '已采购'],
  to_warehouse: ['Domestic delivery', '国内运输'],
  warehouse_received: ['Received · awaiting inspection', '已收货 · 待完成质检'],
  inspecting: ['Inspection or required services pending', '质检或必要增值服务待完成'],
  awaiting_user_decision: ['Confirm intake', '待确认入库'],
  storage_active: ['In paid storage', '付费存仓中'],
  qc_pending: ['Pending QC', '待质检'],
  qc_issue: ['QC issue', '质检异常'],
  restricted_item: ['Restricted item', '受限商品'],
  storage_expiring: ['Storage expiring', '仓储即将到期'],
  shipped: ['Already in a paid shipment', '已在付款的运单中'],
  other: ['Reserved or awaiting verification', '已加入运单或待核验'],
  /** Shown in addition to the status, until the warehouse knows which routes can carry it. */
  review: [
    'Shipping attributes await warehouse verification. Contact support; shipping will unlock after review.',
    '待仓库核验物流属性，完成后可提包。请联系客服跟进。',
  ],
});

/** Whether the warehouse may have a question about the goods. */
export const isInspected = ({ status, parcelId }: WarehouseRecord): boolean =>
  parcelId !== undefined && (status === 'inspecting' || status === 'qc_pending');

const TO_DECIDE: readonly WarehouseRecord['status'][] = ['awaiting_user_decision', 'storage_active', 'qc_issue'];

/** A row that the warehouse is reviewing has a notice already. It shows its status only if the customer must do something. */
export const showsStatus = ({ selectable, logisticsReviewPending, status }: WarehouseRecord): boolean =>
  !selectable && (!logisticsReviewPending || TO_DECIDE.includes(status));

const DAY = 86_400_000;

/** Urgent on the last day, and overdue from one day after the deadline. */
export function storageUrgency(deadline: string | undefined, nowIso: string): 'urgent' | 'overdue' | undefined {
  const left = storageTimeLeft(deadline, nowIso) ?? 0;
  if (left > 0 && left <= DAY) return 'urgent';
  return (storageDays(deadline, nowIso) ?? 0) < 0 ? 'overdue' : undefined;
}
