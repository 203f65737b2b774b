import { pictureUrl } from '@/backend/client/wire';
import { isRetailBackedConsolidation, retailConsolidationAsParcel } from '@/backend/repositories/retailParcel';
import { both } from '@/core/async/both';
import type { RetailConsolidation, RetailOrderRepository } from '@/core/contracts/retail';
import type { Consolidation, ShippingRepository } from '@/core/contracts/shipping';
import { isBalanceTooLow, isNotFound, isRefused } from '@/core/rules/failure';
import { newestFirst } from '@/core/rules/newestFirst';
import { failureAfter } from '@/core/state/lostAnswers';

const PICTURES = 3;

/** Combines the shipments of two services in one list. Each operation goes to the service that the shipment belongs to. */
export function createCustomerShippingRepository(
  shipping: ShippingRepository,
  retail: RetailOrderRepository,
): ShippingRepository {
  /** The ids of shipments that don't belong to the retail service, so that it isn't asked again. */
  const shippingIds = new Set<string>();
  /** The keys of refused payments. The backend repeats its answer for them, although the wallet may hold enough by now. */
  const refused = new Set<string>();

  async function findRetail(id: string): Promise<RetailConsolidation | undefined> {
    if (shippingIds.has(id)) return undefined;
    try {
      return await retail.getRetailConsolidation(id);
    } catch (error) {
      if (!isNotFound(error)) throw error;
      shippingIds.add(id);
      return undefined;
    }
  }

  function merged(own: Consolidation[], bought: RetailConsolidation[]): Consolidation[] {
    const shipments = new Map(own.map((shipment) => [shipment.id, shipment]));
    for (const id of shipments.keys()) shippingIds.add(id);
    for (const consolidation of bought) {
      shipments.set(consolidation.id, retailConsolidationAsParcel(consolidation));
      shippingIds.delete(consolidation.id);
    }
    return newestFirst([...shipments.values()]);
  }

  /** The items of a shipment of the retail service are those of its orders. */
  const withPictures = async (shipment: Consolidation): Promise<Consolidation> => ({
    ...shipment,
    productImages: await Promise.all(shipment.itemIds.slice(0, PICTURES).map(pictureOf)),
  });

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
    /** The retail service sends all of its shipments at once, and they come with the first page. */
    async listConsolidations(page = 1, status) {
      const [own, bought] = await both(shipping.listConsolidations(page, status), retail.listRetailConsolidations());
      const isHere = new Set(own.items.map(({ id }) => id));
      const items = merged(own.items, page === 1 ? bought : bought.filter(({ id }) => isHere.has(id)));
      return { ...own, items, total: own.total + bought.length };
    },

    async listAwaitingPayment() {
      const [own, bought] = await both(shipping.listAwaitingPayment(), retail.listRetailConsolidations());
      const unpaid = bought.filter(({ status }) => status === 'awaiting_freight_payment');
      return merged(own, unpaid);
    },

    withDetails: (shipment, onPrice) =>
      isRetailBackedConsolidation(shipment) ? withPictures(shipment) : shipping.withDetails(shipment, onPrice),

    async getConsolidation(id, options) {
      // Asks both services at once: most shipments don't belong to the retail service, and would wait for its answer.
      const own = shipping.getConsolidation(id, options);
      own.catch(() => {});
      const consolidation = await findRetail(id);
      if (!consolidation) return own;
      const parcel = retailConsolidationAsParcel(consolidation);
      return options?.withContents === false ? parcel : withPictures(parcel);
    },

    async createConsolidation(request) {
      const created = await shipping.createConsolidation(request);
      shippingIds.add(created.consolidation.id);
      return created;
    },

    async payFreight(id, expectedVersion, options) {
      if (!(await findRetail(id))) return shipping.payFreight(id, expectedVersion, options);
      // the same on every visit, so that a version is paid once
      const usual = `retail-freight-${id}-${expectedVersion}`;
      const idempotencyKey = (refused.has(usual) && options?.idempotencyKey) || usual;
      try {
        const paid = await retail.payRetailConsolidation({ consolidationId: id, expectedVersion, idempotencyKey });
        return retailConsolidationAsParcel(paid);
      } catch (error) {
        // an earlier visit can have sent it without an answer
        if (isBalanceTooLow(error) || isRefused(failureAfter(true, error))) refused.add(usual);
        throw error;
      }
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
