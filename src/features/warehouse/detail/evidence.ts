/*
 * Runs the photo request and the shop lookup side by side and merges them into one value. A
 * rejected request becomes an empty result with its own flag, so the caller can show the other
 * half.
 */
import type { RetailOrderRepository } from '@/core/contracts/retail';
import type { WarehouseRecord } from '@/features/warehouse/records';

export type Evidence = {
  photos: string[];
  /** Empty if unknown. */
  shopName: string;
  photosFailed: boolean;
  shopFailed: boolean;
};

type Retail = Pick<RetailOrderRepository, 'getCheckoutContext'>;

/** Loads the photos and the name of the shop. If one of them fails, the other is still shown. */
export async function loadEvidence(
  row: WarehouseRecord,
  retail: Retail,
  loadPhotos: (row: WarehouseRecord) => Promise<string[]>,
): Promise<Evidence> {
  const [photos, shopName] = await Promise.allSettled([loadPhotos(row), findShop(row, retail)]);
  return {
    photos: photos.status === 'fulfilled' ? photos.value : [],
    shopName: shopName.status === 'fulfilled' ? shopName.value : '',
    photosFailed: photos.status === 'rejected',
    shopFailed: shopName.status === 'rejected',
  };
}

async function findShop({ id, orderId }: WarehouseRecord, retail: Retail): Promise<string> {
  // Having nothing to ask is not a failure: the name stays empty and shopFailed stays false. The
  // flag is set only if the request itself rejects.
  if (!orderId || !retail.getCheckoutContext) return '';
  const { lines } = await retail.getCheckoutContext(orderId);
  return lines.find(({ itemId }) => itemId === id)?.shopName ?? '';
}
