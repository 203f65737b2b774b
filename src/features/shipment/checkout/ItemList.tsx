/*
 * Puts rows that are already in memory into a list component made for data that loads. The rows
 * are wrapped as a finished load, refreshing is turned off, and each row becomes a checkout card.
 * A header and a footer pass through to the list unchanged.
 */
import { type ReactElement, useRef } from 'react';
import { CheckoutCard } from '@/features/shipment/checkout/CheckoutCard';
import type { ShipmentCheckout } from '@/features/shipment/checkout/shipmentCheckout';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { type Scroller, VelmoraList } from '@/ui/brand/VelmoraList';
import type { Loadable } from '@/ui/hooks/useLoad';
import { FieldScroll } from '@/ui/shipment/FieldScroll';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

type Props = {
  page: ShipmentCheckout;
  rows: WarehouseRecord[];
  isEditable?: boolean;
  measurementCaption?: string;
  header?: ReactElement;
  footer?: ReactElement;
};

/** Items of the shipment. Only those on the screen are drawn, because there can be a thousand. */
export function ItemList({ page, rows, isEditable = false, measurementCaption, ...around }: Props) {
  // One ref for both: the list fills it with its scroller, and `FieldScroll` around it uses the
  // same ref to reach that list.
  const list = useRef<Scroller>(null);
  return (
    <FieldScroll list={list}>
      <VelmoraList
        scroller={list}
        of={loaded(rows)}
        keyOf={keyOf}
        renderItem={(row) => (
          <CheckoutCard page={page} row={row} isEditable={isEditable} measurementCaption={measurementCaption} />
        )}
        refreshes={false}
        look={LOOK}
        {...around}
      />
    </FieldScroll>
  );
}

/** The page has loaded its items itself. */
const loaded = (rows: WarehouseRecord[]): Loadable<WarehouseRecord[]> => ({
  data: rows,
  error: undefined,
  failed: false,
  loading: false,
  // Nothing can be loaded again from here, so this and `reload` exist only to satisfy the
  // `Loadable` type.
  retry() {},
  reload: async () => undefined,
});

/**
 * Defined outside the component, like `LOOK` below, so that the list gets the same reference on
 * every render.
 */
const keyOf = ({ key }: WarehouseRecord) => key;
const LOOK = { background: colors.surface, padding: 0, gap: 0 };
