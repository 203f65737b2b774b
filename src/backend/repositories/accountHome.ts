/*
 * Builds the account counters by joining the answers of several services, and reads two activity
 * lists page by page. A counter starts its requests in parallel, checks the raw rows with `object`
 * and `status`, and then counts the status words that belong to each group. Orders, messages and
 * activities need only a total from the server, while parcels and shipments are read in full,
 * because their rows must be compared with other lists. The promise of bought items is shared
 * within one operation, so its users work from the same answer.
 */
import { isNotFound } from '@/core/rules/failure';
import { guarded } from '@/backend/client/guarded';
import type { HttpClient, RequestOptions } from '@/backend/client/http';
import { isRecord } from '@/backend/client/json';
import { countedPage, countEntries, readablePage, walkPages } from '@/backend/client/pages';
import { id, idText, ledgerToMinor, requiredList, requiredText, text, toNumber, type Wire } from '@/backend/client/wire';
import { mapParcel } from '@/backend/repositories/warehouseWire';
import type {
  AccountHomeRepository,
  AvailableCommission,
  FollowedStoreRow,
  Membership,
  OwnReviewRow,
} from '@/core/contracts/accountHome';
import { boughtIn } from '@/core/rules/boughtParcels';
import { isAmount, isCurrency } from '@/core/rules/values';

/**
 * The long page is for walks that read everything; the short one below is what a caller gets at a
 * time.
 */
const LONG_PAGE = 100;
const ACTIVITY_PAGE = 20;

/**
 * The numbers on the "Me" tab. If any part of a number is missing,
 * the operation throws: a wrong count is worse than none.
 */
export function createAccountHomeRepository(client: HttpClient): AccountHomeRepository {
  const total = (path: string, query?: RequestOptions['query']) => countEntries(client, path, query);

  const readList = async (path: string) => objects(await client.requestDetail(path));

  async function readAll(path: string, query?: { status: string }): Promise<Wire[]> {
    // One `step` is made for the whole walk, so all its pages are read through the same guard.
    const step = guarded(client);
    const rows = await walkPages({
      size: LONG_PAGE,
      read: (page) => step(countedPage(client, path, { ...query, page, size: LONG_PAGE })),
      // A row without an id can't be told apart from the others, so it fails with the same code as
      // a repeated one.
      id: (row) => idOf(row, 'DUPLICATE_ACCOUNT_PAGE'),
      onInconsistent: () => new Error('INCOMPLETE_ACCOUNT_PAGES'),
      onDuplicate: () => new Error('DUPLICATE_ACCOUNT_PAGE'),
      onTooLong: () => new Error('ACCOUNT_PAGE_LIMIT'),
    });
    return rows.map(object);
  }

  /** How many parcels are in this state. A parcel around one of these items is left out, because both are one thing. */
  async function countParcels(state: string, bought: Promise<Wire[]>): Promise<number> {
    // `bought` comes in as a promise and not as a list, so the walk over the parcels starts
    // without waiting for the items.
    const [items, parcels] = await Promise.all([bought, readAll('/client/warehouse/parcels', { status: state })]);
    const known = new Set(items.map(({ fulfillment }) => idText(object(fulfillment).orderItemId)));
    const contents = parcels.map((parcel) => boughtIn(mapParcel(parcel)));
    // A parcel stays in the count if it holds at least one item that isn't known. With known item
    // 1, a parcel with 1 is left out, but one with 1 and 9 counts. The length test is needed
    // because `every` is true for an empty list, which would drop the parcels with nothing bought
    // inside.
    return contents.filter((held) => held.length === 0 || !held.every(({ orderItemId }) => known.has(orderItemId))).length;
  }

  async function activity<T>(path: string, page: number, read: (row: Wire) => T) {
    // `object` runs before `read`, so the row readers below can rely on getting a record.
    return readablePage(await countedPage(client, path, { page, size: ACTIVITY_PAGE }), (row) => read(object(row)));
  }

  return {
    membership: async () => membership(await client.requestDetail('/client/growth-center')),

    async affiliate() {
      try {
        return commission(await client.requestDetail('/client/agent/overview'));
      } catch (error) {
        // a customer who is not an agent has no commission
        if (isNotFound(error)) return { amountMinor: 0, currency: null };
        throw error;
      }
    },

    async domestic() {
      // Started once and used three times below, so the items are requested only once. Put no
      // `await` between this line and `Promise.all`: until then, nothing handles a rejection of
      // this promise.
      const bought = readList('/client/retail-items');
      const [created, unpaid, items, afterSales, expected, received] = await Promise.all([
        total('/client/retail-orders', { status: 'CREATED' }),
        total('/client/retail-orders', { status: 'UNPAID' }),
        bought,
        total('/client/purchase-after-sales'),
        countParcels('EXPECTED', bought),
        countParcels('RECEIVED', bought),
      ]);
      const goods = items.map(fulfillmentStatus);
      // The groups aren't exclusive: an item under inspection that also has a return adds to both
      // `quality` and `returns`.
      return {
        toPay: created + unpaid,
        domestic: expected + count(goods, ['PROCUREMENT_PENDING', 'PROCURED', 'TO_WAREHOUSE']),
        quality: received + count(goods, ['WAREHOUSE_RECEIVED', 'INSPECTING']),
        returns: afterSales + items.filter(({ itemReturn }) => itemReturn != null).length,
      };
    },

    async international() {
      const bought = readList('/client/retail-items');
      const [inStock, shipments, consolidations, items] = await Promise.all([
        countParcels('IN_STOCK', bought),
        readAll('/client/shipping/orders'),
        readList('/client/retail-consolidations'),
        bought,
      ]);
      // both services can return the same parcel; the retail service has better data about it
      const parcels = new Map([
        ...shipments.map((row) => [String(row.id), status(row)] as const),
        ...consolidations.map((row) => [idOf(row, 'INVALID_CONSOLIDATION_ID'), status(row)] as const),
      ]);
      // A Map keeps the last value for a repeated key, so the consolidations must be spread after
      // the shipments to win. If 250 is in transit in one list and completed in the other, only
      // completed is left.
      const abroad = [...parcels.values()];
      const goods = items.map(fulfillmentStatus);
      // A status outside these lists, such as 'EXCEPTION' or 'CANCELLED', adds to no group.
      return {
        warehouse: inStock + count(goods, ['AWAITING_USER_DECISION', 'READY_FOR_CONSOLIDATION', 'STORAGE_ACTIVE']),
        consolidation: count(abroad, BEFORE_DEPARTURE),
        transit: count(abroad, ['IN_TRANSIT', 'ARRIVED', 'DELIVERING']),
        delivered: count(abroad, ['DELIVERED', 'COMPLETED']),
      };
    },

    unread: () => total('/client/messages', { unread: true }),

    async activityCounts() {
      // Both totals are needed, so one failed request rejects the pair.
      const [stores, reviews] = await Promise.all([
        total('/client/commerce/account/stores'),
        total('/client/commerce/account/reviews'),
      ]);
      return { stores, reviews };
    },
    stores: (page = 1) => activity('/client/commerce/account/stores', page, followedStore),
    reviews: (page = 1) => activity('/client/commerce/account/reviews', page, ownReview),
  };
}

/**
 * `status` gives upper case, so the words must be upper case here too. A word that is missing from
 * the list isn't an error; its parcels just don't count.
 */
const BEFORE_DEPARTURE = ['DRAFT', 'QUOTED', 'UNPAID', 'AWAITING_FREIGHT_PAYMENT', 'PAID', 'PACKING', 'DECLARED', 'HANDED_OVER'];

const count = (statuses: string[], counted: string[]) => statuses.filter((one) => counted.includes(one)).length;

const membership = (answer: unknown): Membership => {
  const { member_level: level, points_balance: points } = object(answer);
  // No level is a valid answer and gives a null name. A level whose name isn't usable text throws.
  const name = level == null ? null : requiredText(object(level).name, 'INVALID_MEMBERSHIP');
  if (!isAmount(points)) throw new Error('INVALID_ACCOUNT_COUNT');
  return { name, points };
};

/**
 * '12.50' with 'EUR' gives 1250. The currency is checked first, as an amount without one can't be
 * shown.
 */
const commission = (answer: unknown): AvailableCommission => {
  const { currency, available } = object(answer);
  if (!isCurrency(currency)) throw new Error('INVALID_AFFILIATE_CURRENCY');
  return { amountMinor: ledgerToMinor(available), currency };
};

const followedStore = (row: Wire): FollowedStoreRow => ({
  productId: id(row.productId, 'store.productId'),
  name: text(row.name),
  platform: text(row.platform),
});

const ownReview = (row: Wire): OwnReviewRow => ({
  id: id(row.id, 'review.id'),
  rating: Math.min(5, Math.max(0, Math.round(toNumber(row.rating)))),
  content: text(row.content),
  createdAt: text(row.createdAt),
});

function object(value: unknown): Wire {
  if (!isRecord(value) || Array.isArray(value)) throw new Error('INVALID_ACCOUNT_RESPONSE');
  return value;
}

const objects = (value: unknown): Wire[] => requiredList(value, object, 'INVALID_ACCOUNT_LIST');

/**
 * Only null and undefined count as missing, so an id of 0 is kept. The string form lets 250 and
 * '250' match across services.
 */
function idOf(row: unknown, code: string): string {
  if (!isRecord(row) || row.id == null) throw new Error(code);
  return String(row.id);
}

/**
 * An empty status throws, because the row would otherwise drop out of the counts unnoticed.
 */
function status(row: Wire): string {
  const word = text(row.status).toUpperCase();
  if (!word) throw new Error('INVALID_ACCOUNT_STATUS');
  return word;
}

const fulfillmentStatus = (item: Wire): string => status(object(item.fulfillment));
