import type { RetailFulfillmentDetail } from '@/core/contracts/retail';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { boughtIn } from '@/core/rules/boughtParcels';
import { shippingRule } from '@/core/rules/shippable';
import type { Contents } from '@/features/warehouse/parcel/readParcel';
import { hasArrived, type WarehouseRecord } from '@/features/warehouse/records';

export type ParcelState = {
  mayShip: boolean;
  /** Why it can't be shipped. Undefined if it is in a shipment, or if that isn't known. */
  status?: WarehouseRecord['status'];
  /** A bought item that the customer must confirm first. */
  toConfirm?: RetailFulfillmentDetail;
  /** A bought item with more choices than shipping, or with a refund to follow. */
  toManage?: RetailFulfillmentDetail;
  /** It was stored too long to be shipped. */
  isOverLimit?: boolean;
  /** The contents could not be loaded. */
  isUnknown?: boolean;
};

export function parcelState(item: WarehouseItem, contents: Contents): ParcelState {
  if (shippingRule({ ...contents, parcels: [item] }).mayShipParcel(item)) return { mayShip: true };
  if (!hasArrived(item)) return { mayShip: false, status: 'to_warehouse' };
  if (boughtIn(item).length > 0 && !contents.items) return { mayShip: false, isUnknown: true };
  const waiting = contents.items?.filter(({ fulfillment }) => fulfillment.status !== 'ready_for_consolidation') ?? [];
  const toConfirm = waiting.find(({ fulfillment }) => fulfillment.status === 'awaiting_user_decision');
  // the state of an item says more than that of its parcel
  const status = (toConfirm ?? waiting[0])?.fulfillment.status ?? (item.status === 'ready_to_pack' ? undefined : item.status);
  return {
    mayShip: false,
    status,
    toConfirm,
    toManage: contents.items?.find(({ allowedActions, itemReturn }) => itemReturn || allowedActions.length > 0),
    isOverLimit: contents.items?.some(({ storage }) => storage?.limitReached),
  };
}
