// Every domain of the backend that the sandbox plays. A new one adds its line here.
import { catalogRoutes } from './domains/catalog';

export const domains = [catalogRoutes];
