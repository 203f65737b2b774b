/*
 * Feeds the checkout's choice, purchase and coupons into the shipment breakdown.
 */
import type { ShipmentQuote } from '@/core/contracts/shipping';
import { purchaseOf } from '@/features/shipment/checkout/charges';
import type { StepProps } from '@/features/shipment/checkout/CheckoutBody';
import { ShipmentBreakdown } from '@/features/shipment/review/ShipmentBreakdown';

/**
 * The caller passes the quote, as the sheet may show a stored, reference or chosen one. The last
 * three pass through unchanged. Storage coupons can be opened only with a draft on a page that has
 * coupons.
 */
type Props = StepProps & { quote: ShipmentQuote; final?: boolean; variant?: 'review' | 'sheet'; pendingRoute?: boolean };

/** The charges of this checkout for one price. */
export const CheckoutBreakdown = ({ page, state, ...shown }: Props) => (
  <ShipmentBreakdown
    {...shown}
    choice={state.choice}
    count={state.selectedIds.size}
    purchase={purchaseOf(state)}
    coupons={state.coupons.preview}
    couponLoading={state.coupons.loading}
    couponError={state.coupons.failed}
    onProducts={() => page.show({ sheet: 'items' })}
    onStorageCoupon={page.hasCoupons && state.draft ? () => page.show({ sheet: 'storageCoupons' }) : undefined}
  />
);
