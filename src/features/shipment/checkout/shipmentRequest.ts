/*
 * Turns the checkout's choices into the request that creates a shipment, without reading or
 * changing any state. The quote decides the route, its version and the currencies, so it must be
 * the one the customer saw. Customs and insurance are built by helpers, because their fields
 * depend on the mode and on the offer.
 */
import type { CustomerAddress } from '@/core/contracts/account';
import type { Complete } from '@/core/contracts/complete';
import type { ConsolidationRequest, DeclaredCustoms, ShipmentQuote } from '@/core/contracts/shipping';
import type { WarehouseItem } from '@/core/contracts/warehouse';
import { decimalFromInput } from '@/core/rules/amountInput';
import { shipmentDestination } from '@/features/addresses/writtenAddress';
import type { CustomsDeclaration } from '@/features/shipment/customs/customsDeclaration';
import { NO_PACKAGING, type ShipmentChoice } from '@/features/shipment/rules/choice';
import { shipmentRoutePreview } from '@/features/shipment/rules/estimate';
import { chosenOffer } from '@/features/shipment/rules/fees';
import { declarationCurrencyOf } from '@/features/shipment/rules/validation';

type Parts = {
  parcels: readonly WarehouseItem[];
  address: CustomerAddress;
  quote: ShipmentQuote;
  choice: ShipmentChoice;
  customs: CustomsDeclaration;
  instructions: string;
  itemNotes: ReadonlyMap<string, string>;
  idempotencyKey: string;
};

/** Everything that the customer chose, as the backend needs it to create the shipment. */
export function shipmentRequest(parts: Parts): Complete<ConsolidationRequest> {
  const { parcels, address, quote, choice, customs, instructions, itemNotes, idempotencyKey } = parts;
  return {
    items: parcels.map(({ id, version }) => ({ id, expectedVersion: version })),
    packaging: NO_PACKAGING,
    destinationCountry: address.countryCode,
    postalCode: address.postalCode,
    destinationAddress: {
      ...shipmentDestination(address),
      packagingType: choice.packagingType,
      declaredValue: choice.declaredValue,
      declarationCurrency: declarationCurrencyOf(quote),
      customsDeclaration: declared(customs, quote),
      itemNotes: parcels.flatMap(({ id }) => {
        // A note of spaces only is left out, and so are notes for parcels outside this shipment.
        const note = itemNotes.get(id)?.trim();
        return note ? [{ parcelId: id, note }] : [];
      }),
    },
    packingInstructions: instructions.trim(),
    category: shipmentRoutePreview(parcels)?.category,
    remoteArea: false,
    routeCode: quote.routeId,
    expectedQuoteVersion: quote.quoteVersion,
    serviceCodes: choice.serviceCodes,
    ...insuranceOf(quote, choice),
    currency: quote.currency,
    idempotencyKey,
  };
}

/**
 * In `SYSTEM` mode the customer's lines are not sent, and the currency comes from the quote.
 * Otherwise the declaration keeps its own currency, and each line loses its `lineId`.
 */
const declared = ({ mode, currency, items }: CustomsDeclaration, quote: ShipmentQuote): DeclaredCustoms =>
  mode === 'SYSTEM'
    ? { mode, currency: declarationCurrencyOf(quote), items: [] }
    : { mode, currency, items: items.map((line) => ({ ...line, lineId: undefined })) };

function insuranceOf(quote: ShipmentQuote, choice: ShipmentChoice) {
  const { insuranceCode, insuranceTypes, insuredValue } = choice;
  // Without a code the fields are still present but undefined, even if types or a value were
  // entered before.
  if (!insuranceCode) return { insuranceCode: undefined, insuranceTypes: undefined, insuredValue: undefined };
  const offer = chosenOffer(quote, choice);
  // Types the customer picked win over those of the offer. An offer based on the declaration sends
  // no insured value of its own.
  return {
    insuranceCode,
    insuranceTypes: insuranceTypes ?? offer?.types,
    insuredValue: offer?.declarationBased ? undefined : decimalFromInput(insuredValue),
  };
}
