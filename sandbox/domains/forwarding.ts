// Parcels that customers ordered elsewhere and announced.
import { forwardingPreAlertSchema } from '@/core/rules/forwardingInput';

import { pictureLike } from '../goods';
import { expectParcel, startParcel } from '../parcels';
import { now } from '../calendar';
import { routes, type SandboxRequest } from '../router';
import { idempotent, requireCustomer } from '../rules';
import { keepForEach, nextId } from '../state';
import { page, refuse, refuseInWords } from '../wire';

/**
 * Keeps the parcels each customer has announced, newest first, and serves them for listing, lookup
 * and adding. A new announcement is checked against the schema, turned into a pre-alert, tested
 * for two refusals and stored. Then a parcel is started whose steps are written back into that
 * same stored object, so later reads show its progress without another update.
 */
const parcelsOf = keepForEach(() => ({ announced: [] as ReturnType<typeof newPreAlert>[] }));

export const forwardingRoutes = routes({
  'GET /client/shipping/forwarding/warehouse-address': (request) => addressFor(requireCustomer(request).id),

  'GET /client/shipping/forwarding/pre-alerts': (request) =>
    page(parcelsOf(requireCustomer(request).id).announced, request.query),

  'GET /client/shipping/forwarding/pre-alerts/:id': (request) =>
    parcelsOf(requireCustomer(request).id).announced.find(({ id }) => id === request.params.id) ??
    refuse(404, 404, 'No such parcel'),

  'POST /client/shipping/forwarding/pre-alerts': (request) => {
    const { id } = requireCustomer(request);
    // The app gets only the pre-alert. The started parcel that `announce` also returns is for
    // callers in code.
    return idempotent(request, () => announce(id, request.body).preAlert, request.body.idempotencyKey);
  },
});

/** Announces a parcel. After this, the warehouse expects it. */
export function announce(customerId: string, body: SandboxRequest['body']) {
  const { announced } = parcelsOf(customerId);
  // `checked` runs before `newPreAlert`, so an incomplete body is refused before an id is taken.
  const preAlert = newPreAlert(customerId, checked(body));
  const { preAlertNo: sourceReference, trackingNo, parcelName: title } = preAlert;
  // Only the end of the number counts: one ending in 00000000 is refused, one ending in 000000001
  // passes. Both refusals stand before `unshift`, so a refused parcel never enters the list.
  if (/0{8}$/.test(trackingNo)) refuseInWords('UNKNOWN_TRACKING', 'The carrier has not published this number yet.', 422);
  if (announced.some((known) => known.trackingNo === trackingNo)) refuse(409, 409, 'This parcel was announced already');
  announced.unshift(preAlert);
  const contents = [{ title, quantity: 1, imageUrl: pictureLike(title), sourceItemReference: sourceReference }];
  // Each step changes the stored pre-alert in place and raises its version, from 1 to 2 on the
  // first. Lower case matches the initial 'declared'.
  const onStep = (status: string) =>
    void Object.assign(preAlert, { status: status.toLowerCase(), version: preAlert.version + 1 });
  const source = { customerId, sourceType: 'SELF_MAILED' as const, sourceReference, trackingNo, contents };
  return { preAlert, parcel: startParcel(expectParcel(source), onStep) };
}

function newPreAlert(customerId: string, description: ReturnType<typeof checked>) {
  const id = nextId();
  const facts = { status: 'declared', warehouseAddress: addressFor(customerId), createdAt: now(), version: 1 };
  // `facts` is spread last, so its status, address, time and version win over fields of the same
  // name in the description.
  return { id, preAlertNo: `FW${id}`, ...description, ...facts };
}

function checked(body: SandboxRequest['body']) {
  try {
    return forwardingPreAlertSchema.parse(body);
  } catch {
    return refuse(400, 400, 'The parcel is not described completely');
  }
}

/** All parcels go to the same address, so the recipient's name contains the customer's id. */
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
