/*
 * Bundles purchased items into an international shipment and takes the payment for its freight.
 * Creation checks the items, prices packaging and freight, and stores a record that awaits
 * payment. Payment then moves the items and the shipment straight to delivered. Both steps draw on
 * one counter, which feeds ids, tracking numbers and timestamps, so these values depend on the
 * order of the calls.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { updateRecord, command, type Wait } from '@/backend/mock/frame';
import { numbered } from '@/backend/mock/numbering';
import { moveItem, requireFulfillment } from '@/backend/mock/retailItems';
import { addDays, retailTimestamp } from '@/backend/mock/retailState';
import { MOCK_PACKAGING_SERVICES } from '@/backend/mock/seeds/retailServices';
import type {
  RetailConsolidation,
  RetailConsolidationRequest,
  RetailFulfillmentDetail,
  RetailOrderRepository,
  RetailServiceDefinition,
} from '@/core/contracts/retail';

const PAYMENT_DAYS = 1;
/**
 * Counted from the delivery. The resulting deadline is written to the shipment and to its items
 * alike.
 */
const CONFIRMATION_DAYS = 14;

/** International shipments of purchased items. They arrive as soon as they are paid. */
export function createRetailConsolidations(database: MockDatabase, wait: Wait) {
  // Returns the stored record itself and not a copy, because pay updates it. An operation that
  // gives it to a caller has to clone it first.
  function requireConsolidation(id: string): RetailConsolidation {
    const consolidation = database.retailConsolidations.find((known) => known.id === id);
    if (!consolidation) throw new Error('RETAIL_CONSOLIDATION_NOT_FOUND');
    return consolidation;
  }

  // The order of the checks decides which error a request gets when several apply. An unknown
  // item, for example, is reported before a reserved one, and a reserved one before a wrong
  // status.
  function requireReadyItems(ids: string[]): RetailFulfillmentDetail[] {
    if (ids.length === 0) throw new Error('RETAIL_CONSOLIDATION_EMPTY');
    if (new Set(ids).size < ids.length) throw new Error('RETAIL_CONSOLIDATION_DUPLICATE_ITEM');
    const details = ids.map((id) => requireFulfillment(database, id));
    // Items keep their status until the freight is paid, so the status alone would let a second
    // shipment take them. A shipment reserves its items unless it is cancelled, even after its
    // delivery.
    const reserved = database.retailConsolidations
      .filter(({ status }) => status !== 'cancelled')
      .some(({ items }) => items.some(({ orderItemId }) => ids.includes(orderItemId)));
    if (reserved) throw new Error('RETAIL_CONSOLIDATION_ITEM_RESERVED');
    if (details.some(({ fulfillment }) => fulfillment.status !== 'ready_for_consolidation')) {
      throw new Error('RETAIL_INVALID_STATE');
    }
    // Freight and packaging are added up to one total, which needs a single currency.
    if (new Set(details.map(({ item }) => item.currency)).size > 1) {
      throw new Error('RETAIL_CONSOLIDATION_CURRENCY_MISMATCH');
    }
    return details;
  }

  /** The items change only when the freight is paid. */
  function create(request: RetailConsolidationRequest): RetailConsolidation {
    const { orderItemIds, packagingServiceIds, shippingAddressJson } = request;
    const details = requireReadyItems(orderItemIds);
    // requireReadyItems has made sure that there is an item and that all share one currency, so
    // the first one speaks for the rest.
    const currency = details[0]?.item.currency ?? '';
    if (shippingAddressJson.trim() === '') throw new Error('RETAIL_SHIPPING_ADDRESS_REQUIRED');
    const services = packagingServiceIds.map((id) => requirePackaging(id, currency));
    const packagingFeeTotalMinor = services.reduce((sum, { unitPriceMinor }) => sum + unitPriceMinor, 0);
    // Freight is 1500 plus 250 for each order item, whatever its quantity: one item costs 1750 and
    // two cost 2000.
    const freightFeeTotalMinor = 1500 + 250 * details.length;

    // Taken after the last check, so a refused request leaves no gap in the numbers.
    const counter = ++database.retailConsolidationCounter;
    // The sum is an offset in seconds. The first shipment after one order gets 1 + 1 + 20 = 22,
    // hence the time 00:00:22 in the tests.
    const createdAt = retailTimestamp(database.orderCounter + counter + 20);
    const consolidation: RetailConsolidation = {
      id: `retail_consolidation_${counter}`,
      consolidationNo: numbered('RC-', counter, 6),
      status: 'awaiting_freight_payment',
      shippingAddressJson,
      packagingFeeTotalMinor,
      freightFeeTotalMinor,
      payableTotalMinor: packagingFeeTotalMinor + freightFeeTotalMinor,
      paidTotalMinor: 0,
      currency,
      paymentReference: null,
      paymentTransactionId: null,
      trackingNo: null,
      paymentDeadlineAt: addDays(createdAt, PAYMENT_DAYS),
      deliveredAt: null,
      confirmDeadlineAt: null,
      items: details.map(({ fulfillment: { orderId, orderItemId } }) => ({ orderId, orderItemId })),
      services: services.map((service, index) => ({
        id: `retail_consolidation_service_${counter}_${index + 1}`,
        serviceDefinitionId: service.id,
        serviceCode: service.code,
        serviceName: service.name,
        pricingMode: service.pricingMode,
        unitPriceMinor: service.unitPriceMinor,
        chargedQuantity: 1,
        totalPriceMinor: service.unitPriceMinor,
        currency: service.currency,
        refundable: service.refundable,
        metadataJson: service.metadataJson,
      })),
      createdAt,
      updatedAt: createdAt,
      version: 0,
    };
    database.retailConsolidations.push(consolidation);
    return consolidation;
  }

  function pay(id: string, expectedVersion: number, paymentReference: string): RetailConsolidation {
    const consolidation = requireConsolidation(id);
    const { status, version, items, payableTotalMinor } = consolidation;
    // An outdated version and a shipment that is already paid give the same error. Nothing has
    // changed up to here, so the refusal leaves no trace.
    if (version !== expectedVersion || status !== 'awaiting_freight_payment') throw new Error('STATE_CONFLICT');
    // The payment takes the next number of the same counter. If shipment 1 is paid straight away,
    // its tracking number ends in 000002.
    const counter = ++database.retailConsolidationCounter;
    const deliveredAt = retailTimestamp(database.orderCounter + counter + 30);
    const confirmDeadlineAt = addDays(deliveredAt, CONFIRMATION_DAYS);
    // The items arrive with the parcel, even if their status has changed since.
    for (const { orderItemId } of items) {
      const detail = requireFulfillment(database, orderItemId);
      // The version rises by 2 in one move. An item that was chosen for consolidation at version 1
      // is at 3 afterwards, and its receipt has to be confirmed with that version.
      moveItem(detail, {
        status: 'delivered',
        deliveryConfirmDeadlineAt: confirmDeadlineAt,
        updatedAt: deliveredAt,
        version: detail.fulfillment.version + 2,
      });
    }
    // Written after the items, so an item that cannot be found stops the payment before the
    // shipment counts as paid. The version goes from 0 to 3 in one step.
    return updateRecord(consolidation, {
      status: 'delivered',
      paidTotalMinor: payableTotalMinor,
      paymentReference,
      paymentTransactionId: `mock_freight_payment_${counter}`,
      trackingNo: numbered('MOCK-INTL-', counter, 6),
      deliveredAt,
      confirmDeadlineAt,
      updatedAt: deliveredAt,
      version: version + 3,
    });
  }

  return {
    async listRetailConsolidations() {
      // The wait comes before the read, so the answer shows the state at the end of the latency
      // and not at the time of the call.
      await wait();
      return structuredClone(database.retailConsolidations);
    },
    async getRetailConsolidation(id) {
      await wait();
      return structuredClone(requireConsolidation(id));
    },
    // Creation takes no key. A repeated request is refused instead, because the first shipment has
    // reserved the items.
    async createRetailConsolidation(request) {
      await wait();
      return structuredClone(create(request));
    },
    // A repeated key returns the stored result without running pay again, while a new key reaches
    // the version check. The key is also recorded as the payment reference.
    payRetailConsolidation: ({ consolidationId, expectedVersion, idempotencyKey }) =>
      command(
        database.retailConsolidationPaymentResults,
        idempotencyKey,
        () => pay(consolidationId, expectedVersion, idempotencyKey),
        { wait },
      ),
  } satisfies Partial<RetailOrderRepository>;
}

/**
 * Packaging prices are not converted, unlike those of the checkout services. The service must
 * already have the currency of the items.
 */
function requirePackaging(serviceId: string, currency: string): RetailServiceDefinition {
  const service = MOCK_PACKAGING_SERVICES.find(({ id }) => id === serviceId);
  if (!service) throw new Error('RETAIL_SERVICE_NOT_FOUND');
  if (service.currency !== currency) throw new Error('RETAIL_SERVICE_CURRENCY_MISMATCH');
  return service;
}
