import type { AccountRepository } from '@/core/contracts/account';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { ShippingRepository } from '@/core/contracts/shipping';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import type { KeyValueStorage } from '@/core/state/storage';
import type { ShipmentSource } from '@/features/shipment/checkout/loadShipment';

export type CheckoutSources = {
  customerId: string;
  source: ShipmentSource;
  /** The parcels to ship, or with source "retail" the order items. */
  requestedIds: readonly string[];
  /** Chosen by itself when its price is known. */
  initialRouteId?: string;
  warehouse: WarehouseRepository;
  shipping: ShippingRepository;
  account: Pick<AccountRepository, 'listAddresses'>;
  retail: RetailOrderRepository;
  draftStorage: KeyValueStorage;
  /** Opens the payment of the shipment's freight. The checkout stays open below it. */
  openPayment(shipmentId: string): void;
  /** Replaces the checkout by the shipment's page. */
  leaveForShipment(shipmentId: string): void;
  leave(): void;
};
