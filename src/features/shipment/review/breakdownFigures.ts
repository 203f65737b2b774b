import type { ShipmentCouponPreview, ShipmentCustomFee, ShipmentQuote } from '@/core/contracts/shipping';
import type { ShipmentChoice } from '@/features/shipment/rules/choice';
import { chosenOffer, shipmentCustomFees, shipmentFees, shipmentInsuredValue } from '@/features/shipment/rules/fees';

/** The value of the goods in a shipment. Undefined when the price of one of them is unknown. */
export type ShipmentPurchaseValue = { amountMinor: number; currency: string; paid: boolean };

export type BreakdownInput = {
  quote: ShipmentQuote;
  choice: ShipmentChoice;
  /** Shows what the backend has stored with the shipment, not an estimate for `choice`. */
  final?: boolean;
  coupons?: ShipmentCouponPreview;
  /** No route is chosen yet, so `quote` is only an example. */
  pendingRoute?: boolean;
};

/** What the breakdown shows. All amounts are in hundredths of the quote's currency. */
export function breakdownFigures({ quote, choice, final = false, coupons, pendingRoute = false }: BreakdownInput) {
  const fees = final ? recordedFees(quote) : shipmentFees(quote, choice);
  const services = (quote.services ?? []).filter(({ required, code }) => required || choice.serviceCodes.includes(code));
  const chosen = chosenOffer(quote, choice);
  const offer = chosen ?? (pendingRoute ? quote.insurance?.[0] : undefined);
  const customFees: ShipmentCustomFee[] = final ? (quote.customFees ?? []) : shipmentCustomFees(quote, choice);
  const taxes = fees.tax - sum(customFees.map(({ amountMinor }) => amountMinor));
  const coupon = coupons?.options.find(({ id }) => id === coupons.selectedCouponId);
  const isStorageCoupon = coupon?.scopeType === 'STORAGE_FEE';
  return {
    fees,
    services,
    otherServices: fees.services - sum(services.map(({ priceMinor }) => priceMinor)),
    packagingTotal: fees.services + quote.packagingMinor,
    freight: fees.freight - quote.packagingMinor,
    offer,
    insured: offer ? shipmentInsuredValue(quote, choice, offer) * 100 : 0,
    customFees,
    taxes,
    hasTaxes: taxes !== 0 || quote.tax?.mode === 'DDP',
    storageCoupon: isStorageCoupon ? coupon : undefined,
    /** Undefined when it is unknown which fee the discount is for. */
    storageDiscount: storageDiscount(quote.discountMinor, coupon && isStorageCoupon),
    shipmentDiscount: final && !isStorageCoupon ? Math.max(0, quote.discountMinor) : 0,
  };
}

function storageDiscount(discount: number, isStorageCoupon: boolean | undefined): number | undefined {
  if (discount === 0 || isStorageCoupon === false) return 0;
  return isStorageCoupon ? discount : undefined;
}

function recordedFees(quote: ShipmentQuote) {
  const { serviceTotalMinor = 0, storageTotalMinor = 0, insuranceTotalMinor = 0, taxTotalMinor = 0 } = quote;
  return {
    freight:
      quote.payableMinor - serviceTotalMinor - storageTotalMinor - insuranceTotalMinor - taxTotalMinor + quote.discountMinor,
    services: serviceTotalMinor,
    storage: storageTotalMinor,
    insurance: insuranceTotalMinor,
    tax: taxTotalMinor,
    total: quote.payableMinor,
  };
}

/** 0.015 is "1.5%". */
export const ratePercent = (rate: string | number): string => `${Number((Number(rate) * 100).toFixed(4))}%`;

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0);
