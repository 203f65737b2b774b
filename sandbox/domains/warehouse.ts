// The customer's items in the warehouse: purchases from the app and announced parcels.
import { moneyText } from '@/core/rules/moneyText';

import { askStaff, decide, explain, isDecided, setStatus } from '../inspections';
import { moveOn, startLifeCycle } from '../lifeCycle';
import { exactTime, tell } from '../news';
import { attributesIn } from '../packing';
import { findParcel, type Parcel, parcelsOf } from '../parcels';
import { address, warehousePicture, productPhoto } from '../pictures';
import { inDays, now } from '../calendar';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, requireCustomer, requireText } from '../rules';
import { goodsIn } from '../storage';
import { page, refuse, withBadRecord } from '../wire';
import { mediaPath, upload } from './media';
import { itemsOf, sendBack } from './retailItems';

/**
 * Parcels go out through `toWire`, which leaves out their internal parts. An inspection is found
 * by the id of its task and can be decided in two ways, by review or by the older decision. Both
 * call `continueParcel` once nothing is left to decide, and the review can also pass the question
 * to the staff.
 */
export const warehouseRoutes = routes({
  'GET /client/warehouse/parcels': (request) => {
    const status = request.query.get('status');
    const parcels = parcelsOf(requireCustomer(request).id).map((parcel) => toWire(request, parcel));
    // nobody has written down why this one was destroyed
    const destroyed = { id: `${parcels[0]?.id}0`, status: 'ABANDONED', disposition: { kind: 'DESTROYED', reason: '' } };
    return page(
      withBadRecord(parcels, destroyed).filter((parcel) => !status || parcel.status === status),
      request.query,
    );
  },

  'GET /client/warehouse/parcels/:id': (request) => {
    const parcel = findParcel(requireCustomer(request).id, request.params.id);
    // A parcel that is still expected hasn't been inspected, so its task is withheld although the
    // parcel already has one.
    return { parcel: toWire(request, parcel), qcTask: parcel.status === 'EXPECTED' ? null : parcel.inspection.task };
  },

  'POST /client/warehouse/parcels/package-estimate': (request) => {
    // Anything but a list counts as an empty one. `Object` turns null into an empty object,
    // because taking fields out of null would throw.
    const asked = Array.isArray(request.body.items) ? request.body.items.map(Object) : [];
    const parcels = asked.map(({ parcelId, expectedVersion }) => {
      const parcel = findParcel(requireCustomer(request).id, parcelId);
      // Each parcel is compared with the version that the client saw, so one outdated parcel stops
      // the whole estimate.
      checkVersion(parcel, expectedVersion);
      return parcel;
    });
    return estimate(parcels);
  },

  'GET /client/warehouse/order-evidence/:id': (request) =>
    itemsOf(requireCustomer(request).id)
      .filter(({ fulfillment }) => fulfillment.orderId === request.params.id)
      .flatMap(({ item, parcel }) => (parcel.receivedAt ? [evidence(request, parcel, item.id)] : [])),

  'GET /client/warehouse/qc-tasks/:id': (request) => {
    const { inspection, contents } = requireInspected(request);
    const { task, reports, rounds, messages, photos } = inspection;
    const previews = (paths: string[]) => paths.map((path) => ({ previewUrl: address(request, path) }));
    return {
      task,
      items: contents.map(({ id, title }) => ({ id, title })),
      workflow: {
        reports,
        rounds: rounds.map((round) => ({ ...round, photos: previews(round.photos) })),
        messages: messages.map(({ images, ...message }) => ({
          ...message,
          previewUrls: images.map((path) => address(request, path)),
        })),
      },
      photos: previews(photos),
    };
  },

  'POST /client/warehouse/qc-tasks/:id/review': (request) => {
    const parcel = requireInspected(request);
    const { inspection, contents } = parcel;
    const { action, expectedVersion, images = [] } = request.body;
    // Comes before both actions, so even a message needs the current version of the task.
    checkVersion(inspection.task, expectedVersion);
    const roundId = requireText(request.body, 'roundId');
    // A message returns here and decides nothing, so the round stays as it is unless `askStaff`
    // changes it.
    if (action === 'MESSAGE') {
      const attached = Array.isArray(images) ? images.map((id) => mediaPath(String(id))) : [];
      return askStaff(parcel, roundId, requireText(request.body, 'body'), attached);
    }
    decide(inspection, roundId, requireText(request.body, 'choice'), contents);
    // The check comes after `decide`, because this choice may have been the last one missing.
    // While other rounds are open and no manual review is needed, neither branch runs and the
    // parcel keeps waiting.
    if (isDecided(inspection)) continueParcel(parcel);
    else if (inspection.task.status === 'MANUAL_REVIEW') askStaffToAct(parcel, roundId);
  },

  'POST /client/warehouse/qc-tasks/:id/attachments': (request) => {
    // The image is stored for the owner of the parcel. A later message names the returned id in
    // `images`.
    const { customerId } = requireInspected(request);
    return { id: upload(customerId, 'image/jpeg', requireText(request.body, 'base64')) };
  },

  /** The older way to accept a damaged item. */
  'POST /client/warehouse/qc-tasks/:id/decision': (request) => {
    const parcel = requireInspected(request);
    const { inspection } = parcel;
    checkVersion(inspection.task, request.body.expectedVersion);
    // Keeps a repeated request from letting the item continue a second time.
    if (isDecided(inspection)) refuse(409, 409, 'Nothing is left to decide');
    // Only rounds that still wait are accepted; choices made earlier stay. The status must be set
    // before the item continues, so that it no longer counts as undecided.
    for (const round of inspection.rounds) if (round.state === 'WAITING') round.state = 'ACCEPTED';
    setStatus(inspection, 'RESOLVED');
    continueParcel(parcel);
    return { parcel: toWire(request, parcel), task: inspection.task };
  },

  'GET /public/warehouse/media/:file': ({ params }) => warehousePicture(params.file),
});

/** The staff return the goods, or say what else is possible. */
function askStaffToAct(parcel: Parcel, roundId: string): void {
  // Starts a life cycle for one round of questions. Its state lives in the variable below and not
  // on the parcel, and `enter` runs when the staff answer.
  const { customerId, inspection, contents, recordId } = parcel;
  let state = 'ASKED';
  const enter = (next: string) => {
    // Set before the early returns, so the cycle sees the new state even if there is nothing left
    // to tell the customer.
    state = next;
    const facts = { name: goodsIn(parcel), parcel: parcel.id, date: exactTime(inDays(6)) };
    // Looked up when the answer comes and not when the question is asked, because the item may
    // have changed meanwhile. An announced parcel has no bought item, so nothing is found for it.
    const bought = itemsOf(customerId).find(({ item }) => item.id === recordId);
    // the customer has returned it in another way
    if (isDecided(inspection)) return;
    const isRefund = inspection.rounds.find(({ id }) => id === roundId)?.choice === 'FULL_REFUND';
    // Goods can only go back if a full refund was chosen and there is a purchase to return.
    // Otherwise the staff explain the options, and the customer is told what happens after the
    // date six days from this answer.
    if (!isRefund || !bought) {
      explain(inspection, contents);
      const overdue = bought
        ? (['return it to the seller and refund its price', '自动退货并退还商品金额'] as const)
        : (['store it as it is', '按现状入库'] as const);
      return tell(customerId, 'question answered', { ...facts, overdue });
    }
    // The note comes from the latest round, which needn't be the one that started this cycle.
    sendBack(bought, inspection.rounds.at(-1)?.item.note);
    tell(customerId, 'question returned', { ...facts, amount: moneyText(bought.paidMinor, bought.item.currency) });
  };
  // The round is the key, so each round of the same parcel has a cycle of its own.
  startLifeCycle({ kind: 'question', id: roundId, customerId, state: () => state, enter });
}

/** Lets the item continue, unless it still waits for a decision. */
const continueParcel = ({ customerId, id, recordId = id }: Parcel) => void moveOn(customerId, recordId);

/**
 * Searches only the customer's own parcels, so the task of someone else gives the same 404 as an
 * unknown one.
 */
function requireInspected(request: SandboxRequest<'/:id'>): Parcel {
  const parcels = parcelsOf(requireCustomer(request).id);
  return parcels.find(({ inspection }) => inspection.task.id === request.params.id) ?? refuse(404, 404, 'No such inspection');
}

function toWire(request: SandboxRequest<never>, parcel: Parcel) {
  // The names with an underscore are taken out only to keep them from the answer. A new field of
  // `Parcel` reaches the client unless it is added here.
  const { contents, inspection: _inspection, measurement, storage: _storage, recordId: _recordId, ...known } = parcel;
  return {
    ...known,
    ...measurement,
    warehouseId: '1',
    remark: contents.map(({ title }) => title).join(', '),
    attributeCodes: attributesIn(parcel),
    itemQuantity: contents.reduce((sum, { quantity }) => sum + quantity, 0),
    items: contents.map(({ id, title, quantity, sourceItemReference, purchaseOrderId, imageUrl }) => ({
      id,
      title,
      quantity,
      goodQuantity: quantity,
      damagedQuantity: 0,
      sourceItemReference,
      attributesJson: JSON.stringify({ purchaseOrderId, imageUrl: address(request, productPhoto(imageUrl)) }),
    })),
  };
}

function evidence(request: SandboxRequest<never>, parcel: Parcel, orderItemId: string) {
  const { id: parcelId, parcelNo, binCode, receivedAt, contents, inspection } = parcel;
  // While the inspection is open, all rounds are listed. Once it is RESOLVED only the accepted
  // ones remain, and the issue, which always comes from the first round, is shown as resolved.
  const isOpen = inspection.task.status !== 'RESOLVED';
  return {
    orderItemId,
    parcelId,
    parcelItemId: contents[0]?.id,
    parcelNo,
    binCode,
    receivedAt,
    qcTaskId: inspection.task.id,
    photos: inspection.photos.map((path, index) => ({ id: `${parcelId}-${index}`, url: address(request, path) })),
    // about an item that goes back, nothing is left to decide or to follow up
    reviews: inspection.rounds
      .filter(({ state }) => isOpen || state === 'ACCEPTED')
      .map(({ id, item, state, choice, deadline }) => ({ id, ...item, state, choice, deadline })),
    receivingIssues: inspection.rounds
      .slice(0, 1)
      .map(({ id, item }) => ({ id, status: isOpen ? 'OPEN' : 'RESOLVED', description: item.note })),
  };
}

/** The parcels are stacked in a box that weighs 120 g. */
function estimate(parcels: Parcel[]) {
  const facts = { selectedItems: parcels.length, packingMaterialWeightGrams: 120, ruleVersion: 'STACK-1', asOf: now() };
  const measures = parcels.map(({ measurement }) => measurement);
  // Each weight is rounded to whole grams before adding, so no fractions build up. Parcels of 0.35
  // and 1.25 kg give 350 + 1250 = 1600 g, or 1720 g packed.
  const itemWeightGrams = measures.reduce((sum, { weightKg }) => sum + Math.round(Number(weightKg) * 1000), 0);
  const weights = { itemWeightGrams, packedWeightGrams: itemWeightGrams + 120 };
  // Has to come before the maxima, since `Math.max` without values gives -Infinity. An empty
  // selection has only weights: 0 g of items and 120 g packed.
  if (parcels.length === 0) return { ...facts, ...weights };
  // In a stack the largest length and width count, while the heights add up. Parcels of 30 x 20 x
  // 10 and 25 x 22 x 5 cm need 30 x 22 x 15 cm, which is 9900 cubic centimetres or "0.00990" cubic
  // metres.
  const lengthCm = Math.max(...measures.map((measurement) => Number(measurement.lengthCm)));
  const widthCm = Math.max(...measures.map((measurement) => Number(measurement.widthCm)));
  const heightCm = measures.reduce((sum, measurement) => sum + Number(measurement.heightCm), 0);
  const volumeCubicMeters = ((lengthCm * widthCm * heightCm) / 1_000_000).toFixed(5);
  return {
    ...facts,
    ...weights,
    lengthCm: String(lengthCm),
    widthCm: String(widthCm),
    heightCm: String(heightCm),
    volumeCubicMeters,
  };
}
