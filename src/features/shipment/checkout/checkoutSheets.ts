/*
 * Names what can lie open over the checkout: plain names for sheets that draw on the state, and
 * tagged objects for details.
 */
import type { ShipmentRoute } from '@/core/contracts/shipping';
import type { PackagingDetail } from '@/features/shipment/packaging/packagingDetail';
import type { WarehouseRecord } from '@/features/warehouse/records';

export type CheckoutSheet =
  | 'address'
  | 'packaging'
  | 'customs'
  | 'instructions'
  | 'items'
  | 'breakdown'
  | 'coupons'
  | 'storageCoupons'
  | 'cancel'
  | 'exit';

/**
 * Checking `of` tells TypeScript which other fields exist, so a detail can't be opened without its
 * data.
 */
export type DetailSheet =
  | { of: 'item' | 'services' | 'purchaseNote' | 'storage'; row: WarehouseRecord }
  | { of: 'note'; parcelId: string }
  | { of: 'info'; title: string; body: string }
  | { of: 'estimate' }
  | { of: 'packaging'; detail: PackagingDetail }
  | { of: 'route'; route: ShipmentRoute }
  | { of: 'photos'; images: string[]; index: number };
