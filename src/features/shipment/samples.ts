/*
 * Builds a parcel, an address and a route that pass shipmentValidation together, given a choice
 * and a customs declaration that fit. Overrides are spread last and replace whole top-level
 * fields, so a nested object such as qc has to be passed complete.
 */
import type { CustomerAddress } from '@/core/contracts/account';
import type { ShipmentQuote } from '@/core/contracts/shipping';
import type { WarehouseItem } from '@/core/contracts/warehouse';

/** For tests: a parcel that can be shipped. */
export const readyItem = (fields: Partial<WarehouseItem> = {}): WarehouseItem => ({
  id: '1',
  warehouseId: 'yiwu',
  itemNo: 'WH-1',
  customerId: 'c',
  sourceType: 'forwarding',
  sourceNo: 'F-1',
  label: 'Mug',
  imageUrl: '',
  imageKey: 'parcel',
  weightGrams: 1200,
  lengthCm: 30,
  widthCm: 20,
  heightCm: 10,
  category: 'general',
  attributeCodes: [],
  status: 'ready_to_pack',
  qc: { photoPaths: [], expectedQuantity: 1, receivedQuantity: 1, exteriorResult: 'passed', issueAccepted: false },
  receivedAt: '2026-07-01T00:00:00Z',
  storageFreeUntil: '',
  version: 1,
  ...fields,
});

/**
 * It carries no customsCode, so a route with requireTaxNo stops at 'taxNumber' unless the caller
 * adds one.
 */
export const germanAddress = (fields: Partial<CustomerAddress> = {}): CustomerAddress => ({
  id: 'a',
  addressLabel: 'Home',
  receiver: 'Mara Lind',
  contact: '+49 30 1234567',
  email: '',
  countryCode: 'DE',
  province: '',
  city: 'Berlin',
  district: '',
  address: 'Torstraße 1',
  houseNo: '',
  postalCode: '10119',
  customsCode: '',
  identityNo: '',
  defaultAddress: true,
  status: 'active',
  version: 1,
  ...fields,
});

/**
 * Tax, insurance, services and packaging types are left out, so their checks ask for nothing. The
 * amounts are plain fields: changing baseFreightMinor leaves payableMinor at 500.
 */
export const routeQuote = (fields: Partial<ShipmentQuote> = {}): ShipmentQuote => ({
  routeId: 'air',
  routeName: 'Air',
  currency: 'USD',
  chargeableWeightGrams: 1200,
  baseFreightMinor: 500,
  fuelSurchargeMinor: 0,
  remoteFeeMinor: 0,
  packagingMinor: 0,
  discountMinor: 0,
  payableMinor: 500,
  etaDays: { minimum: 5, maximum: 9 },
  estimated: true,
  ...fields,
});
