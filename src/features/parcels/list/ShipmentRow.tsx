/*
 * Connects one shipment of the list to its separately loaded details and to the actions of its
 * card. The row from the list is shown at once; when details arrive in the shared store, they
 * replace it, except for the status and version.
 */
import { useEffect } from 'react';
import { useStore } from 'zustand';
import type { Consolidation } from '@/core/contracts/shipping';
import type { ShipmentDetails } from '@/features/parcels/list/shipmentDetails';
import { ShipmentListCard } from '@/features/parcels/list/ShipmentListCard';
import { freightPayment, sharesItems } from '@/features/parcels/parcelFacts';
import { useFastScroll } from '@/ui/hooks/useFastScroll';
import { useSettled } from '@/ui/hooks/useSettled';
import { openPage } from '@/ui/navigation/openPage';

type Props = {
  shipment: Consolidation;
  details: ShipmentDetails;
  unbooked?: Consolidation[];
  country: string;
  busy: boolean;
  onCancel?(shipment: Consolidation, isRedeclared: boolean): unknown;
};

/** Reads the price, the route and the pictures when the customer can see the row. */
export function ShipmentRow({ shipment, details, unbooked, country, busy, onCancel }: Props) {
  const { id, status, version } = shipment;
  const isSettled = useSettled(id, { startsSettled: true, waits: useFastScroll() });
  useEffect(() => {
    if (isSettled) void details.read(shipment);
  }, [isSettled, details, shipment]);
  // Selecting just this id keeps the row from rendering again when the details of another shipment
  // arrive.
  const detailed = useStore(details.store, (known) => known.get(id));
  // the list can be newer
  const known = detailed ? { ...detailed.shipment, status, version } : shipment;
  // Sharing items with an unbooked shipment matters only while this one awaits payment. As long as
  // unbooked is undefined, nothing is marked.
  const isPaidElsewhere = status === 'awaiting_payment' && unbooked?.some((other) => sharesItems(known, other));
  // A copy, so neither the list's row nor the stored details are changed. The card then hides
  // paying and redeclaring.
  const parcel = isPaidElsewhere ? { ...known, isShippedElsewhere: true } : known;
  return (
    <ShipmentListCard
      parcel={parcel}
      loading={!detailed?.isComplete}
      country={country}
      busy={busy}
      onDetails={() => openPage({ pathname: '/parcels/[id]', params: { id } })}
      onPay={() => openPage(freightPayment(parcel))}
      onCancel={onCancel && (() => void onCancel(parcel, false))}
      onRedeclare={onCancel && (() => void onCancel(parcel, true))}
    />
  );
}
