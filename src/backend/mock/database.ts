/*
 * Holds the data of one mock shop and gives out its ids. `createDatabase` fills a new object from
 * the seeds, and repositories read and change that object directly. `resetDatabase` refills the
 * same object, so repositories that hold it go on working, and raises `generation`, which shows a
 * pending request that the shop has changed under it. A counter holds the last number given out,
 * not the next one.
 */
import { numbered } from '@/backend/mock/numbering';
import { CATALOG_SEED, type MockProduct } from '@/backend/mock/seeds/catalog';
import { AFFILIATE_COMMISSIONS, AFFILIATE_DASHBOARD, PRODUCT_VIEWS } from '@/backend/mock/seeds/member';
import { defaultNotificationPreferences, MESSAGE_CHANNELS, MESSAGES } from '@/backend/mock/seeds/messaging';
import { WALLET_BALANCE_MINOR, WALLET_COUPONS, WALLET_PAYMENT_TARGETS } from '@/backend/mock/seeds/wallet';
import { WAREHOUSE_SEED } from '@/backend/mock/seeds/warehouse';
import type { AffiliateCommission, AffiliateDashboard } from '@/core/contracts/affiliate';
import type { AfterSaleRequest } from '@/core/contracts/afterSale';
import type { CommerceOrder } from '@/core/contracts/commerce';
import type { IncomingParcel } from '@/core/contracts/forwarding';
import type { ProductView } from '@/core/contracts/memberActivity';
import type { ChannelMessage, MessageChannel, NotificationPreference } from '@/core/contracts/messaging';
import type { PaymentStart } from '@/core/contracts/payments';
import type { PurchaseOrder } from '@/core/contracts/purchasing';
import type { RetailConsolidation, RetailFulfillmentDetail, RetailOrder, RetailOrderPayment } from '@/core/contracts/retail';
import type { Consolidation } from '@/core/contracts/shipping';
import type { PaymentTarget, WalletCoupon, WalletTransaction } from '@/core/contracts/wallet';
import type { WarehouseItem } from '@/core/contracts/warehouse';

/**
 * An order kept under its idempotency key. Placing an order spans a wait, so the reservation
 * carries a generation that can be compared with the shop's: a reset in between raises the shop's
 * by one.
 */
export type OrderReservation<Order> = { generation: number; order: Order; finalized: boolean };

type SentMessage = { channelId: string; text: string; messages: ChannelMessage[] };

/**
 * The data of one shop in memory. Unless a comment says otherwise, the maps store commands by idempotency key. Don't
 * keep a reference to a list: a reset replaces it.
 */
export type MockDatabase = {
  /** Increases with every reset. */
  generation: number;

  products: MockProduct[];
  /**
   * Number of the last product id. It is 24 after the start, so the next product would be
   * `product_025`.
   */
  fixedCounter: number;
  /** In the order in which they were added. */
  wishlistIds: Set<string>;

  /** Orders of the older kind. Both kinds take their numbers from `orderCounter`. */
  orders: CommerceOrder[];
  /**
   * Separate from `commandResults`, so an order and its payment may use the same key without
   * getting each other's result.
   */
  orderReservations: Map<string, OrderReservation<CommerceOrder>>;
  orderCounter: number;
  /**
   * Results of the checkout's payments.
   */
  commandResults: Map<string, PaymentStart>;

  retailOrders: RetailOrder[];
  retailOrderReservations: Map<string, OrderReservation<RetailOrder>>;
  retailPaymentResults: Map<string, PaymentStart>;
  /** By order id. */
  retailOrderPayments: Map<string, RetailOrderPayment[]>;
  retailItemFulfillments: RetailFulfillmentDetail[];
  retailStorageResults: Map<string, RetailFulfillmentDetail>;
  retailFulfillmentCounter: number;
  retailConsolidations: RetailConsolidation[];
  retailConsolidationPaymentResults: Map<string, RetailConsolidation>;
  retailConsolidationCounter: number;

  purchaseOrders: PurchaseOrder[];
  purchaseReservations: Map<string, PurchaseOrder>;
  purchaseCounter: number;

  incomingParcels: IncomingParcel[];
  /**
   * Usually filled by `command`. In the scenario "unknown_tracking", the repository fills it
   * itself before it throws.
   */
  forwardingReservations: Map<string, IncomingParcel>;
  forwardingCounter: number;

  warehouseItems: WarehouseItem[];
  consolidations: Consolidation[];
  consolidationReservations: Map<string, Consolidation>;
  consolidationCounter: number;

  walletBalanceMinor: number;
  /** Newest first. */
  walletTransactions: WalletTransaction[];
  walletCoupons: WalletCoupon[];
  walletPaymentTargets: PaymentTarget[];
  /**
   * The set of withdrawals can tell only that a key was used, while the map of payments also keeps
   * the target for the key.
   */
  walletReservations: { withdrawals: Set<string>; payments: Map<string, PaymentTarget> };
  walletCounter: number;

  messageChannels: MessageChannel[];
  messages: ChannelMessage[];
  messageReservations: Map<string, SentMessage>;
  messageCounter: number;
  notificationPreferences: NotificationPreference[];

  affiliateDashboard: AffiliateDashboard;
  /** Newest first. */
  affiliateCommissions: AffiliateCommission[];
  affiliateReservations: { referrals: Map<string, AffiliateCommission>; withdrawals: Map<string, AffiliateDashboard> };
  affiliateCounter: number;

  /** Newest first, one for each product. */
  productViews: ProductView[];
  viewReservations: Map<string, ProductView>;
  viewCounter: number;

  /** Newest first. */
  afterSales: AfterSaleRequest[];
  afterSaleReservations: Map<string, AfterSaleRequest>;
  afterSaleCounter: number;
};

/**
 * Makes an independent shop: the seeds are cloned, so changes in one shop reach neither the seeds
 * nor another shop. The counters of messages, commissions and product views start at the length of
 * their seeds, so the first new entry counts on from the seeded ones.
 */
export function createDatabase(): MockDatabase {
  const database: MockDatabase = {
    generation: 0,

    products: [],
    fixedCounter: 0,
    wishlistIds: new Set(),

    orders: [],
    orderReservations: new Map(),
    orderCounter: 0,
    commandResults: new Map(),

    retailOrders: [],
    retailOrderReservations: new Map(),
    retailPaymentResults: new Map(),
    retailOrderPayments: new Map(),
    retailItemFulfillments: [],
    retailStorageResults: new Map(),
    retailFulfillmentCounter: 0,
    retailConsolidations: [],
    retailConsolidationPaymentResults: new Map(),
    retailConsolidationCounter: 0,

    purchaseOrders: [],
    purchaseReservations: new Map(),
    purchaseCounter: 0,

    incomingParcels: [],
    forwardingReservations: new Map(),
    forwardingCounter: 0,

    warehouseItems: structuredClone(WAREHOUSE_SEED),
    consolidations: [],
    consolidationReservations: new Map(),
    consolidationCounter: 0,

    walletBalanceMinor: WALLET_BALANCE_MINOR,
    walletTransactions: [],
    walletCoupons: structuredClone(WALLET_COUPONS),
    walletPaymentTargets: structuredClone(WALLET_PAYMENT_TARGETS),
    walletReservations: { withdrawals: new Set(), payments: new Map() },
    walletCounter: 0,

    messageChannels: structuredClone(MESSAGE_CHANNELS),
    messages: structuredClone(MESSAGES),
    messageReservations: new Map(),
    messageCounter: MESSAGES.length,
    notificationPreferences: structuredClone(defaultNotificationPreferences),

    affiliateDashboard: structuredClone(AFFILIATE_DASHBOARD),
    affiliateCommissions: structuredClone(AFFILIATE_COMMISSIONS),
    affiliateReservations: { referrals: new Map(), withdrawals: new Map() },
    affiliateCounter: AFFILIATE_COMMISSIONS.length,

    productViews: structuredClone(PRODUCT_VIEWS),
    viewReservations: new Map(),
    viewCounter: PRODUCT_VIEWS.length,

    afterSales: [],
    afterSaleReservations: new Map(),
    afterSaleCounter: 0,
  };
  // Must come after the object exists, because `createProducts` takes the ids from its
  // `fixedCounter`. The empty list above only fills the place until then.
  database.products = createProducts(database);
  return database;
}

/** Restores the first state of the same object. The two first message channels keep their latest preview and time. */
export function resetDatabase(database: MockDatabase): void {
  // This and the channels are worked out before the object is overwritten, since both depend on
  // the old state.
  const generation = database.generation + 1;
  // Relies on the seeded channels staying at the front of the list in their first order; channels
  // that were added later are cut off. The unread count is set anew, so a consult channel with 3
  // unread messages goes back to 0 and a system channel to 1.
  const messageChannels = database.messageChannels
    .slice(0, MESSAGE_CHANNELS.length)
    .map((channel) => ({ ...channel, unreadCount: channel.kind === 'system' ? 1 : 0 }));
  // Later sources win, so the new generation and the kept channels replace the 0 and the seeded
  // channels of the fresh database. The other fields get new lists, maps and sets, which is why a
  // reference taken before the reset no longer shows the shop's data.
  Object.assign(database, createDatabase(), { generation, messageChannels });
}

/**
 * Numbers the products in the order of the seed, so a product keeps its id after a reset. The
 * clone lets a shop change nested data such as tags without changing the seed.
 */
const createProducts = (database: MockDatabase): MockProduct[] =>
  structuredClone(CATALOG_SEED).map((product) => ({ id: nextFixedProductId(database), ...product }));

/**
 * Like the three functions below, this uses up a number with each call, even if the caller then
 * fails. Call them only after the checks that can refuse a request. The counter is raised before
 * it is read, so a counter of 0 gives number 1.
 */
export const nextFixedProductId = (database: MockDatabase) => numbered('product_', ++database.fixedCounter);
export const nextFixedOrderId = (database: MockDatabase) => numbered('order_', ++database.orderCounter);
export const nextPurchaseOrderId = (database: MockDatabase) => numbered('purchase_', ++database.purchaseCounter);
/**
 * The caller can read `forwardingCounter` right afterwards to form a second number that matches
 * this id.
 */
export const nextIncomingParcelId = (database: MockDatabase) => numbered('incoming_', ++database.forwardingCounter);
