import { segment } from '@/backend/client/durableId';
import { createUnavailableError } from '@/backend/client/errors';
import type { HttpClient } from '@/backend/client/http';
import { countedPage, newestRows, readablePage } from '@/backend/client/pages';
import { idText, knownWord, plainNumber, readable, record, text, toIsoString, toWhole } from '@/backend/client/wire';
import type {
  ForwardingCategory,
  ForwardingRepository,
  ForwardingWarehouseAddress,
  IncomingParcel,
} from '@/core/contracts/forwarding';
import { isCount, isFilled } from '@/core/rules/values';

const CATEGORIES: readonly ForwardingCategory[] = ['general', 'electronics', 'fashion', 'restricted'];
const PRE_ALERTS = '/client/shipping/forwarding/pre-alerts';

/** Parcels that customers order elsewhere and send to our warehouse. They announce each parcel first. */
export function createForwardingRepository(client: HttpClient): ForwardingRepository {
  return {
    async listPage({ page, size }) {
      if (!isCount(page) || !isCount(size) || size > 100) throw new Error('INVALID_FORWARDING_PAGE');
      return readablePage(await countedPage(client, PRE_ALERTS, { page, size }), preAlert);
    },

    getWarehouseAddress: async () =>
      warehouseAddress(await client.requestDetail('/client/shipping/forwarding/warehouse-address')),

    // the idempotency key is part of the body
    createPreAlert: async (body) => preAlert(await client.requestDetail(PRE_ALERTS, { method: 'POST', body })),

    list: async () => readable(await newestRows(client, PRE_ALERTS), preAlert),
    get: async (id) => preAlert(await client.requestDetail(`${PRE_ALERTS}/${segment(id, 'preAlert.id')}`)),
  };
}

/** Customers copy this address onto a parcel, so every field is required. */
function warehouseAddress(value: unknown): ForwardingWarehouseAddress {
  if (!isAddress(value)) throw createUnavailableError({ resource: 'forwarding.warehouseAddress' });
  return value;
}

function isAddress(value: unknown): value is ForwardingWarehouseAddress {
  const { recipient, phone, postalCode, line1, city, region, country, fullAddress } = record(value);
  return [recipient, phone, postalCode, line1, city, region, country, fullAddress].every(isFilled);
}

/** Only the two numbers that the customer knows are required: the parcel is announced even if other fields are missing. */
function preAlert(value: unknown): IncomingParcel {
  const r = record(value);
  const { preAlertNo, trackingNo } = r;
  if (!isFilled(preAlertNo) || !isFilled(trackingNo)) throw createUnavailableError({ resource: 'forwarding.preAlert' });
  return {
    id: idText(r.id),
    preAlertNo,
    trackingNo,
    parcelName: text(r.parcelName),
    declaredValueCnyMinor: plainNumber(r.declaredValueCnyMinor),
    category: knownWord(r.category, CATEGORIES) ?? 'general',
    note: text(r.note),
    status: text(r.status),
    warehouseAddress: isAddress(r.warehouseAddress) ? r.warehouseAddress : undefined,
    createdAt: toIsoString(r.createdAt),
    version: toWhole(r.version),
  };
}
