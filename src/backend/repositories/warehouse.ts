/*
 * Reads the customer's parcels and their inspections over HTTP and sends decisions about them.
 * Answers go through the mapping functions of `warehouseWire` and `warehouseInspection`, so
 * callers get contract types and not raw bodies. Listing has two paths: a short list is read page
 * by page, while a long one is read by state and compared with the stated total. Inspection calls
 * first load the parcel to learn the id of its task. The repository keeps no parcels between
 * calls, so a selection is loaded and checked again before it is used.
 */
import { requireDurableId, segment } from '@/backend/client/durableId';
import { createNotAvailableError, createUnavailableError } from '@/backend/client/errors';
import { guarded, type Step } from '@/backend/client/guarded';
import { type HttpClient, UPLOAD_TIMEOUT_MS } from '@/backend/client/http';
import { countedPage, countEntries, mapInBatches, walkPages } from '@/backend/client/pages';
import { id, idText, list, readable, record, requiredList, text, toNumber, type Wire } from '@/backend/client/wire';
import { evidenceEntry, qcReview } from '@/backend/repositories/warehouseInspection';
import { mapParcel, packageEstimate, parcelWithTask, withQcTask } from '@/backend/repositories/warehouseWire';
import type { WarehouseItem, WarehouseRepository, WarehouseSelection } from '@/core/contracts/warehouse';
import { isAmount } from '@/core/rules/values';

const PARCELS = '/client/warehouse/parcels';
const QC_TASKS = '/client/warehouse/qc-tasks';
/**
 * With `FEW_PAGES` this sets the limit of the plain read at 4 × 100 = 400 rows. A list of 401
 * needs a fifth page and is read by state.
 */
const PAGE_SIZE = 100;
/** A list with more pages is read by state. */
const FEW_PAGES = 4;

/** The states of parcels that have not left. Destroyed ones are shown with the reason. */
const PRESENT = ['EXPECTED', 'UNCLAIMED', 'RECEIVED', 'IN_TRANSFER', 'IN_STOCK', 'ABANDONED'];
/**
 * These parcels are counted but not loaded. Together with `PRESENT` they must name each state of
 * `STATUSES` exactly once: a state in neither list, or in both, makes the sum differ from the
 * total and costs a full read.
 */
const GONE = ['FROZEN', 'OUTBOUND', 'RETURNED'];

/**
 * `maxPages` makes a walk give up on a longer list, and `likely` is the number of rows to expect
 * before the first page has come.
 */
type Walk = { maxPages?: number; likely?: number };

/**
 * A signal from `readParcels` to `readPresent`, not an error for callers. It carries the total,
 * which is later compared with the answers by state.
 */
class LongList extends Error {
  constructor(readonly total: number) {
    super('LONG_PARCEL_LIST');
  }
}

/** The customer's items in the warehouse, and their inspections. */
export function createWarehouseRepository(client: HttpClient): WarehouseRepository {
  const post = (path: string, body: unknown) => client.requestDetail(path, { method: 'POST', body });
  const taskPath = (taskId: string) => `${QC_TASKS}/${segment(taskId, 'warehouse.qc.taskId')}`;
  async function getItem(itemId: string, label: string) {
    const item = parcelWithTask(await client.requestDetail(`${PARCELS}/${segment(itemId, label)}`));
    // `mapParcel` fills gaps with defaults and accepts a body without an id, so an empty answer
    // has to be caught here.
    if (!item.id) throw createUnavailableError({ method: 'warehouse.get' });
    return item;
  }

  /** The inspection of an item, or null if it has none. */
  async function getTask(itemId: string): Promise<{ taskId: string; answer: Wire } | null> {
    const step = guarded(client);
    const { taskId } = (await step(getItem(itemId, 'warehouse.qc.parcelId'))).qc;
    return taskId ? { taskId, answer: record(await step(client.requestDetail(taskPath(taskId)))) } : null;
  }

  // Without a status this reads parcels of all states, including those that have left. An invalid
  // id, a missing row or a repeated row fails the whole walk.
  async function readParcels(step: Step, status?: string, { maxPages, likely }: Walk = {}): Promise<unknown[]> {
    return walkPages({
      size: PAGE_SIZE,
      read: (page) => step(countedPage(client, PARCELS, { status, page, size: PAGE_SIZE })),
      id: (row) => id(record(row).id, 'warehouse.parcelId'),
      onInconsistent: () => listRefused('incomplete-or-changing-parcel-pages'),
      onDuplicate: () => listRefused('duplicate-parcel-pages'),
      likely,
      maxPages,
      onTooLong: (total) => new LongList(total),
    });
  }

  /** In a long list, most parcels have left the warehouse. So it is read without them. */
  async function readPresent(step: Step): Promise<unknown[]> {
    // the bottom bar shows this number, so it is often the same request
    const stored = countEntries(client, PARCELS, { status: 'IN_STOCK' }).catch(() => 0);
    try {
      return await readParcels(step, undefined, { maxPages: FEW_PAGES });
    } catch (error) {
      // Just the long list has a second way to be read. Other failures, such as a duplicate row,
      // must reach the caller.
      if (!(error instanceof LongList)) throw error;
      // This count was started before the first walk, so it ran alongside it. If it failed it has
      // become 0, and the list goes on without a useful hint.
      const likely = await step(stored);
      const [present, gone] = await Promise.all([
        Promise.all(PRESENT.map((status) => readParcels(step, status, status === 'IN_STOCK' ? { likely } : {}))),
        Promise.all(GONE.map((status) => step(countEntries(client, PARCELS, { status })))),
      ]);
      // a parcel that moved on between two of these answers can be in both
      const rows = [...new Map(present.flat().map((row) => [idText(record(row).id), row])).values()];
      // With 100 rows and 400 gone, the sum of 500 equals the total and the rows can be returned.
      // With 0 rows and 400 gone against a total of 401, one parcel is unaccounted for and
      // everything is read, this time without a page limit.
      const known = gone.reduce((sum, count) => sum + count, rows.length);
      // one has a state that the app doesn't know, or moved on and is in none
      return known === error.total ? rows : readParcels(step);
    }
  }

  return {
    getReadyToPackCount: () => countEntries(client, PARCELS, { status: 'IN_STOCK' }),

    async list({ status } = {}) {
      const step = guarded(client);
      // `ready_to_pack` stands for a single state, so the server can filter. The other statuses
      // each cover several states, so for them the whole list is read and filtered below.
      const asked = status === 'ready_to_pack' ? 'IN_STOCK' : undefined;
      const rows = await (status ? readParcels(step, asked) : readPresent(step));
      return readable(rows, mapParcel).filter((item) =>
        status ? item.status === status : item.status !== 'removed' || item.disposition,
      );
    },

    get: (itemId) => getItem(itemId, 'warehouse.parcelId'),

    async prepareSelection(selection) {
      if (selection.length === 0) throw new Error('EMPTY_WAREHOUSE_SELECTION');
      if (!isDistinct(selection)) throw conflict();
      const items = await mapInBatches(selection, 6, (entry) => getItem(entry.id, 'warehouse.prepareSelection.id'));
      // Pairs by position, so the loaded items must stay in the order of the selection.
      items.forEach((item, index) => requireReady(item, selection[index]));
      // A shipment needs one customer and one warehouse. The pair is written as JSON so that its
      // parts can't run together: customer 1 with warehouse 23 stays different from customer 12
      // with warehouse 3.
      const owners = new Set(items.map(({ customerId, warehouseId = '' }) => JSON.stringify([customerId, warehouseId])));
      if (owners.size > 1) throw conflict();
      return items;
    },

    async estimatePackage(selection) {
      // An empty selection passes and is sent. Its estimate must then come back with zero item
      // weight and no measures.
      if (selection.length > 100 || !isDistinct(selection)) throw new Error('Invalid package estimate selection');
      const items = selection.map(({ id: parcel, expectedVersion }) => ({
        parcelId: requireDurableId(parcel, 'warehouse.estimatePackage.id'),
        expectedVersion,
      }));
      return packageEstimate(await post(`${PARCELS}/package-estimate`, { items }), selection.length);
    },

    async getOrderEvidence(retailOrderId) {
      const path = `/client/warehouse/order-evidence/${segment(retailOrderId, 'warehouse.orderId')}`;
      return requiredList(await client.requestDetail(path), evidenceEntry, 'INVALID_ORDER_EVIDENCE');
    },

    async getQcReview(itemId) {
      const found = await getTask(itemId);
      // The id goes along so that `qcReview` can refuse the answer of another task. An item
      // without an inspection gives null.
      return found && qcReview(found.answer, found.taskId);
    },

    async reviewQc(taskId, action) {
      const known = action.action === 'CHOOSE' || action.action === 'MESSAGE';
      // Checked before the request, so an action without a round or a valid version never reaches
      // the server.
      if (!known || !isAmount(action.expectedVersion) || !action.roundId) throw new Error('INVALID_QC_REVIEW');
      await guarded(client)(post(`${taskPath(taskId)}/review`, action));
    },

    async uploadQcAttachment(taskId, base64) {
      const path = `${taskPath(taskId)}/attachments`;
      const upload = client.requestDetail(path, { method: 'POST', body: { base64 }, timeoutMs: UPLOAD_TIMEOUT_MS });
      const answer = record(await guarded(client)(upload));
      const attachmentId = idText(answer.id);
      if (!attachmentId) throw createUnavailableError({ method: 'warehouse.uploadQcAttachment' });
      return { id: attachmentId };
    },

    async getQcPhotos(itemId) {
      const found = await getTask(itemId);
      if (!found) return [];
      // No inspection means no photos, but an inspection without a list of photos is a broken
      // answer. An empty result would hide the difference.
      if (!Array.isArray(found.answer.photos)) throw createUnavailableError({ method: 'warehouse.getQcPhotos' });
      return list(found.answer.photos, (photo) => text(record(photo).previewUrl)).filter((url) => /^https?:\/\//i.test(url));
    },

    async acceptQcIssue(itemId, expectedVersion) {
      // Reads the raw body instead of calling `getItem`, because it must know whether the task had
      // a version at all. `mapParcel` and `withQcTask` would already have turned that into a
      // number.
      const before = record(await client.requestDetail(`${PARCELS}/${segment(itemId, 'warehouse.parcelId')}`));
      const task = record(before.qcTask);
      const taskId = idText(task.id);
      if (!taskId) throw createNotAvailableError({ method: 'warehouse.acceptQcIssue', reason: 'no-qc-task' });
      const decision = {
        expectedVersion: task.version == null ? expectedVersion : toNumber(task.version),
        decision: 'ACCEPT_DEFECT',
        reason: 'Accepted by customer',
      };
      const after = record(await post(`${taskPath(taskId)}/decision`, decision));
      // The decision may be answered without the parcel or the task. What was read before fills
      // the gap.
      const item = withQcTask(mapParcel(after.parcel ?? before.parcel ?? before), after.task ?? task);
      // `mapParcel` sets this flag to false, so it has to be set after the mapping.
      return { ...item, qc: { ...item.qc, issueAccepted: true } };
    },

    remove: async () => {
      throw createNotAvailableError({ method: 'warehouse.remove' });
    },
  };
}

/**
 * Also requires a valid version for each entry, not just different ids. An empty selection passes,
 * so callers that need an entry must check for it themselves.
 */
const isDistinct = (selection: WarehouseSelection) =>
  new Set(selection.map((entry) => entry.id)).size === selection.length &&
  selection.every(({ expectedVersion }) => isAmount(expectedVersion));

/**
 * A changed version is reported before unresolved attribute codes, as the codes of an outdated
 * parcel say little. Codes that are undefined pass; just an explicit false is refused.
 */
function requireReady(item: WarehouseItem, asked: WarehouseSelection[number] | undefined) {
  const same = item.id === asked?.id && item.version === asked.expectedVersion;
  if (!same || item.status !== 'ready_to_pack') throw conflict();
  if (item.attributeCodesResolved === false) throw new Error('WAREHOUSE_LOGISTICS_REVIEW_REQUIRED');
}

const conflict = () => new Error('WAREHOUSE_SELECTION_CONFLICT');
const listRefused = (reason: string) => createUnavailableError({ method: 'warehouse.list', reason });
