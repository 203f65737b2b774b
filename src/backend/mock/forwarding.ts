/*
 * Takes announcements of parcels that are on their way to the warehouse and lists them.
 * `createPreAlert` lets `command` run `announce`, which checks, numbers and stores a parcel, so a
 * repeated key gets the first parcel instead of a second one. Reads wait first and return copies.
 */
import { type MockDatabase, nextIncomingParcelId } from '@/backend/mock/database';
import { command, type Wait } from '@/backend/mock/frame';
import { numbered } from '@/backend/mock/numbering';
import type {
  ForwardingPreAlertInput,
  ForwardingRepository,
  ForwardingWarehouseAddress,
  IncomingParcel,
} from '@/core/contracts/forwarding';
import { forwardingPreAlertSchema } from '@/core/rules/forwardingInput';

const WAREHOUSE_ADDRESS: ForwardingWarehouseAddress = {
  recipient: 'VL-DEMO-001',
  phone: '+86 755 0000 0142',
  postalCode: '518000',
  line1: '88 Example Harbour Road, Building 3',
  city: 'Shenzhen',
  region: 'Guangdong',
  country: 'China',
  fullAddress: 'VL-DEMO-001, 88 Example Harbour Road, Building 3, Shenzhen, Guangdong 518000, China',
};

/** In the scenario "unknown_tracking", the first call stores the parcel but throws. A repeat with the same key succeeds. */
export function createForwardingRepository(database: MockDatabase, wait: Wait, scenario?: string): ForwardingRepository {
  function announce(input: ForwardingPreAlertInput, idempotencyKey: string): IncomingParcel {
    // Comes first, so that the next test compares the tracking number in the form in which it is
    // stored.
    const details = forwardingPreAlertSchema.parse(input);
    if (database.incomingParcels.some(({ trackingNo }) => trackingNo === details.trackingNo)) {
      throw new Error('TRACKING_ALREADY_DECLARED');
    }
    // Raises the counter that `preAlertNo` reads below, so `incoming_001` goes with `FW-000001`.
    const id = nextIncomingParcelId(database);
    const parcel: IncomingParcel = {
      id,
      preAlertNo: numbered('FW-', database.forwardingCounter, 6),
      ...details,
      status: 'declared',
      warehouseAddress: { ...WAREHOUSE_ADDRESS },
      createdAt: '2026-07-16T00:00:00.000Z',
      version: 1,
    };
    database.incomingParcels.push(parcel);
    if (scenario === 'unknown_tracking') {
      // Needed because `command` doesn't store a call that throws. Without this entry, a repeat
      // would run `announce` again and be refused with TRACKING_ALREADY_DECLARED.
      database.forwardingReservations.set(idempotencyKey, structuredClone(parcel));
      throw new Error('UNKNOWN_TRACKING');
    }
    return parcel;
  }

  return {
    async listPage({ page, size }) {
      // A wrong page is refused before the wait.
      if (!isWithin(page, 1, Infinity) || !isWithin(size, 1, 100)) throw new Error('INVALID_FORWARDING_PAGE');
      await wait();
      // The list is copied first because `reverse` works in place and would turn the stored list
      // round. With three parcels and a size of 2, page 2 holds only the oldest.
      const newestFirst = [...database.incomingParcels].reverse();
      const items = structuredClone(newestFirst.slice((page - 1) * size, page * size));
      return { items, page, size, total: newestFirst.length };
    },
    async getWarehouseAddress() {
      await wait();
      return { ...WAREHOUSE_ADDRESS };
    },
    // The key is split off here, so it doesn't become part of the details that are parsed and
    // stored.
    createPreAlert: ({ idempotencyKey, ...input }) =>
      command(database.forwardingReservations, idempotencyKey, () => announce(input, idempotencyKey), { wait }),
    async list() {
      await wait();
      return structuredClone(database.incomingParcels);
    },
    async get(id) {
      await wait();
      const parcel = database.incomingParcels.find((known) => known.id === id);
      if (!parcel) throw new Error('INCOMING_PARCEL_NOT_FOUND');
      return structuredClone(parcel);
    },
  };
}

/**
 * Both limits are included. `isInteger` refuses fractions, NaN and Infinity, so a page is a finite
 * whole number even though its upper limit is Infinity.
 */
const isWithin = (n: number, least: number, most: number) => Number.isInteger(n) && n >= least && n <= most;
