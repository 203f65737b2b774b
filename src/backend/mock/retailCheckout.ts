/*
 * Turns a checkout request into a priced, unpaid retail order, and supplies the services and
 * coupons that a checkout can offer. Each line becomes an order item with its services, and the
 * totals are then summed in minor units. The finished order is returned and not stored here. An
 * order id is taken only after the lines and the stock have been checked, so a request refused by
 * these checks does not use one up.
 */
import { type MockDatabase, nextFixedOrderId } from '@/backend/mock/database';
import { numbered } from '@/backend/mock/numbering';
import { retailTimestamp } from '@/backend/mock/retailState';
import { CHECKOUT_SERVICES } from '@/backend/mock/seeds/checkoutServices';
import { MOCK_INSPECTION_SERVICES } from '@/backend/mock/seeds/retailServices';
import { requireStock, requireVariant } from '@/backend/mock/stock';
import type { ServiceSelection } from '@/core/contracts/checkout';
import type {
  CheckoutCoupon,
  RetailCheckoutLine,
  RetailItemService,
  RetailOrder,
  RetailOrderItem,
  RetailOrderRequest,
  RetailServiceDefinition,
} from '@/core/contracts/retail';
import { calculateRetailServiceFeeMinor } from '@/core/rules/cartTotals';
import { payable } from '@/core/rules/orderAmounts';
import { includedServiceSelections, retailServiceRules, serviceQuantityLimit } from '@/core/rules/retailServices';

/**
 * Must stay in upper case, because buildRetailOrder converts the customer's input to upper case
 * before it compares.
 */
const COUPON_CODE = 'VELMORA10';
const CNY_PER_UNIT = 7;
const MAX_INSTRUCTIONS = 150;

/** The prices are in yuan, and so are the prices in the texts. */
export function checkoutServicesIn(currency: string): RetailServiceDefinition[] {
  // Currencies other than CNY are all treated alike: 700 becomes 100, and 1000 becomes 143 after
  // rounding.
  const price = (minor: number) => (currency === 'CNY' ? minor : Math.round(minor / CNY_PER_UNIT));
  return CHECKOUT_SERVICES.map((service) => ({ ...service, currency, unitPriceMinor: price(service.unitPriceMinor) }));
}

/**
 * The amount is a decimal string in whole units. Rounding comes before the tenth is cut, because
 * 4.1 * 100 gives slightly less than 410 in floating point: '4.10' has to yield 41 and not 40.
 */
export function checkoutCoupons(currency: string, amount: string): CheckoutCoupon[] {
  const discountMinor = tenth(Math.round(Number(amount) * 100));
  // The negated comparison also catches NaN, which comes from an amount that is not a number.
  // Amounts under 10 minor units have a discount of 0 and get no coupon either.
  if (!(discountMinor > 0)) return [];
  return [{ id: 'mock-coupon-1', code: COUPON_CODE, currency, discountMinor, expiresAt: null }];
}

/** Prices are not converted: an amount of 5 yuan becomes 5 in the order's currency. */
export function buildRetailOrder(database: MockDatabase, request: RetailOrderRequest): RetailOrder {
  const { currency, couponCode = null, shippingAddressJson } = request;
  if (request.lines.length === 0) throw new Error('EMPTY_ORDER');
  const lines = request.lines.map((line) => {
    const item = orderItem(database, line, currency);
    return { item, services: itemServices(item, line) };
  });
  // Runs after the lines are built, so an invalid service is reported before a shortage. It has to
  // stay ahead of nextFixedOrderId, or a shortage would cost an order id.
  requireStock(database, request.lines);

  const items = lines.map(({ item }) => item);
  const services = lines.flatMap((line) => line.services);
  const merchandiseTotalMinor = total(items);
  const inspectionFeeTotalMinor = total(services);
  // An unknown code is not refused: the discount is 0 and the code is still kept on the order.
  // Services are not discounted, so goods for 9999 give 999 whatever the inspection costs.
  const discountTotalMinor = couponCode?.toUpperCase() === COUPON_CODE ? tenth(merchandiseTotalMinor) : 0;
  // Has to come before the order number and the timestamp, which both read the counter as this
  // call leaves it.
  const id = nextFixedOrderId(database);
  // The fee is based on the goods before the discount, so a coupon does not lower it.
  const serviceFeeTotalMinor = calculateRetailServiceFeeMinor(merchandiseTotalMinor);
  const createdAt = retailTimestamp(database.orderCounter);
  return {
    id,
    orderNo: numbered('RO-', database.orderCounter, 6),
    status: 'unpaid',
    currency,
    merchandiseTotalMinor,
    serviceFeeTotalMinor,
    discountTotalMinor,
    inspectionFeeTotalMinor,
    shippingFeeTotalMinor: 0,
    payableTotalMinor: payable({
      subtotalMinor: merchandiseTotalMinor,
      discountMinor: discountTotalMinor,
      inspectionFeeMinor: inspectionFeeTotalMinor,
      serviceFeeMinor: serviceFeeTotalMinor,
    }),
    paidTotalMinor: 0,
    refundedTotalMinor: 0,
    shippingAddressJson,
    couponCode,
    items,
    itemServices: services,
    createdAt,
    updatedAt: createdAt,
    version: 0,
  };
}

const tenth = (minor: number) => Math.floor(minor / 10);
const total = (parts: { totalPriceMinor: number }[]) => parts.reduce((sum, part) => sum + part.totalPriceMinor, 0);

/**
 * The item id contains no order id, so buying the same variant again gives an item with the same
 * id. Title, price and image are written into the item, which therefore keeps its values if the
 * product changes later.
 */
function orderItem(database: MockDatabase, line: RetailCheckoutLine, currency: string): RetailOrderItem {
  const { product, variant } = requireVariant(database, line);
  return {
    id: `${product.id}:${variant.sku}`,
    catalogSnapshotId: product.id,
    catalogSkuId: line.catalogSkuId ?? variant.sku,
    title: product.title,
    spec: variant.value,
    unitPriceMinor: product.priceMinor,
    quantity: line.quantity,
    totalPriceMinor: product.priceMinor * line.quantity,
    imageUrl: product.imageUrl,
    currency,
  };
}

/**
 * A line with a `services` list, even an empty one, chooses from the checkout services in the
 * order's currency. A line without one uses the inspection services with their prices and currency
 * as seeded.
 */
function itemServices(item: RetailOrderItem, line: RetailCheckoutLine): RetailItemService[] {
  const offered = line.services ? checkoutServicesIn(item.currency) : MOCK_INSPECTION_SERVICES;
  return selections(line, offered).map((selection) => itemService(item, offered, selection));
}

/** The services that the customer chose, followed by those that are included. */
function selections(
  { services: chosen, inspectionServiceId }: RetailCheckoutLine,
  offered: RetailServiceDefinition[],
): ServiceSelection[] {
  const included = includedServiceSelections(offered);
  // A line without a list can name one inspection service, which then replaces the included ones.
  if (!chosen) return inspectionServiceId ? [{ serviceId: inspectionServiceId, quantity: 1 }] : included;
  const chosenIds = new Set(chosen.map(({ serviceId }) => serviceId));
  // The id of an item service is made of item and service, so a repeated service would produce two
  // records with the same id.
  if (chosenIds.size < chosen.length) throw new Error('DUPLICATE_SERVICE');
  // If the customer chose an included service, that choice stays with its own quantity and
  // instructions, and the included entry is dropped.
  return [...chosen, ...included.filter(({ serviceId }) => !chosenIds.has(serviceId))];
}

function itemService(
  item: RetailOrderItem,
  offered: RetailServiceDefinition[],
  { serviceId, quantity, instructions = '' }: ServiceSelection,
): RetailItemService {
  const service = offered.find(({ id }) => id === serviceId);
  if (!service || service.requiresQuote) throw new Error('RETAIL_SERVICE_UNAVAILABLE');
  // The integer check also refuses NaN and fractions. The upper limit depends on the service and
  // on how many pieces the line has.
  if (!Number.isSafeInteger(quantity) || quantity < 1 || quantity > serviceQuantityLimit(service, item.quantity)) {
    throw new Error('INVALID_SERVICE_QUANTITY');
  }
  // Blank instructions count as missing where they are required. The length is measured with the
  // spaces: 150 characters pass and 151 do not.
  const missing = retailServiceRules(service).instructionsRequired && instructions.trim() === '';
  if (missing || instructions.length > MAX_INSTRUCTIONS) throw new Error('INVALID_SERVICE_INSTRUCTIONS');
  const { code, type, name, pricingMode, unitPriceMinor, currency, refundable, metadataJson } = service;
  // The instructions replace an entry of that name in the service's metadata. Spreading an empty
  // string adds nothing, so without instructions the metadata keeps its content.
  const metadata = { ...JSON.parse(metadataJson ?? '{}'), ...(instructions && { instructions }) };
  return {
    id: `${item.id}:${serviceId}`,
    orderItemId: item.id,
    serviceDefinitionId: serviceId,
    serviceCode: code,
    serviceType: type,
    serviceName: name,
    pricingMode,
    unitPriceMinor,
    chargedQuantity: quantity,
    totalPriceMinor: unitPriceMinor * quantity,
    currency,
    refundable,
    metadataJson: JSON.stringify(metadata),
  };
}
