import type { ServiceDelivery } from '@/core/contracts/retail';
import { purchasedServices, type WarehouseRecord } from '@/features/warehouse/records';

export type WarehouseGalleryEntry = {
  id: string;
  kind: 'image' | 'video';
  /** Null while the warehouse has not provided the file. */
  url: string | null;
  label: string;
};

/** Services whose pictures show the inspection. */
export const QC_EVIDENCE_SERVICE_CODES: readonly string[] = ['INSPECTION_BASIC', 'CHECKOUT_MANUAL', 'CHECKOUT_BASIC_PHOTOS'];

export const warehouseServiceMediaId = (serviceId: string, mediumId: string): string => `service:${serviceId}:${mediumId}`;

/**
 * All photos and videos of an item, without duplicates: first the photos of its inspection, then those of its services,
 * then the videos. The inspection service has the same photos as the inspection, so they are used only without others.
 */
export function warehouseGalleryEntries(
  qcPhotos: string[],
  row: Pick<WarehouseRecord, 'id' | 'retail'>,
  deliveries: ServiceDelivery[],
): WarehouseGalleryEntry[] {
  const images: WarehouseGalleryEntry[] = [];
  const videos: WarehouseGalleryEntry[] = [];
  const isNew = distinct();
  const counts = { QC: 0, Extra: 0 };
  const addImage = (id: string, url: string | null, name: keyof typeof counts) =>
    void images.push({ id, kind: 'image', url, label: `${name}${++counts[name]}` });

  qcPhotos.forEach((url, position) => {
    if (url && isNew(url)) addImage(`qc:${position}`, url, 'QC');
  });

  for (const { id, mime, url, isEvidence } of serviceMedia(row, deliveries)) {
    const type = mime.toLowerCase();
    const isVideo = type.startsWith('video/');
    if (!(isVideo || type.startsWith('image/')) || !isNew(id)) continue;
    if (!isVideo && isEvidence && qcPhotos.length > 0) continue;
    if (url && !isNew(url)) continue;
    if (isVideo) videos.push({ id, kind: 'video', url, label: 'Video' });
    else addImage(id, url, isEvidence ? 'QC' : 'Extra');
  }
  const numbered = videos.length > 1 ? videos.map((video, index) => ({ ...video, label: `Video${index + 1}` })) : videos;
  return [...images, ...numbered];
}

/** Returns a function that is true only the first time it gets a value. */
function distinct() {
  const seen = new Set<string>();
  return (value: string) => !seen.has(value) && Boolean(seen.add(value));
}

function serviceMedia(row: Pick<WarehouseRecord, 'id' | 'retail'>, deliveries: ServiceDelivery[]) {
  const itemId = row.retail?.item.id ?? row.id;
  const services = new Map(
    (purchasedServices(row) ?? []).filter(({ orderItemId }) => orderItemId === itemId).map((service) => [service.id, service]),
  );
  return deliveries.flatMap(({ orderItemId, serviceId, media }) => {
    const service = orderItemId === itemId ? services.get(serviceId) : undefined;
    if (!service) return [];
    const isEvidence = QC_EVIDENCE_SERVICE_CODES.includes(service.serviceCode);
    return media.map(({ id, mime, url }) => ({
      id: warehouseServiceMediaId(serviceId, id),
      mime: mime as string,
      url,
      isEvidence,
    }));
  });
}
