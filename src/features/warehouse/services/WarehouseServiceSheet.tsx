/*
 * Joins the services bought for an item to the delivery records of its order and shows them as a
 * list, from which one service opens in detail. `useLoad` fetches the records, and each render
 * pairs the bought services with their deliveries and with a handler for pressed media. Both the
 * list and the detail work from these pairs, and the selected id decides which of the two the
 * sheet holds. A pressed medium goes through `useGallery`, whose viewer is rendered beside the
 * sheet.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { RetailOrderRepository } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import {
  type WarehouseGalleryEntry,
  warehouseGalleryEntries,
  warehouseServiceMediaId,
} from '@/features/warehouse/gallery/entries';
import { useGallery } from '@/features/warehouse/gallery/useGallery';
import { WarehouseGalleryViewer } from '@/features/warehouse/gallery/WarehouseGalleryViewer';
import { purchasedServices, type WarehouseRecord } from '@/features/warehouse/records';
import { ServiceDetail } from '@/features/warehouse/services/ServiceDetail';
import { ServiceList } from '@/features/warehouse/services/ServiceList';
import { SheetBody } from '@/features/warehouse/sheets/sheetParts';
import { useLoad } from '@/ui/hooks/useLoad';
import { useTexts } from '@/ui/hooks/useTexts';
import { WarehouseDetailSheet } from '@/ui/warehouse/WarehouseDetailSheet';

type Props = {
  /** A bought item. Its `id` must be the id of the order item. */
  row: WarehouseRecord;
  repository?: Pick<RetailOrderRepository, 'listServiceDeliveries'>;
  /** Loads the inspection photos. The gallery shows them together with the results of the services. */
  loadPhotos?(row: WarehouseRecord): Promise<string[]>;
  onClose?(): void;
  /** Shows the list inside a page. Only the details of a service open in a sheet. */
  inline?: boolean;
};

/** The services that were bought for an item, with their status and results. */
export function WarehouseServiceSheet({
  row,
  repository = mobileRepositories.retail,
  loadPhotos,
  onClose,
  inline = false,
}: Props) {
  const text = useTexts(TEXTS);
  const [selectedId, select] = useState<string>();
  const gallery = useGallery();
  const { id, orderId } = row;
  const records = useLoad(
    ['service records', orderId, id],
    async () => {
      // Throwing makes this a failed load. An empty list would instead look like an item whose
      // services have no deliveries yet.
      if (!orderId || !repository.listServiceDeliveries) throw new Error('SERVICE_RECORDS_UNAVAILABLE');
      // The repository answers for the whole order, so deliveries of its other items are dropped
      // here.
      return (await repository.listServiceDeliveries(orderId)).filter(({ orderItemId }) => orderItemId === id);
    },
    { clearOnReload: true },
  );
  const deliveries = records.data ?? [];

  const openMedium = (serviceId: string, mediumId: string) => {
    const target = warehouseServiceMediaId(serviceId, mediumId);
    const isPressed = (entry: WarehouseGalleryEntry) => entry.id === target;
    // Gives no entries at all if the pressed medium is not among them, so the gallery is not
    // handed a set that lacks its target.
    const entriesWith = (photos: string[]) => {
      const entries = warehouseGalleryEntries(photos, row, deliveries);
      return entries.some(isPressed) ? entries : [];
    };
    void gallery.open({
      isPressed,
      known: entriesWith([]),
      // Photos are only requested for a row with a parcel and a given `loadPhotos`. Otherwise this
      // yields the same entries as `known`.
      all: async () => entriesWith(row.parcel && loadPhotos ? await loadPhotos(row) : []),
    });
  };

  // `delivery` stays undefined while the records load or after they failed, so the services
  // themselves remain visible.
  const services = (purchasedServices(row) ?? []).map((service) => ({
    service,
    delivery: deliveries.find(({ serviceId }) => serviceId === service.id),
    onOpenMedium: (mediumId: string) => openMedium(service.id, mediumId),
  }));
  // Looked up again on each render instead of being kept in the state, so an open detail picks up
  // a delivery that arrives later.
  const selected = services.find(({ service }) => service.id === selectedId);
  const list = <ServiceList row={inline ? undefined : row} services={services} records={records} onSelect={select} />;
  // Closing the detail only clears the selection: the sheet returns to the list, or disappears if
  // the list is inline. Closing the list calls the caller's `onClose`.
  const frame = selected
    ? { title: selected.service.serviceName, actionLabel: text.done, onClose: () => select(undefined) }
    : { title: text.title, actionLabel: text.confirm, onClose: () => onClose?.(), compact: true, headerHeight: 54 };
  return (
    <>
      {inline && list}
      {(selected || !inline) && (
        <WarehouseDetailSheet {...frame} closeLabel={text.close}>
          <SheetBody key={selectedId} style={!selected && styles.list}>
            {selected ? <ServiceDetail {...selected} records={records} /> : list}
          </SheetBody>
        </WarehouseDetailSheet>
      )}
      <WarehouseGalleryViewer {...gallery.viewer} />
    </>
  );
}

const TEXTS = texts({
  title: ['Extra Service', '增值服务'],
  confirm: ['Confirm', '确认'],
  done: ['Done', '完成'],
  close: ['Close extra services', '关闭增值服务'],
});

const styles = StyleSheet.create({ list: { paddingTop: 0 } });
