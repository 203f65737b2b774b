// Every domain of the backend that the sandbox plays. A new one adds its line here.
import { authRoutes } from './domains/auth';
import { authFlowRoutes } from './domains/authFlows';
import { authProviderRoutes } from './domains/authProviders';
import { cartRoutes } from './domains/cart';
import { catalogRoutes } from './domains/catalog';

export const domains = [authRoutes, authFlowRoutes, authProviderRoutes, cartRoutes, catalogRoutes];
