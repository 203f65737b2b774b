/*
 * Describes parcels that customers announce before they reach the forwarding warehouse.
 * `createPreAlert` sends the customer's input with a key and returns it as an `IncomingParcel`,
 * which adds the id, number, status and version.
 */
import type { PageResult } from './page';

export type ForwardingCategory = 'general' | 'electronics' | 'fashion' | 'restricted';

export type ForwardingWarehouseAddress = {
  recipient: string;
  phone: string;
  postalCode: string;
  line1: string;
  city: string;
  region: string;
  country: string;
  fullAddress: string;
};

export type ForwardingPreAlertInput = {
  trackingNo: string;
  parcelName: string;
  /**
   * In hundredths of a yuan: 1250 means 12.50 yuan.
   */
  declaredValueCnyMinor: number;
  category: ForwardingCategory;
  note: string;
};

export type IncomingParcel = ForwardingPreAlertInput & {
  id: string;
  preAlertNo: string;
  /** "declared", or the name of a later state as the backend sends it. */
  status: string;
  /**
   * Can be missing; `getWarehouseAddress` returns an address without needing a parcel.
   */
  warehouseAddress?: ForwardingWarehouseAddress;
  createdAt: string;
  version: number;
};

export type ForwardingRepository = {
  listPage(query: { page: number; size: number }): Promise<PageResult<IncomingParcel>>;
  getWarehouseAddress(): Promise<ForwardingWarehouseAddress>;
  createPreAlert(request: ForwardingPreAlertInput & { idempotencyKey: string }): Promise<IncomingParcel>;
  /** Returns the first 100. */
  list(): Promise<IncomingParcel[]>;
  get(id: string): Promise<IncomingParcel>;
};
