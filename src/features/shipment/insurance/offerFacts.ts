import type { ShipmentInsuranceOffer, ShipmentQuote } from '@/core/contracts/shipping';
import { type Language, texts } from '@/core/rules/texts';
import type { ShipmentChoice } from '@/features/shipment/rules/choice';
import { shipmentFees, shipmentInsuredValue } from '@/features/shipment/rules/fees';
import { shipmentMoney } from '@/ui/shipment/money';

/** The backend published no rate between this offer's currency and the quote's, so it can't be chosen. */
export const isForeign = (offer: ShipmentInsuranceOffer, quote: ShipmentQuote): boolean =>
  offer.currency !== undefined && offer.currency !== quote.currency;

/** What this offer would cost for the values entered so far, or "—". */
export function premiumText(quote: ShipmentQuote, choice: ShipmentChoice, offer: ShipmentInsuranceOffer): string {
  const isInsured = shipmentInsuredValue(quote, choice, offer) > 0;
  if (!isInsured || !quote.currency || isForeign(offer, quote)) return '—';
  return shipmentMoney(shipmentFees(quote, { ...choice, insuranceCode: offer.code }).insurance, quote.currency);
}

/** The risks that the offer covers, such as "Loss coverage · Damage coverage". */
export function coverageLabels({ types, type }: ShipmentInsuranceOffer, language: Language): string {
  const labels = new Map(Object.entries(RISKS[language]));
  return (types ?? [type.toLowerCase()]).flatMap((risk) => labels.get(risk) ?? []).join(' · ');
}

const RISKS = texts({
  loss: ['Loss coverage', '丢失保障'],
  damage: ['Damage coverage', '损坏保障'],
  customs: ['Customs coverage', '海关风险保障'],
});

export const offerTexts = texts({
  noRate: ['No published conversion is available for this currency.', '当前币种没有已发布换算方案。'],
  close: ['Close', '关闭'],
});
