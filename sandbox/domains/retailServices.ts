// Warehouse services, which customers buy at checkout or later for an item.
import { checkoutServicesIn } from '@/backend/mock/retailCheckout';
import { MOCK_INSPECTION_SERVICES, MOCK_PACKAGING_SERVICES } from '@/backend/mock/seeds/retailServices';
import { retailServiceRules, serviceQuantityLimit } from '@/core/rules/retailServices';

import { address } from '../pictures';
import { refuseOrder } from '../retail';
import { routes } from '../router';
import { checkVersion, idempotent, requireCustomer } from '../rules';
import { waitingResult } from '../serviceResults';
import { buyService, serviceToWire } from '../services';
import { book } from '../wallet';
import { webFile } from '../web';
import { refuse } from '../wire';
import { findPurchase } from './purchasing';
import { addService, IN_STOCK, itemsOf, requireItem } from './retailItems';
import { requireOrder } from './retailOrders';

export const retailServiceRoutes = routes({
  'GET /client/retail-services/checkout': (request) => {
    requireCustomer(request);
    return checkoutServicesIn(request.query.get('currency') ?? 'USD').map(serviceToWire);
  },

  'GET /client/retail-services': (request) => {
    requireCustomer(request);
    const services = request.query.get('type') === 'PACKAGING' ? MOCK_PACKAGING_SERVICES : MOCK_INSPECTION_SERVICES;
    const currency = request.query.get('currency') ?? 'USD';
    return services.filter((service) => service.currency === currency).map(serviceToWire);
  },

  /** The same pictures as in the app, and one film for all services. */
  'GET /public/retail-service-media/bundled/:file': async ({ params: { file } }) => {
    if (file.endsWith('.mp4')) return webFile('sandbox/media', '/service.mp4', false);
    const [, slug = '', kind] = /^(.*?)-(image|4x3-poster)-/.exec(file) ?? [];
    const picture = (name: string) => webFile('assets/services', `/${name}.webp`, false);
    return (kind !== 'image' && (await picture(`${slug}.at-work`))) || (await picture(slug)) || picture('manual');
  },

  'GET /client/retail-orders/:id/service-deliveries': (request) => {
    // orders from a link have no services, but the app asks for them too
    if (findPurchase(requireCustomer(request).id, request.params.id)) return [];
    const { order, customerId } = requireOrder(request);
    const bought = itemsOf(customerId).filter(({ fulfillment }) => fulfillment.orderId === order.id);
    const results = bought.flatMap(({ services }) => services.map(({ result }) => result));
    return (bought.length > 0 ? results : order.itemServices.map((service) => waitingResult(service))).map((result) => ({
      ...result,
      media: result.media.map((path, index) => ({
        id: String(index + 1),
        mime: path.endsWith('.mp4') ? 'video/mp4' : 'image/jpeg',
        url: address(request, path),
      })),
    }));
  },

  'GET /client/retail-orders/:id/items/:itemId/service-purchases': (request) => {
    const purchase = findPurchase(requireCustomer(request).id, request.params.id);
    if (purchase) return { eligible: false, currency: purchase.order.currency, version: 1, offers: [], purchases: [] };
    const { item, fulfillment, services } = requireItem(request, request.params.itemId);
    return {
      eligible: ELIGIBLE.includes(fulfillment.status),
      currency: item.currency,
      version: fulfillment.version,
      offers: offers(item.currency).map((service) => {
        const { instructionsEnabled, instructionsRequired, instructionsMaxLength } = retailServiceRules(service);
        const { id, name, description, unitPriceMinor } = service;
        const maximumQuantity = Math.min(20, serviceQuantityLimit(service, item.quantity));
        const instructions = { instructionsEnabled, instructionsRequired, instructionsMaxLength };
        return { id, version: 1, name, description, unitPriceMinor, maximumQuantity, ...instructions };
      }),
      purchases: services
        .filter(({ isExtra }) => isExtra)
        .map(({ service, result }) => ({
          id: service.id,
          serviceName: service.serviceName,
          quantity: service.chargedQuantity,
          totalMinor: Math.round(Number(service.totalPrice) * 100),
          status: result.status,
        })),
    };
  },

  'POST /client/retail-orders/:id/items/:itemId/service-purchases': (request) => {
    const { body } = request;
    const bought = requireItem(request, request.params.itemId);
    const buy = () => {
      const { item, fulfillment } = bought;
      checkVersion(fulfillment, body.expectedVersion);
      if (!ELIGIBLE.includes(fulfillment.status)) refuseOrder('ITEM_UNAVAILABLE');
      const service = offers(item.currency).find(({ id }) => id === body.serviceId) ?? refuseOrder('SERVICE_UNAVAILABLE');
      if (service.unitPriceMinor !== body.expectedUnitPriceMinor) refuseOrder('SERVICE_PRICE_CHANGED');
      const { wire, totalMinor } = buyService(service, body, item.id, item.quantity);
      const what = { businessType: 'SERVICE_PAYMENT', businessReference: `RO${fulfillment.orderId}` };
      const isPaid = book(requireCustomer(request).id, { ...what, amountMinor: -totalMinor, currency: item.currency });
      if (!isPaid) refuse(402, 402, 'The wallet holds too little');
      addService(bought, wire);
      return { id: wire.id };
    };
    return idempotent(request, buy, body.requestKey);
  },
});

/** Services can be bought until the item leaves the warehouse. */
const ELIGIBLE = ['PROCUREMENT_PENDING', 'PROCURED', 'TO_WAREHOUSE', 'WAREHOUSE_RECEIVED', 'INSPECTING', ...IN_STOCK];

const offers = (currency: string) => checkoutServicesIn(currency).filter((service) => !retailServiceRules(service).included);
