// All domains of the sandbox. Add a new domain here.
import { accountRoutes } from './domains/account';
import { afterSaleRoutes } from './domains/afterSales';
import { agreementRoutes } from './domains/agreements';
import { appReleaseRoutes } from './domains/appReleases';
import { assistantRoutes } from './domains/assistant';
import { authRoutes } from './domains/auth';
import { authFlowRoutes } from './domains/authFlows';
import { authProviderRoutes } from './domains/authProviders';
import { cartRoutes } from './domains/cart';
import { catalogRoutes } from './domains/catalog';
import { forwardingRoutes } from './domains/forwarding';
import { itemExecutionRoutes } from './domains/itemExecutions';
import { mediaRoutes } from './domains/media';
import { memberRoutes } from './domains/member';
import { membershipRoutes } from './domains/membership';
import { messageRoutes } from './domains/messages';
import { paymentRoutes } from './domains/payments';
import { purchasingRoutes } from './domains/purchasing';
import { retailCheckoutRoutes } from './domains/retailCheckout';
import { retailConsolidationRoutes } from './domains/retailConsolidations';
import { retailItemRoutes } from './domains/retailItems';
import { retailOrderRoutes } from './domains/retailOrders';
import { retailServiceRoutes } from './domains/retailServices';
import { reviewRoutes } from './domains/reviews';
import { shippingRoutes } from './domains/shipping';
import { storefrontRoutes } from './domains/storefront';
import { storeRoutes } from './domains/stores';
import { walletRoutes } from './domains/wallet';
import { warehouseRoutes } from './domains/warehouse';

// These modules have no endpoints, only texts and scenarios.
import './chineseServices';
import './scenes/account';
import './scenes/orders';
import './scenes/past';
import './scenes/shipments';
import './scenes/warehouse';
import './scenes/years';
import './stepNews';

/**
 * Gathers the route tables of the domains into one list and, by importing their modules, runs
 * their top-level code too. Several domains call scenario at that level, so their import also
 * brings in their scenarios. The imports without names add nothing to the list; they are there for
 * what those modules do while they load, and removing one drops that effect without a compile
 * error here. A new domain therefore needs two steps: the import, and an entry in this array. With
 * the import alone its scenarios would exist, but its endpoints would be absent from the list.
 */
export const domains = [
  accountRoutes,
  afterSaleRoutes,
  agreementRoutes,
  appReleaseRoutes,
  assistantRoutes,
  authRoutes,
  authFlowRoutes,
  authProviderRoutes,
  cartRoutes,
  catalogRoutes,
  forwardingRoutes,
  itemExecutionRoutes,
  mediaRoutes,
  memberRoutes,
  membershipRoutes,
  messageRoutes,
  paymentRoutes,
  purchasingRoutes,
  retailCheckoutRoutes,
  retailConsolidationRoutes,
  retailItemRoutes,
  retailOrderRoutes,
  retailServiceRoutes,
  reviewRoutes,
  shippingRoutes,
  storefrontRoutes,
  storeRoutes,
  walletRoutes,
  warehouseRoutes,
];
