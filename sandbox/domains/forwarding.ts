// Parcels that customers bought elsewhere, announced before they arrive.
import { forwardingPreAlertSchema } from '@/core/rules/forwardingInput';

import { routes, type SandboxRequest } from '../router';
import { idempotent, requireCustomer } from '../rules';
import { keepForEach, nextId } from '../state';
import { page, refuse } from '../wire';

const parcelsOf = keepForEach(() => ({ announced: [] as ReturnType<typeof announce>[] }));

export const forwardingRoutes = routes({
  'GET /client/shipping/forwarding/warehouse-address': (request) => addressFor(requireCustomer(request).id),

  'GET /client/shipping/forwarding/pre-alerts': (request) =>
    page(parcelsOf(requireCustomer(request).id).announced, request.query),

  'GET /client/shipping/forwarding/pre-alerts/:id': (request) =>
    parcelsOf(requireCustomer(request).id).announced.find(({ id }) => id === request.params.id) ??
    refuse(404, 404, 'No such parcel'),

  'POST /client/shipping/forwarding/pre-alerts': (request) => {
    const { id } = requireCustomer(request);
    const { announced } = parcelsOf(id);
    const add = () => {
      const parcel = announce(id, request.body);
      if (announced.some(({ trackingNo }) => trackingNo === parcel.trackingNo)) {
        refuse(409, 409, 'This parcel was announced already');
      }
      announced.unshift(parcel);
      return parcel;
    };
    return idempotent(request, add, request.body.idempotencyKey);
  },
});

function announce(customerId: string, body: SandboxRequest['body']) {
  const id = nextId();
  return {
    id,
    preAlertNo: `FW${id}`,
    ...checked(body),
    status: 'declared',
    warehouseAddress: addressFor(customerId),
    createdAt: new Date().toISOString(),
    version: 1,
  };
}

function checked(body: SandboxRequest['body']) {
  try {
    return forwardingPreAlertSchema.parse(body);
  } catch {
    return refuse(400, 400, 'The parcel is not described completely');
  }
}

/** Everybody's parcels arrive at one door, so the recipient tells whose they are. */
function addressFor(customerId: string) {
  const recipient = `VL-${customerId}`;
  const address = { postalCode: '518000', line1: '88 Example Harbour Road, Building 3', city: 'Shenzhen', region: 'Guangdong' };
  return {
    recipient,
    phone: '+86 755 0000 0142',
    ...address,
    country: 'China',
    fullAddress: `${recipient}, ${address.line1}, ${address.city}, ${address.region} ${address.postalCode}, China`,
  };
}
