/*
 * Checks the order, numbering and filtering of `warehouseGalleryEntries`. Small builders make
 * partial deliveries, and `labels` reduces each result to its label and URL, so that one array
 * comparison covers both.
 */
import type { ServiceDelivery, ServiceDeliveryMedia } from '@/core/contracts/retail';
import { warehouseGalleryEntries } from '@/features/warehouse/gallery/entries';
import { boughtItem } from '@/features/warehouse/samples';

/**
 * `CHECKOUT_BASIC_PHOTOS` is one of the `QC_EVIDENCE_SERVICE_CODES` and `CLOSE_UP` is not, so
 * photos of "basic" count as "QC" and those of "close" as "Extra".
 */
const row = {
  id: '1',
  retail: boughtItem({}, undefined, [
    { id: 'basic', serviceCode: 'CHECKOUT_BASIC_PHOTOS' },
    { id: 'close', serviceCode: 'CLOSE_UP' },
  ]),
};
/**
 * The URL defaults to the ID only if it is left out; an explicit null stays null and stands for a
 * file that is still to come.
 */
const medium = (id: string, url: string | null = id, mime = 'image/jpeg') => ({ id, url, mime }) as ServiceDeliveryMedia;
const delivery = (serviceId: string, media: ServiceDeliveryMedia[], orderItemId = '1') =>
  ({ serviceId, orderItemId, media }) as ServiceDelivery;
const labels = (qcPhotos: string[], deliveries: ServiceDelivery[]) =>
  warehouseGalleryEntries(qcPhotos, row, deliveries).map(({ label, url }) => `${label} ${url}`);

test('shows inspection photos, then service photos, then videos, without duplicates', () => {
  // What is missing from the result matters here: "a" repeats an inspection photo, "d" comes with
  // a used ID, "again" with a used URL, and "t" is neither image nor video. "f" is dropped because
  // the inspection has photos, "g" belongs to another item, and "h" to a service that wasn't
  // bought.
  const deliveries = [
    delivery('close', [medium('film', 'film', 'video/mp4'), medium('c'), medium('a'), medium('c', 'd'), medium('late', null)]),
    delivery('close', [
      medium('c'),
      medium('again', 'c', 'video/mp4'),
      medium('e', 'e', 'IMAGE/PNG'),
      medium('text', 't', 'text/plain'),
    ]),
    delivery('basic', [medium('f')]),
    delivery('close', [medium('g')], 'another item'),
    delivery('unknown', [medium('h')]),
  ];
  expect(labels(['a', 'b', 'a', ''], deliveries)).toEqual([
    'QC1 a',
    'QC2 b',
    'Extra1 c',
    'Extra2 null',
    'Extra3 e',
    'Video film',
  ]);
});

test('uses the photos of the inspection service if the inspection has none', () => {
  // Images keep the order of the deliveries, so "QC1" may follow "Extra1". Videos get numbers only
  // if there are several.
  const films = [medium('1', '1', 'video/mp4'), medium('2', '2', 'video/mp4')];
  expect(labels([], [delivery('close', [medium('c'), ...films]), delivery('basic', [medium('f')])])).toEqual([
    'Extra1 c',
    'QC1 f',
    'Video1 1',
    'Video2 2',
  ]);
});
