/*
 * Turns a line of the cart into an order line for the backend. The product's current data supplies
 * the snapshot, option, title and picture, while the quantity, services, note and media come from
 * the cart. The option is looked up first, and an order line is made only if exactly one fits.
 */
import { requireDurableId, segment } from '@/backend/client/durableId';
import type { HttpClient } from '@/backend/client/http';
import { optionalText, record, records, text, type Wire } from '@/backend/client/wire';
import type { ServiceSelection } from '@/core/contracts/checkout';
import type { Complete } from '@/core/contracts/complete';
import type { RetailCheckoutLine } from '@/core/contracts/retail';

/** The product's current data in the shop. */
export const currentProduct = async (client: HttpClient, { productId }: RetailCheckoutLine): Promise<Wire> =>
  record(await client.requestDetail(`/client/catalog/items/${segment(productId, 'retail.productId')}/effective`));

/** An order line for the backend, with the shop's own ids. It has no price, because only the backend sets prices. */
export function toRetailItemRequest(line: RetailCheckoutLine, product: Wire): RetailItemRequest {
  // Throws if the option is no longer offered, before any other field is read.
  const sku = chosenSku(line, product.skus);
  const snapshot = record(product.sourceSnapshot);
  const { quantity, inspectionServiceId, services, note, mediaIds } = line;
  return {
    snapshotId: requireDurableId(snapshot.id, 'retail.catalog.snapshotId'),
    skuId: requireDurableId(sku.id, 'retail.catalog.skuId'),
    title: text(snapshot.title),
    quantity,
    imageUrl: text(sku.imageUrl) || text(snapshot.primaryImageUrl),
    specJson: optionalText(sku.specificationJson),
    inspectionServiceId:
      inspectionServiceId === undefined ? undefined : requireDurableId(inspectionServiceId, 'retail.inspectionServiceId'),
    services: services?.map((service): Complete<ServiceSelection> => ({
      serviceId: requireDurableId(service.serviceId, 'retail.serviceId'),
      quantity: service.quantity,
      instructions: service.instructions || undefined,
    })),
    note,
    mediaIds,
  };
}

/**
 * The cart's own product and option fields are left out, and the ids from the product's current
 * data take their place.
 */
export type RetailItemRequest = Complete<Omit<RetailCheckoutLine, 'productId' | 'sku' | 'catalogSkuId'>> & {
  snapshotId: string;
  skuId: string;
  title: string;
  imageUrl: string;
  specJson?: string;
};

/** The cart may have an old id of the option. Then the option's name must match exactly one option. */
function chosenSku({ catalogSkuId, sku }: RetailCheckoutLine, skus: unknown): Wire {
  // The ids are compared as strings, so an option with the number 21 as its id matches '21' from
  // the cart.
  const offered = records(skus);
  const known = catalogSkuId ? offered.find(({ id }) => String(id) === catalogSkuId) : undefined;
  if (known) return known;
  const name = sku.trim();
  // Only the first two matches matter: none or a second one is an error. If one option has the
  // external id '31' and another has the id 31, the name '31' fits both and the line is refused.
  // An option that matches in both ways counts once.
  const [found, another] = offered.filter(
    ({ id, externalSkuId }) => optionalText(externalSkuId)?.trim() === name || String(id) === name,
  );
  if (!found || another) throw new Error('CHECKOUT_VARIANT_UNAVAILABLE');
  return found;
}
