/*
 * Combines one repository for each area of the app in a single object, so that code written
 * against this type works with either implementation. Every key is required: a new one must be
 * added to both sets before they compile. `ProductCommerceRepository` is not a member, so reviews
 * and the server's cart have to be reached another way.
 */
import type { AccountRepository } from './account';
import type { AffiliateRepository } from './affiliate';
import type { AfterSaleRepository } from './afterSale';
import type { AuthRepository } from './auth';
import type { CatalogRepository } from './catalog';
import type { CheckoutRepository } from './checkout';
import type { CommerceRepository } from './commerce';
import type { ContentRepository } from './content';
import type { ForwardingRepository } from './forwarding';
import type { MemberActivityRepository } from './memberActivity';
import type { MessagingRepository } from './messaging';
import type { PaymentsRepository } from './payments';
import type { PurchasingRepository } from './purchasing';
import type { RetailOrderRepository } from './retail';
import type { ShippingRepository } from './shipping';
import type { WalletRepository } from './wallet';
import type { WarehouseRepository } from './warehouse';

/** All repositories that exist twice: over HTTP and in memory. */
export type RepositorySet = {
  auth: AuthRepository;
  payments: PaymentsRepository;
  account: AccountRepository;
  catalog: CatalogRepository;
  checkout: CheckoutRepository;
  commerce: CommerceRepository;
  /**
   * Some of its methods are optional, so a complete set can still lack them.
   */
  retail: RetailOrderRepository;
  purchasing: PurchasingRepository;
  forwarding: ForwardingRepository;
  warehouse: WarehouseRepository;
  shipping: ShippingRepository;
  wallet: WalletRepository;
  messaging: MessagingRepository;
  content: ContentRepository;
  affiliate: AffiliateRepository;
  memberActivity: MemberActivityRepository;
  afterSale: AfterSaleRepository;
};
