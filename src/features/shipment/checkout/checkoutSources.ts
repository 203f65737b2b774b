import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { ShippingRepository } from '@/core/contracts/shipping';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import type { KeyValueStorage } from '@/core/state/storage';
import type { AddressRepository } from '@/features/addresses/addressChanges';
import type { ShipmentSource } from '@/features/shipment/checkout/loadShipment';

export type CheckoutSources = {
  customerId: string;
  source: ShipmentSource;
  /** The parcels to ship, or with source "retail" the order items. */
  initialSelectedIds: readonly string[];
  /** Chosen by itself when its price is known. */
  initialRouteId?: string;
  warehouse: WarehouseRepository;
  shipping: ShippingRepository;
  account: AddressRepository;
  retail: RetailOrderRepository;
  draftStorage: KeyValueStorage;
  /** The storage times on the cards are those of this moment. */
  nowIso: string;
  /** Where the list of carriers says that the freight can still change. */
  costPromisePlacement?: 'before-routes' | 'after-routes';
  /** Opens the payment of the shipment's freight. The checkout stays open below it. */
  openPayment(shipmentId: string): void;
  /** Replaces the checkout by the shipment's page. */
  leaveForShipment(shipmentId: string): void;
  leave(): void;
};
