import { isAppError } from '@/backend/client/errors';
import { mapInBatches } from '@/backend/client/pages';
import { pictureUrl } from '@/backend/client/wire';
import { retailConsolidationAsParcel } from '@/backend/repositories/retailParcel';
import type { RetailConsolidation, RetailOrderRepository } from '@/core/contracts/retail';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import { newestFirst } from '@/core/rules/newestFirst';

const PICTURES = 3;

/** Combines the shipments of two services in one list. Each operation goes to the service that the shipment belongs to. */
export function createCustomerShippingRepository(
  shipping: ShippingRepository,
  retail: RetailOrderRepository,
): ShippingRepository {
  /** The ids of shipments that don't belong to the retail service, so that it isn't asked again. */
  const shippingIds = new Set<string>();

  async function findRetail(id: string): Promise<RetailConsolidation | undefined> {
    if (shippingIds.has(id)) return undefined;
    try {
      return await retail.getRetailConsolidation(id);
    } catch (error) {
      if (!isUnknownToRetail(error)) throw error;
      shippingIds.add(id);
      return undefined;
    }
  }

  async function merged(ownList: Promise<Consolidation[]>, retailList: Promise<RetailConsolidation[]>) {
    const [own, bought] = await Promise.allSettled([ownList, retailList]);
    const shipments = new Map(valueOf(own).map((shipment) => [shipment.id, shipment]));
    const parcels = await withPictures(valueOf(bought));
    for (const id of shipments.keys()) shippingIds.add(id);
    for (const parcel of parcels) {
      shipments.set(parcel.id, parcel);
      shippingIds.delete(parcel.id);
    }
    return newestFirst([...shipments.values()]);
  }

  async function withPictures(consolidations: RetailConsolidation[]): Promise<Consolidation[]> {
    const firstItems = ({ items }: RetailConsolidation) => items.slice(0, PICTURES).map(({ orderItemId }) => orderItemId);
    const ids = [...new Set(consolidations.flatMap(firstItems))];
    const pictures = new Map(await mapInBatches(ids, 6, async (id) => [id, await pictureOf(id)] as const));
    return consolidations.map((consolidation) => ({
      ...retailConsolidationAsParcel(consolidation),
      productImages: firstItems(consolidation).map((id) => pictures.get(id) ?? null),
    }));
  }

  /** If the picture can't be loaded, the shipment is shown without it. */
  async function pictureOf(orderItemId: string): Promise<string | null> {
    try {
      const { item } = await retail.getFulfillmentItem(orderItemId);
      return (item.id === orderItemId && pictureUrl(item.imageUrl)) || null;
    } catch {
      return null;
    }
  }

  /** Combines an operation that a service may lack. If both lack it, the result is undefined. */
  function byOwner<Rest extends unknown[], T>(
    name: string,
    ofShipping: ((id: string, ...rest: Rest) => Promise<T>) | undefined,
    ofRetail: ((id: string, ...rest: Rest) => Promise<T>) | undefined,
  ) {
    if (!ofShipping && !ofRetail) return undefined;
    return async (id: string, ...rest: Rest): Promise<T> => {
      const isRetail = (await findRetail(id)) !== undefined;
      const operation = isRetail ? ofRetail : ofShipping;
      if (!operation) throw new Error(`${isRetail ? 'RETAIL' : 'SHIPPING'}_${name}_UNAVAILABLE`);
      return operation(id, ...rest);
    };
  }

  const getCouponOptions = byOwner('COUPONS', shipping.getCouponOptions, retail.getRetailConsolidationCoupons);
  const selectCoupon = byOwner('COUPONS', shipping.selectCoupon, asParcels(retail.selectRetailConsolidationCoupon));
  const cancelUnpaid = byOwner('CANCEL', shipping.cancelUnpaid, asParcels(retail.cancelRetailConsolidation));

  const ofBoth: Partial<ShippingRepository> = {
    listConsolidations: () => merged(shipping.listConsolidations(), retail.listRetailConsolidations()),

    listAwaitingPayment: () =>
      merged(
        shipping.listAwaitingPayment(),
        retail.listRetailConsolidations().then((all) => all.filter(({ status }) => status === 'awaiting_freight_payment')),
      ),

    async getConsolidation(id) {
      const consolidation = await findRetail(id);
      const [parcel] = consolidation ? await withPictures([consolidation]) : [];
      return parcel ?? shipping.getConsolidation(id);
    },

    async createConsolidation(request) {
      const created = await shipping.createConsolidation(request);
      shippingIds.add(created.consolidation.id);
      return created;
    },

    async payFreight(id, expectedVersion, options) {
      if (!(await findRetail(id))) return shipping.payFreight(id, expectedVersion, options);
      const idempotencyKey = `retail-freight-${id}-${expectedVersion}`;
      return retailConsolidationAsParcel(
        await retail.payRetailConsolidation({ consolidationId: id, expectedVersion, idempotencyKey }),
      );
    },

    ...(getCouponOptions && { getCouponOptions }),
    ...(selectCoupon && { selectCoupon }),
    ...(cancelUnpaid && { cancelUnpaid }),
  };
  // All other operations come from the shipping repository. It is loaded later, so they can't be listed here.
  return Object.assign(Object.create(shipping) as ShippingRepository, ofBoth);
}

const asParcels = <Args extends unknown[]>(operation?: (...args: Args) => Promise<RetailConsolidation>) =>
  operation && (async (...args: Args) => retailConsolidationAsParcel(await operation(...args)));

function valueOf<T>(settled: PromiseSettledResult<T>): T {
  if (settled.status === 'rejected') throw settled.reason;
  return settled.value;
}

/** Only a clear answer means that the shipment belongs to the other service. */
function isUnknownToRetail(error: unknown): boolean {
  if (isAppError(error)) return error.messageKey === 'errors.http.notFound' || error.details.status === 404;
  return error instanceof Error && error.message === 'RETAIL_CONSOLIDATION_NOT_FOUND';
}
