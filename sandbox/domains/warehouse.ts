// What lies in the warehouse for a customer: what was bought through the app, and parcels sent there.
import { WAREHOUSE_SEED } from '@/backend/mock/seeds/warehouse';

import { now } from '../retail';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, requireCustomer, requireText } from '../rules';
import { keepForEach, nextId, scenario } from '../state';
import { page, refuse } from '../wire';
import { itemsOf, type PurchasedItem } from './retailItems';

const kept = keepForEach((customerId) => ({ parcels: WAREHOUSE_SEED.map((seed) => forwardedParcel(seed, customerId)) }));

export type Parcel = ReturnType<typeof forwardedParcel>;

export const warehouseRoutes = routes({
  'GET /client/warehouse/parcels': (request) => {
    const status = request.query.get('status');
    const parcels = parcelsOf(requireCustomer(request).id);
    return page(parcels.filter((parcel) => !status || parcel.status === status), request.query);
  },

  'GET /client/warehouse/parcels/:id': (request) => {
    const parcel = requireParcel(request, request.params.id);
    return { parcel, qcTask: parcel.qcTask };
  },

  'POST /client/warehouse/parcels/package-estimate': (request) => {
    const asked = Array.isArray(request.body.items) ? request.body.items.map(Object) : [];
    const parcels = asked.map(({ parcelId, expectedVersion }) => {
      const parcel = requireParcel(request, parcelId);
      checkVersion(parcel, expectedVersion);
      return parcel;
    });
    return estimate(parcels);
  },

  'GET /client/warehouse/order-evidence/:id': (request) =>
    itemsOf(requireCustomer(request).id)
      .filter(({ fulfillment }) => fulfillment.orderId === request.params.id)
      .map(({ item, parcelId, receivedAt }) => ({
        orderItemId: item.id,
        parcelId,
        parcelItemId: item.id,
        parcelNo: `WH${parcelId}`,
        receivedAt,
        photos: [],
        reviews: [],
        receivingIssues: [],
      })),

  'GET /client/warehouse/qc-tasks/:id': (request) => {
    const { qcTask, items, messages } = requireTask(request);
    const workflow = { reports: [], rounds: [], messages };
    return { task: qcTask, items: items.map(({ title }, index) => ({ id: `${index + 1}`, title })), workflow, photos: [] };
  },

  'POST /client/warehouse/qc-tasks/:id/review': (request) => {
    const parcel = requireTask(request);
    checkVersion(parcel.qcTask, request.body.expectedVersion);
    if (request.body.action === 'MESSAGE') {
      const body = requireText(request.body, 'body');
      const message = { id: nextId(), roundId: requireText(request.body, 'roundId'), kind: 'CUSTOMER', createdAt: now() };
      parcel.messages.push({ ...message, body, previewUrls: [] });
    }
    parcel.qcTask.version += 1;
  },

  'POST /client/warehouse/qc-tasks/:id/attachments': (request) => {
    requireTask(request);
    requireText(request.body, 'base64');
    return { id: nextId() };
  },

  'POST /client/warehouse/qc-tasks/:id/decision': (request) => {
    const parcel = requireTask(request);
    checkVersion(parcel.qcTask, request.body.expectedVersion);
    Object.assign(parcel.qcTask, { status: 'RESOLVED', version: parcel.qcTask.version + 1 });
    Object.assign(parcel, { status: 'IN_STOCK', version: parcel.version + 1 });
    return { parcel, task: parcel.qcTask };
  },
});

/** Moves a parcel on: `{"customerId", "parcelId", "status": "RECEIVED"}`. */
scenario('warehouse-parcel', ({ customerId, parcelId, status }) => {
  const parcel = parcelsOf(String(customerId)).find(({ id }) => id === parcelId) ?? refuse(404, 404, 'No such parcel');
  return Object.assign(parcel, { status: String(status), version: parcel.version + 1 });
});

/** Bought goods get their parcel when the customer first looks. */
export function parcelsOf(customerId: string): Parcel[] {
  const { parcels } = kept(customerId);
  for (const item of itemsOf(customerId)) {
    if (!parcels.some(({ id }) => id === item.parcelId)) parcels.unshift(purchasedParcel(item, customerId));
  }
  return parcels;
}

export const requireParcel = (request: SandboxRequest, parcelId: unknown): Parcel =>
  parcelsOf(requireCustomer(request).id).find(({ id }) => id === parcelId) ?? refuse(404, 404, 'No such parcel');

const requireTask = (request: SandboxRequest<'/:id'>): Parcel =>
  parcelsOf(requireCustomer(request).id).find(({ qcTask }) => qcTask.id === request.params.id) ??
  refuse(404, 404, 'No such inspection');

function forwardedParcel(seed: (typeof WAREHOUSE_SEED)[number], customerId: string) {
  const id = nextId();
  return {
    id,
    warehouseId: '1',
    parcelNo: `WH${id}`,
    customerId,
    sourceType: 'SELF_MAILED',
    sourceReference: seed.sourceNo,
    trackingNo: seed.sourceNo,
    remark: seed.label,
    weightKg: (seed.weightGrams / 1000).toFixed(3),
    lengthCm: String(seed.lengthCm),
    widthCm: String(seed.widthCm),
    heightCm: String(seed.heightCm),
    attributeCodes: ['GENERAL_GOODS'],
    attributeCodesResolved: true,
    status: seed.status === 'ready_to_pack' ? 'IN_STOCK' : 'RECEIVED',
    itemQuantity: seed.qc.expectedQuantity,
    receivedAt: seed.receivedAt,
    version: 1,
    items: [parcelItem(seed.label, seed.qc.expectedQuantity, seed.id, {})],
    qcTask: { id: nextId(), version: 1, status: 'PENDING' },
    messages: [] as object[],
  };
}

function purchasedParcel({ item, parcelId, receivedAt, fulfillment }: PurchasedItem, customerId: string): Parcel {
  const [seed] = WAREHOUSE_SEED as [(typeof WAREHOUSE_SEED)[number]];
  const names = { purchaseOrderId: fulfillment.orderId };
  return {
    ...forwardedParcel(seed, customerId),
    id: parcelId,
    parcelNo: `WH${parcelId}`,
    sourceType: 'PURCHASE',
    sourceReference: fulfillment.orderId,
    remark: item.title,
    status: 'IN_STOCK',
    itemQuantity: item.quantity,
    receivedAt,
    items: [parcelItem(item.title, item.quantity, item.id, names)],
  };
}

const parcelItem = (title: string, quantity: number, sourceItemReference: string, attributes: object) => ({
  title,
  quantity,
  goodQuantity: quantity,
  damagedQuantity: 0,
  sourceItemReference,
  attributesJson: JSON.stringify(attributes),
});

/** Parcels are packed on top of each other, in a box that weighs 120 g. */
function estimate(parcels: Parcel[]) {
  const facts = { selectedItems: parcels.length, packingMaterialWeightGrams: 120, ruleVersion: 'STACK-1', asOf: now() };
  const itemWeightGrams = parcels.reduce((sum, { weightKg }) => sum + Math.round(Number(weightKg) * 1000), 0);
  const weights = { itemWeightGrams, packedWeightGrams: itemWeightGrams + 120 };
  if (parcels.length === 0) return { ...facts, ...weights };
  const lengthCm = Math.max(...parcels.map((parcel) => Number(parcel.lengthCm)));
  const widthCm = Math.max(...parcels.map((parcel) => Number(parcel.widthCm)));
  const heightCm = parcels.reduce((sum, parcel) => sum + Number(parcel.heightCm), 0);
  const volumeCubicMeters = ((lengthCm * widthCm * heightCm) / 1_000_000).toFixed(5);
  return { ...facts, ...weights, lengthCm: String(lengthCm), widthCm: String(widthCm), heightCm: String(heightCm), volumeCubicMeters };
}
