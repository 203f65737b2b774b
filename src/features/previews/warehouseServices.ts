/*
 * Works out which paid services an item has and what they delivered. servicesOf decides by id: the
 * first headphones and the jackets have fixed lists, and other items get as many inspections as
 * extraServices says. deliveriesOf takes that list and returns one result per service, choosing
 * the media by position, so the order of the list is part of the agreement between the two. Items
 * other than those two have no deliveries, even if services were bought.
 */
import type { RetailItemService, ServiceDelivery } from '@/core/contracts/retail';
import type { DemoGood } from '@/features/previews/warehouseGoods';
import { servicePictures, walkaroundVideo } from '@/features/previews/warehousePictures';
import type { Picture } from '@/ui/assets/picture';

/**
 * Stored as JSON in the service's metadata. The price in the text has to follow the 30 cents that
 * servicesOf charges.
 */
const CLOSE_UPS = {
  descriptionSnapshot: 'High-resolution close-ups of print, stitching or hardware.',
  introduction: 'Each photo shows one angle or detail of your choice and costs US$0.30.',
  includedItems: [
    'Print, stitching, hardware or any other visible detail',
    'One sharp photo for each requested angle or detail',
    'The actual item that arrived for you',
  ],
  notIncludedItems: ['An opinion on authenticity', 'Dismantling or destructive checks', 'A full report of all dimensions'],
};
/**
 * For services with a single sentence, which then fills both text fields.
 */
const alike = (text: string) => ({ descriptionSnapshot: text, introduction: text });
const PREMIUM = alike('Construction details, visible defects and specified dimensions.');
const VIDEO = alike('A short walkaround video of the actual warehouse item.');
const FURTHER = alike('Additional warehouse inspection requested with the purchase.');

/** The services that were bought for an item. */
export function servicesOf({ id, quantity, extraServices = 0 }: DemoGood): RetailItemService[] {
  // Builds one service for the current item. The total is derived, so it can't contradict its
  // factors: two close-ups at 30 cents make 60. The id joins item and name, as in
  // 'sony-service-0'.
  const service = (
    name: string,
    [key, code]: readonly [string, string],
    serviceName: string,
    [unitPriceMinor, chargedQuantity]: readonly [number, number],
    metadata: object,
  ): RetailItemService => ({
    id: `${id}-service-${name}`,
    orderItemId: id,
    serviceDefinitionId: `design-${key}`,
    serviceCode: `DESIGN_${code}`,
    serviceType: 'inspection',
    serviceName,
    pricingMode: 'per_unit',
    unitPriceMinor,
    chargedQuantity,
    totalPriceMinor: unitPriceMinor * chargedQuantity,
    currency: 'USD',
    refundable: false,
    metadataJson: JSON.stringify(metadata),
  });
  const photos = 'Detail Close-Up Photos';
  // The photos must stay first and the video second, because deliveriesOf gives the photos to
  // position 0.
  const usual = [
    service('0', ['0', '0'], photos, [30, 2], CLOSE_UPS),
    service('1', ['1', '1'], '60-Second Item Video', [297, 1], VIDEO),
  ];
  if (id === 'sony') return usual;
  if (id === 'patagonia') {
    // Charged per jacket: 297 × 2 = 594 cents. Standing first moves the close-ups to position 1,
    // which does no harm, since the jackets' deliveries have no media.
    return [service('premium', ['premium', 'PREMIUM'], 'Premium Inspection', [297, quantity], PREMIUM), ...usual];
  }
  // Turns 'sony-midnight-blue' into 'SONY_MIDNIGHT_BLUE', so that its first service code is
  // 'DESIGN_SONY_MIDNIGHT_BLUE_0'.
  const code = id.toUpperCase().replaceAll('-', '_');
  // The first one is the close-up photos, and the later ones are numbered from 2. Three services
  // give the photos, 'Additional Inspection 2' and 'Additional Inspection 3'; zero gives an empty
  // list.
  return Array.from({ length: extraServices }, (_, n) =>
    service(
      String(n),
      [`${id}-${n}`, `${code}_${n}`],
      n === 0 ? photos : `Additional Inspection ${n + 1}`,
      [30, 1],
      n === 0 ? CLOSE_UPS : FURTHER,
    ),
  );
}

/** The results of the services: pictures and a video of the headphones, and only a status for the jackets. */
export function deliveriesOf(
  { id }: DemoGood,
  services: RetailItemService[],
  uriOf: (media: Picture) => string,
): ServiceDelivery[] {
  // Keep these ids in step with the two fixed lists in servicesOf. Another item gets an empty
  // list, not results without media.
  if (id !== 'sony' && id !== 'patagonia') return [];
  const photos = servicePictures.map((photo, index) => ({
    id: `design-extra-${index + 1}`,
    mime: 'image/png' as const,
    url: uriOf(photo),
  }));
  const video = { id: 'design-video', mime: 'video/mp4' as const, url: uriOf(walkaroundVideo) };
  // Position 0 gets the photos and any later one the video, which fits only the two services of
  // the headphones. A service added to their list would receive the video too.
  return services.map((service, index) => ({
    serviceId: service.id,
    orderItemId: id,
    status: 'COMPLETED',
    resultNote: '',
    version: 1,
    updatedAt: id === 'sony' ? '2026-10-10T00:00:00Z' : '2026-04-13T12:00:00Z',
    media: id === 'patagonia' ? [] : index === 0 ? photos : [video],
  }));
}
