// Every domain of the backend that the sandbox plays. A new one adds its line here.
import { agreementRoutes } from './domains/agreements';
import { authRoutes } from './domains/auth';
import { authFlowRoutes } from './domains/authFlows';
import { authProviderRoutes } from './domains/authProviders';
import { cartRoutes } from './domains/cart';
import { catalogRoutes } from './domains/catalog';
import { paymentRoutes } from './domains/payments';
import { retailCheckoutRoutes } from './domains/retailCheckout';
import { retailConsolidationRoutes } from './domains/retailConsolidations';
import { retailItemRoutes } from './domains/retailItems';
import { retailOrderRoutes } from './domains/retailOrders';
import { retailServiceRoutes } from './domains/retailServices';
import { storefrontRoutes } from './domains/storefront';

export const domains = [
  agreementRoutes,
  authRoutes,
  authFlowRoutes,
  authProviderRoutes,
  cartRoutes,
  catalogRoutes,
  paymentRoutes,
  retailCheckoutRoutes,
  retailConsolidationRoutes,
  retailItemRoutes,
  retailOrderRoutes,
  retailServiceRoutes,
  storefrontRoutes,
];
