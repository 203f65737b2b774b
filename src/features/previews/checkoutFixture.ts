/*
 * Stands in for the repositories that the checkout talks to, with answers built from the warehouse
 * fixture and the design routes. Each call of the main function makes its own address book and its
 * own shipment review, so changes in one checkout don't show in another. A consolidation must be
 * created before it can be read back: creating it prices the chosen route, drafts the customs
 * declaration and keeps the result. Choosing a route for payment always fails, which is where the
 * demo ends.
 */
import type { AccountRepository, AddressDraft, AddressVersion, CustomerAddress } from '@/core/contracts/account';
import type {
  Consolidation,
  ConsolidationRequest,
  DeclaredCustoms,
  ShipmentQuote,
  ShippingRepository,
} from '@/core/contracts/shipping';
import type { WarehouseRepository } from '@/core/contracts/warehouse';
import { decimalOf } from '@/core/rules/money';
import { createMemoryStorage } from '@/core/state/storage';
import { designRoutes, routesWithoutDestination } from '@/features/previews/checkoutRoutes';
import { createWarehouseFixture } from '@/features/previews/warehouseFixture';
import { EMPTY_CHOICE } from '@/features/shipment/rules/choice';
import { shipmentFees } from '@/features/shipment/rules/fees';
import type { Picture } from '@/ui/assets/picture';

/**
 * Must be the id of an eligible entry in `designRoutes`, because the checkout starts with it.
 */
const USUAL_ROUTE = 'design-standard-air';

/**
 * Demo data for the shipment checkout, in memory: two parcels, an address and eight routes. The names are those of the
 * checkout's own properties. It ends before the payment. `uriOf` returns the address of a picture in the app.
 */
export function createWarehouseCheckoutFixture(uriOf: (media: Picture) => string) {
  const base = createWarehouseFixture(uriOf);
  const { list, get, estimatePackage, getQcPhotos } = base.repository;
  // Serves twice: as the first selection, and as the filter that hides the other parcels of the
  // warehouse fixture.
  const initialSelectedIds = ['design-sony', 'design-walkman'];
  return {
    nowIso: base.nowIso,
    measurementCaption: base.measurementCaption,
    initialSelectedIds,
    initialRouteId: USUAL_ROUTE,
    draftStorage: createMemoryStorage(),
    retail: base.retailRepository,
    account: createAddressBook(),
    shipping: createShipping(base),
    warehouse: {
      get,
      estimatePackage,
      getQcPhotos,
      list: async () => (await list()).filter(({ id }) => initialSelectedIds.includes(id)),
      // Keeps the order of the selection. If one parcel can't be fetched, the whole call rejects.
      prepareSelection: (selection) => Promise.all(selection.map(({ id }) => get(id))),
    } satisfies Partial<WarehouseRepository>,
  };
}

function createAddressBook() {
  // The id, version and status come after the draft, so a complete address passed as a draft can't
  // bring its old ones along.
  const addressOf = (draft: AddressDraft, id: string, version: number): CustomerAddress => ({
    ...BLANK,
    ...draft,
    id,
    version,
    status: 'active',
  });
  // The list is replaced on each change and never altered in place, so a list handed out earlier
  // stays as it was.
  let book = [addressOf(HOME, 'design-address', 1)];
  // Counts the home address, so the first one added becomes `design-address-2`. The count never
  // goes down, so the id of a deleted address isn't used again.
  let count = 1;
  const isActive = ({ status }: CustomerAddress) => status === 'active';

  /** Refuses a change of an address that has changed in the meantime, as the backend does. */
  function replace({ addressId, expectedVersion }: AddressVersion, change: (before: CustomerAddress) => CustomerAddress) {
    // All three must match. An unknown id, an old version and a deleted address therefore end in
    // the same error.
    const before = book.find(({ id, version, status }) => id === addressId && version === expectedVersion && status === 'active');
    if (!before) throw new Error('Design address version changed');
    const after = change(before);
    // `before` is the very object from the list, so comparing by identity replaces exactly one
    // entry.
    book = book.map((address) => (address === before ? after : address));
    return after;
  }

  return {
    listAddresses: async () => book.filter(isActive),
    async createAddress(draft) {
      const added = addressOf(draft, `design-address-${++count}`, 1);
      book = [...book, added];
      return added;
    },
    // The new address isn't merged with the old one: a field missing from it becomes blank. As the
    // method is async, an error thrown in `replace` reaches the caller as a rejection.
    updateAddress: async ({ address, ...version }) =>
      replace(version, (before) => addressOf(address, before.id, before.version + 1)),
    // The entry stays in the book with the status "deleted" and a higher version; `listAddresses`
    // leaves it out.
    deleteAddress: async (version) =>
      replace(version, (before) => ({ ...before, status: 'deleted', defaultAddress: false, version: before.version + 1 })),
  } satisfies Partial<AccountRepository>;
}

/**
 * Fills the fields that a draft may leave out, such as the district of the home address.
 */
const BLANK = {
  addressLabel: '',
  email: '',
  province: '',
  city: '',
  district: '',
  houseNo: '',
  postalCode: '',
  customsCode: '',
  identityNo: '',
  defaultAddress: false,
};

const HOME: AddressDraft = {
  addressLabel: 'Home',
  receiver: 'Jamie Harper',
  contact: '(212) 555-0142',
  countryCode: 'US',
  province: 'NY',
  city: 'New York',
  postalCode: '10001',
  address: '48 Sample Street',
  defaultAddress: true,
};

type Base = ReturnType<typeof createWarehouseFixture>;

function createShipping(base: Base) {
  // The latest review, shared by the methods below. A new consolidation replaces it.
  let review: Consolidation | undefined;
  return {
    estimate: async () => designRoutes,
    previewRoutes: async () => ({
      routes: routesWithoutDestination(),
      offers: designRoutes.flatMap((route) => (route.eligible ? [route.quote] : [])),
    }),
    async createConsolidation(request) {
      // The assignment waits for the review, so a refused request leaves the earlier one in place.
      review = await createDesignReview(request, base);
      return { consolidation: review, routes: review.routes };
    },
    // Has three outcomes. A route with a price is eligible, the apparel route blames every parcel
    // for its category, and any other id, known or not, is reported as unavailable with the parcel
    // facts unverified.
    async diagnoseRoute({ routeId, itemIds }) {
      const checked = { routeId, eligible: false, parcelFactsVerified: true, parcelIssues: [], checkedAt: base.nowIso };
      if (designRoutes.some((route) => route.routeId === routeId && route.eligible)) return { ...checked, eligible: true };
      if (routeId !== 'design-yunexpress') return { ...checked, parcelFactsVerified: false, reason: 'ROUTE_UNAVAILABLE' };
      const reason = 'CATEGORY_RESTRICTED';
      return { ...checked, reason, parcelIssues: itemIds.map((parcelId) => ({ parcelId, reason })) };
    },
    async getConsolidation() {
      if (!review) throw new Error('No in-memory design review');
      return review;
    },
    // Offers no coupons. Before the first review it names the usual route.
    getCouponOptions: async () => ({
      routeCode: review?.selectedRouteId ?? USUAL_ROUTE,
      currency: 'USD',
      eligibleAmount: '0',
      selectedCouponId: null,
      selectedCouponCode: null,
      discount: '0',
      options: [],
    }),
    async selectRoute() {
      throw new Error('Design previews cannot start a payment');
    },
  } satisfies Partial<ShippingRepository>;
}

async function createDesignReview(request: ConsolidationRequest, base: Base): Promise<Consolidation> {
  const route = designRoutes.find(({ routeId }) => routeId === request.routeCode);
  // Covers both an unknown route and one without a price.
  if (!route?.eligible) throw new Error('Choose an available design route');
  const { destinationAddress: address, packingInstructions } = request;
  // The warehouse's own declaration comes first. If there is none, the one sent with the address
  // is used.
  const customsDeclaration = (await declarationOf(request, base)) ?? address?.customsDeclaration;
  const quote = priced(route.quote, request);
  // Weight, size and country are fixed whatever the request holds. The 1800 g fit the two demo
  // parcels of 450 g and 1350 g.
  return {
    id: 'design-only-shipment',
    consolidationNo: 'DESIGN-ONLY-SHIPMENT',
    customerId: 'design-only',
    itemIds: request.items.map(({ id }) => id),
    packaging: request.packaging,
    packagingMinor: 0,
    actualWeightGrams: 1800,
    lengthCm: 40,
    widthCm: 25,
    heightCm: 15,
    category: 'general',
    destinationCountry: 'US',
    remoteArea: false,
    status: 'quoted',
    customerSnapshot: { ...address, customsDeclaration, packingInstructions },
    selectedRouteId: route.routeId,
    routes: [{ ...route, quote }],
    createdAt: base.nowIso,
    version: 1,
  };
}

/**
 * The choice is spread over the request: packaging type and declared value sit in the address,
 * services and insurance beside it. Only four totals of the quote are replaced, so its base
 * freight stays as it was.
 */
function priced(quote: ShipmentQuote, request: ConsolidationRequest): ShipmentQuote {
  const { destinationAddress: address, serviceCodes = [], insuranceCode = '', insuredValue = '' } = request;
  const fees = shipmentFees(quote, {
    ...EMPTY_CHOICE,
    packagingType: address?.packagingType ?? '',
    declaredValue: address?.declaredValue ?? '',
    serviceCodes,
    insuranceCode,
    insuredValue,
  });
  const { services: serviceTotalMinor, insurance: insuranceTotalMinor, tax: taxTotalMinor, total: payableMinor } = fees;
  return { ...quote, serviceTotalMinor, insuranceTotalMinor, taxTotalMinor, payableMinor };
}

/** What the warehouse would declare. Undefined if it doesn't know what one of the parcels is worth. */
async function declarationOf(request: ConsolidationRequest, base: Base): Promise<DeclaredCustoms | undefined> {
  if (request.destinationAddress?.customsDeclaration.mode !== 'SYSTEM') return undefined;
  const [parcels, details] = await Promise.all([base.repository.list(), base.retailRepository.listFulfillmentItems()]);
  // A parcel that can't be declared gives no line. The gap shows up below, when lines and items
  // are counted.
  const lines = request.items.flatMap(({ id }) => {
    const parcel = parcels.find((each) => each.id === id);
    // One line holds one name and one unit price, so a parcel with a second order item can't be
    // described by it.
    const [reference, another] = parcel?.retailItemReferences ?? [];
    const item = details.find((detail) => detail.item.id === reference?.orderItemId)?.item;
    if (!parcel || !item || another) return [];
    const { title, spec, unitPriceMinor, currency } = item;
    const name = [title, spec].filter(Boolean).join(' · ');
    const quantity = parcel.qc.receivedQuantity;
    // The value is for one piece, in decimals, such as 14848 cents as "148.48". The weight is that
    // of the whole parcel.
    const line = { parcelId: id, name, quantity, unitValue: decimalOf(unitPriceMinor), weightGrams: parcel.weightGrams };
    return [{ line, currency }];
  });
  const currency = lines[0]?.currency;
  // All or nothing: one missing line or a second currency drops the declaration. An empty request
  // has no currency and ends here too.
  if (!currency || lines.length < request.items.length || lines.some((each) => each.currency !== currency)) return undefined;
  return { mode: 'SYSTEM', currency, items: lines.map(({ line }) => line) };
}
