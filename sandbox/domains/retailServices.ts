// Warehouse services, which customers buy at checkout or later for an item.
import { checkoutServicesIn } from '@/backend/mock/retailCheckout';
import { MOCK_INSPECTION_SERVICES, MOCK_PACKAGING_SERVICES } from '@/backend/mock/seeds/retailServices';
import { retailServiceRules, serviceQuantityLimit } from '@/core/rules/retailServices';

import { address } from '../pictures';
import { refuseOrder } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, idempotent, requireCustomer } from '../rules';
import { waitingResult } from '../serviceResults';
import { buyService, serviceToWire } from '../services';
import { book } from '../wallet';
import { webFile } from '../web';
import { refuse } from '../wire';
import { findPurchase } from './purchasing';
import { itemsOf } from './retailItems';
import { requireOrder } from './retailOrders';
import { servedItem } from './servedItems';

/**
 * Reading the offers and buying both go through servedItem and offersFor, so what can be bought
 * for an item is what its page lists. The two general lists need a signed-in customer but don't
 * use who it is.
 */
export const retailServiceRoutes = routes({
  'GET /client/retail-services/checkout': (request) => {
    requireCustomer(request);
    return checkoutServicesIn(request.query.get('currency') ?? 'USD').map(serviceToWire);
  },

  'GET /client/retail-services': (request) => {
    requireCustomer(request);
    // Any type other than PACKAGING, and a missing one too, gives the inspection services.
    const services = request.query.get('type') === 'PACKAGING' ? MOCK_PACKAGING_SERVICES : MOCK_INSPECTION_SERVICES;
    const currency = request.query.get('currency') ?? 'USD';
    return services.filter((service) => service.currency === currency).map(serviceToWire);
  },

  /** The same pictures as in the app, and one film for all services. */
  'GET /public/retail-service-media/bundled/:file': async ({ params: { file } }) => {
    if (file.endsWith('.mp4')) return webFile('sandbox/media', '/service.mp4', false);
    // Splits the name at the first kind marker: label-removal-image-1.webp gives the slug
    // label-removal and the kind image. A poster tries the at-work picture first and then the
    // plain one, while an image starts with the plain one. Both fall back to the manual picture.
    const [, slug = '', kind] = /^(.*?)-(image|4x3-poster)-/.exec(file) ?? [];
    const picture = (name: string) => webFile('assets/services', `/${name}.webp`, false);
    return (kind !== 'image' && (await picture(`${slug}.at-work`))) || (await picture(slug)) || picture('manual');
  },

  'GET /client/retail-orders/:id/service-deliveries': (request) =>
    resultsFor(request).map((result) => ({
      ...result,
      media: result.media.map((path, index) => ({
        id: String(index + 1),
        mime: path.endsWith('.mp4') ? 'video/mp4' : 'image/jpeg',
        url: address(request, path),
      })),
    })),

  'GET /client/retail-orders/:id/items/:itemId/service-purchases': (request) => {
    const served = servedItem(request);
    // A purchase's totalMinor is rounded because its price is a decimal number: 0.29 * 100 gives
    // 28.999999999999996, which must become 29.
    return {
      eligible: served.isEligible,
      currency: served.currency,
      version: served.version,
      offers: offersFor(served).map((service) => {
        const { instructionsEnabled, instructionsRequired, instructionsMaxLength } = retailServiceRules(service);
        const { id, name, description, unitPriceMinor } = service;
        // The service's own limit for this number of pieces applies, but never more than 20: a
        // limit of 35 becomes 20, and 8 stays 8.
        const maximumQuantity = Math.min(20, serviceQuantityLimit(service, served.quantity));
        const instructions = { instructionsEnabled, instructionsRequired, instructionsMaxLength };
        return { id, version: 1, name, description, unitPriceMinor, maximumQuantity, ...instructions };
      }),
      purchases: served.services.map(({ service, result }) => ({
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
    const served = servedItem(request);
    // All checks run before the wallet is touched, and the service is added only after the booking
    // has succeeded. A refusal at any step therefore leaves the item without the new service.
    const buy = () => {
      checkVersion(served, body.expectedVersion);
      if (!served.isEligible) refuseOrder('ITEM_UNAVAILABLE');
      const service = offersFor(served).find(({ id }) => id === body.serviceId) ?? refuseOrder('SERVICE_UNAVAILABLE');
      // The customer agreed to the price that was on the screen, so a different or missing
      // expected price stops the purchase before it is charged.
      if (service.unitPriceMinor !== body.expectedUnitPriceMinor) refuseOrder('SERVICE_PRICE_CHANGED');
      const { wire, totalMinor } = buyService(service, body, served.itemId, served.quantity);
      const what = { businessType: 'SERVICE_PAYMENT', businessReference: served.number };
      // The amount is negative because money leaves the wallet. buyService has to run first, since
      // it works out the total.
      const isPaid = book(requireCustomer(request).id, { ...what, amountMinor: -totalMinor, currency: served.currency });
      if (!isPaid) refuse(402, 402, 'The wallet holds too little');
      served.add(wire);
      return { id: wire.id };
    };
    return idempotent(request, buy, body.requestKey);
  },
});

/**
 * The id may belong to a purchase or to a retail order. Purchases are tried first, because
 * requireOrder refuses an unknown id and would end the request.
 */
function resultsFor(request: SandboxRequest<':id'>) {
  const purchase = findPurchase(requireCustomer(request).id, request.params.id);
  if (purchase) return purchase.services.map(({ result }) => result);
  const { order, customerId } = requireOrder(request);
  const bought = itemsOf(customerId).filter(({ fulfillment }) => fulfillment.orderId === order.id);
  // An order gets its items when it has been paid in full. Until then, the services chosen at
  // checkout are shown with waiting results, taken from the order itself.
  return bought.length > 0
    ? bought.flatMap(({ services }) => services.map(({ result }) => result))
    : order.itemServices.map((service) => waitingResult(service));
}

/**
 * Leaves out services that are already included and those that servedItem finds of no use for this
 * item.
 */
const offersFor = ({ currency, isUseful }: ReturnType<typeof servedItem>) =>
  checkoutServicesIn(currency).filter((service) => !retailServiceRules(service).included && isUseful(service));
