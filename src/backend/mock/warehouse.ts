/*
 * Reads and changes the warehouse items of the in-memory database. Changes name the version they
 * expect and are refused when the item has moved on. Removing an item only sets its status, so the
 * record stays and can still be found by id. The selection check is exported because packing a
 * shipment needs the same rules as preparing a selection.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { updateRecord, change, type Wait } from '@/backend/mock/frame';
import type { WarehouseItem, WarehouseRepository, WarehouseSelection } from '@/core/contracts/warehouse';
import { validateWarehouseSelection } from '@/core/rules/warehouse';

export function createWarehouseRepository(database: MockDatabase, wait: Wait): WarehouseRepository {
  const options = { wait, failsAtOnce: true };

  function requireVersion(id: string, expectedVersion: number): WarehouseItem {
    const item = requireItem(database, id);
    if (item.version !== expectedVersion) throw new Error('WAREHOUSE_VERSION_CONFLICT');
    return item;
  }

  function acceptIssue(item: WarehouseItem): WarehouseItem {
    // The status is checked after the version, so a second acceptance with the new version is
    // refused here.
    if (item.status !== 'qc_issue') throw new Error('WAREHOUSE_QC_ISSUE_NOT_ACTIONABLE');
    // The inspection is copied before the flag is set, because a new object with the flag alone
    // would lose the received quantity and its other fields.
    return updateRecord(item, { status: 'ready_to_pack', qc: { ...item.qc, issueAccepted: true } });
  }

  return {
    async getReadyToPackCount() {
      await wait();
      return database.warehouseItems.filter(({ status }) => status === 'ready_to_pack').length;
    },
    async list({ status: wanted } = {}) {
      await wait();
      // Removed items are hidden unless the caller asks for that status.
      const found = database.warehouseItems.filter(({ status }) => (wanted ? status === wanted : status !== 'removed'));
      return structuredClone(found);
    },
    async get(id) {
      await wait();
      return structuredClone(requireItem(database, id));
    },
    prepareSelection: (selection) => change(() => selectWarehouseItems(database, selection), options),
    acceptQcIssue: (id, expectedVersion) => change(() => acceptIssue(requireVersion(id, expectedVersion)), options),
    remove: (id, expectedVersion) =>
      change(() => updateRecord(requireVersion(id, expectedVersion), { status: 'removed' }), options),
  };
}

/** Returns the items in the order of the selection. Throws when one has changed, or when they can't be shipped together. */
export function selectWarehouseItems(database: MockDatabase, selection: WarehouseSelection): WarehouseItem[] {
  // Each item is looked up and its version compared before the rules for the whole selection run,
  // so an unknown or changed item is reported first. The version error has its own code, different
  // from that of a change to a single item. The result holds the stored records themselves, not
  // copies.
  const items = selection.map(({ id, expectedVersion }) => {
    const item = requireItem(database, id);
    if (item.version !== expectedVersion) throw new Error('WAREHOUSE_SELECTION_CONFLICT');
    return item;
  });
  // An empty selection passes the loop above and is refused here.
  validateWarehouseSelection(items);
  return items;
}

function requireItem(database: MockDatabase, id: string): WarehouseItem {
  const item = database.warehouseItems.find((known) => known.id === id);
  if (!item) throw new Error('WAREHOUSE_ITEM_NOT_FOUND');
  return item;
}
