import type { PageResult } from './page';
import type { PaymentStart, PaymentStartOptions } from './payments';

/** The backend sends some numbers as text. Convert them before you calculate. */
export type PublishedNumber = string | number;

export type TransitDays = { minimum: number; maximum: number };

/** The price of one route for one parcel. */
export type FreightQuote = {
  routeId: string;
  routeName: string;
  chargeableWeightGrams: number;
  baseFreightMinor: number;
  fuelSurchargeMinor: number;
  remoteFeeMinor: number;
  packagingMinor: number;
  discountMinor: number;
  payableMinor: number;
  etaDays: TransitDays;
  estimated: boolean;
};

/** The data that a carrier publishes about one of its channels. */
export type ShipmentChannel = {
  carrierName?: string;
  /** Decimal places of the channel's money; 2 when missing. */
  moneyScale?: number;
  billing?: { weightMode?: string };
  customerDetails?: { title?: string; transitDescription?: string; information?: string; confirmationText?: string };
  costPromise?: { coverWeightOverage?: boolean; refundSavingsToBalance?: boolean };
};

export type ShipmentService = {
  code: string;
  name: string;
  description?: string;
  imageUrl?: string;
  introduction?: string;
  videoUrl?: string;
  videoPosterUrl?: string;
  pricingDescription?: string;
  unitLabel?: string;
  startingPriceMinor?: number;
  priceMinor: number;
  required: boolean;
};

export type InsuranceRisk = 'loss' | 'damage' | 'customs';

export type ShipmentInsuranceOffer = {
  code: string;
  name: string;
  type: 'LOSS' | 'DAMAGE' | 'CUSTOMS' | 'COMBINED';
  /** A fraction: 0.015 is 1.5 %. */
  rate: PublishedNumber;
  defaultSelected: boolean;
  /** If it is missing, `type` is the only risk. */
  types?: InsuranceRisk[];
  /** The declared value is insured. The customer doesn't enter an amount. */
  declarationBased?: true;
  minPremiumMinor?: number;
  /** In major units. */
  maxCoverage?: PublishedNumber;
  providerKind?: 'platform' | 'third-party';
  currency?: string;
  providerName?: string;
  description?: string;
  basisLabel?: string;
  termsUrl?: string;
  coverage?: string;
  exclusions?: string;
  claimInstructions?: string;
};

export type CustomFeeRule = {
  code: string;
  name: string;
  /** "DECLARED_VALUE" and "PUBLISHED_FREIGHT" make `value` a rate, anything else a fixed fee in major units. */
  basis: string;
  /** Missing only in the terms of a stored shipment, which has its final price. */
  value?: PublishedNumber;
  currency: string;
  fxRate?: PublishedNumber | null;
};

export type ShipmentCustomFee = { code: string; name: string; currency: string; amountMinor: number };

export type ShipmentTaxTerms = {
  requireTaxNo: boolean;
  /** "DAP", "DDP", "EXEMPT" or another code. */
  mode?: string;
  dutyRate?: PublishedNumber;
  vatRate?: PublishedNumber;
  clearanceFeeMinor?: number;
  declarationCurrency?: string;
  declarationMin?: PublishedNumber;
  declarationLimit?: PublishedNumber;
  fxRate?: PublishedNumber;
  settlementRate?: PublishedNumber;
  settlementCurrency?: string;
  customFees?: CustomFeeRule[];
};

/** The conditions of one available route. Amounts can contain fractions of a minor unit. */
export type ShipmentQuote = FreightQuote & {
  currency?: string;
  providerCode?: string;
  carrierCode?: string;
  carrierName?: string;
  serviceCode?: string;

  surchargeTotalMinor?: number;
  otherSurchargeMinor?: number;
  /** Without the operation fee and the storage charge. */
  serviceTotalMinor?: number;
  storageTotalMinor?: number;
  operationFeeMinor?: number;
  insuranceTotalMinor?: number;
  taxTotalMinor?: number;
  estimateTotalMinor?: number;
  settlementFreightMinor?: number;
  fees?: { code: string; amountMinor: number }[];
  customFees?: ShipmentCustomFee[];

  channelDetails?: ShipmentChannel;
  services?: ShipmentService[];
  insurance?: ShipmentInsuranceOffer[];
  tax?: ShipmentTaxTerms;
  tag?: string;
  description?: string;
  packagingTypes?: string[];
  channelManaged?: boolean;
  quoteVersion?: string;
  warnings?: string[];

  /** The fields below exist only when the price came from the carrier at that moment. */
  quoteSource?: string;
  live?: boolean;
  unitPriceMinor?: number;
  volumeDivisor?: number;
  pricingFormula?: string;
  priority?: number;
  recommendationScore?: number;
  recommendationMode?: string;
  recommendationReason?: string;
  recommended?: boolean;
  lowestPrice?: boolean;
  fastest?: boolean;
  queriedAt?: string;
};

export type RouteUnavailableReason = 'DESTINATION_UNAVAILABLE' | 'ROUTE_UNAVAILABLE' | 'PARCEL_OVERSIZE' | 'PARCEL_OVERWEIGHT';

export type UnavailableRouteDetails = {
  routeName: string;
  description?: string;
  chargeableWeightGrams?: number;
  tag?: string;
  carrierName?: string;
  channelDetails?: ShipmentChannel;
  tax?: Pick<ShipmentTaxTerms, 'requireTaxNo' | 'mode'>;
  etaDays: TransitDays;
};

export type EligibleRoute = { routeId: string; eligible: true; quote: ShipmentQuote };

export type UnavailableRoute = {
  routeId: string;
  eligible: false;
  routeName?: string;
  details?: UnavailableRouteDetails;
  reason: RouteUnavailableReason;
  /** The backend's own reason, a code or a sentence. It is more exact than `reason`. */
  reasonDetail?: string;
};

export type ShipmentRoute = EligibleRoute | UnavailableRoute;

/** Length, width and height: all three or none. */
export type ShipmentEstimateRequest = {
  warehouseId?: string;
  originWarehouse: string;
  actualWeightGrams: number;
  lengthCm?: number;
  widthCm?: number;
  heightCm?: number;
  category: string;
  attributeCodes?: string[];
  pieces?: number;
  packageType?: string;
  recommendationMode?: string;
  destinationCountry?: string;
  postalCode?: string;
  state?: string;
  city?: string;
  remoteArea?: boolean;
  discountMinor?: number;
};

export type DestinedEstimateRequest = ShipmentEstimateRequest & { destinationCountry: string };

type LiveEstimate = {
  routes: ShipmentRoute[];
  liveRateOutcome: string;
  liveRateFailureCode?: string;
  queriedAt: string;
};

export type FreightCountry = { code: string; name: string; nameZh?: string };

/** A group of properties of the goods that decide which routes can carry a parcel. */
export type FreightAttributeGroup = {
  code: string;
  name: string;
  attributes: { code: string; name: string; description: string | null; sensitive: boolean; sortOrder: number }[];
};

export type ShipmentPackaging = {
  removeOuterPackaging: boolean;
  waterproofBag: boolean;
  cornerProtection: boolean;
  reinforcedBox: boolean;
};

export type CustomsDeclarationItem = {
  parcelId: string;
  name: string;
  quantity: number;
  /** A decimal text in major units. */
  unitValue: string;
  weightGrams: number;
  originCountry?: string;
};

/** "SYSTEM" declares the purchase records, "SELF" declares what the customer entered. */
export type DeclaredCustoms = { mode: 'SYSTEM' | 'SELF'; currency: string; items: CustomsDeclarationItem[] };

export type ShipmentDestination = {
  recipient: string;
  phone: string;
  line1: string;
  city: string;
  region: string;
  district: string;
  postalCode: string;
  country: string;
  email: string;
  taxNo: string;
  passportNo: string;
};

type DeclaredDestination = ShipmentDestination & {
  packagingType: string;
  declaredValue: string;
  declarationCurrency?: string;
  customsDeclaration: DeclaredCustoms;
  itemNotes: { parcelId: string; note: string }[];
};

export type ConsolidationRequest = {
  items: { id: string; expectedVersion: number }[];
  packaging: ShipmentPackaging;
  destinationCountry: string;
  postalCode?: string;
  destinationAddress?: DeclaredDestination;
  packingInstructions?: string;
  category?: string;
  remoteArea: boolean;
  routeCode: string;
  expectedQuoteVersion?: string;
  serviceCodes?: string[];
  insuranceCode?: string;
  insuranceTypes?: InsuranceRisk[];
  insuredValue?: string;
  currency?: string;
  idempotencyKey: string;
};

export type ConsolidationStatus =
  | 'quoted'
  | 'awaiting_payment'
  | 'packing'
  | 'in_transit'
  | 'delivered'
  | 'cancelled'
  | 'exception';

/** The customer's data as the backend stored it. Invalid fields are missing. */
export type ShipmentCustomerSnapshot = {
  recipient?: string;
  phone?: string;
  line1?: string;
  city?: string;
  region?: string;
  postalCode?: string;
  country?: string;
  packagingType?: string;
  declaredValue?: string;
  declarationCurrency?: string;
  packingInstructions?: string;
  customsDeclaration?: DeclaredCustoms;
};

/**
 * The final freight price, calculated after the parcel was
 * packed and measured. Amounts are decimal texts in major units.
 */
export type FreightSettlement = {
  /** "SUPPLEMENT_REQUIRED" means that the customer has to pay `amountDue`. */
  status: string;
  currency: string;
  payable: string;
  netCollected: string;
  amountDue: string;
  refundDue: string;
  refunded: string;
  /** Every `type` except "REFUND" is an additional payment. */
  entries: { id: string; type: string; reference: string; amount: string; status: string }[];
};

/** Set when the shipment belongs to the retail service. */
type RetailParcel = {
  source: 'retail';
  currency: string;
  trackingNo: string | null;
  deliveredAt: string | null;
  updatedAt: string;
  serviceNames: string[];
  freightFeeMinor: number;
  payableTotalMinor: number;
};

/** One international shipment. */
export type Consolidation = {
  customerSnapshot?: ShipmentCustomerSnapshot;
  freightSettlement?: FreightSettlement;
  /** The progress in the warehouse, in smaller steps than `status`. */
  warehouseStage?: string;
  id: string;
  consolidationNo: string;
  /** Newest first. Empty in lists. */
  trackingEvents?: { status: string; occurredAt: string }[];
  customerId: string;
  itemIds: string[];
  packaging: ShipmentPackaging;
  packagingMinor: number;
  actualWeightGrams: number;
  /** Length, width and height are 0 until the parcel is packed. */
  lengthCm: number;
  widthCm: number;
  heightCm: number;
  category: string;
  destinationCountry: string;
  remoteArea: boolean;
  status: ConsolidationStatus;
  routes: ShipmentRoute[];
  createdAt: string;
  version: number;
  selectedRouteId?: string;
  /** Nobody has paid for it, and its parcels have left in another shipment. */
  isShippedElsewhere?: boolean;
  itemQuantity?: number;
  /** The pictures of the first three product lines, with null for a missing one. */
  productImages?: (string | null)[];
  productLineCount?: number;
  retailParcel?: RetailParcel;
};

/** `payment` is missing when no payment had to be started. */
export type FreightPaymentResult = Consolidation & { payment?: PaymentStart };

export type ShipmentCouponOption = {
  id: string;
  code: string;
  name?: string;
  discount: string;
  currency: string;
  /** "STORAGE_FEE" reduces the storage fee, every other code the freight. */
  scopeType: string;
  eligible: boolean;
  reason?: string | null;
  expiresAt?: string | null;
};

export type ShipmentCouponPreview = {
  routeCode: string;
  currency: string;
  eligibleAmount: string;
  selectedCouponId: string | null;
  selectedCouponCode: string | null;
  discount: string;
  options: ShipmentCouponOption[];
};

export type RouteDiagnosisRequest = {
  routeId: string;
  itemIds: string[];
  destinationCountry: string;
  postalCode?: string;
  category?: string;
};

export type ShipmentRouteDiagnosis = {
  routeId: string;
  eligible: boolean;
  /** Whether the warehouse has confirmed weight, size and goods. */
  parcelFactsVerified: boolean;
  parcelIssues: { parcelId: string; reason: string }[];
  checkedAt: string;
  reason?: string;
};

/** The in-memory backend lacks the optional operations: check that one exists before you show a button for it. */
export type ShippingRepository = {
  listFreightCountries?(): Promise<FreightCountry[]>;
  listFreightAttributes(): Promise<FreightAttributeGroup[]>;

  estimate(request: DestinedEstimateRequest): Promise<ShipmentRoute[]>;
  estimateLive(request: DestinedEstimateRequest): Promise<LiveEstimate>;
  /** Works without a destination, so all amounts in `offers` are 0. */
  previewRoutes?(request: ShipmentEstimateRequest): Promise<{ routes: ShipmentRoute[]; offers: ShipmentQuote[] }>;
  diagnoseRoute?(request: RouteDiagnosisRequest): Promise<ShipmentRouteDiagnosis>;

  getAwaitingPaymentCount(): Promise<number>;
  /** One page, newest first, without routes, pictures and sizes. */
  listConsolidations(page?: number, status?: 'exception'): Promise<PageResult<Consolidation>>;
  /** Shipments that are paid, but the backend hasn't booked it yet, and still offers their parcels. */
  listUnbooked?(): Promise<Consolidation[]>;
  /** All unpaid shipments, and those that cost more after packing. */
  listAwaitingPayment(): Promise<Consolidation[]>;
  /**
   * Adds to a shipment of a list what only its own record says. Its price and route are known first, and its contents need
   * another answer.
   */
  withDetails(shipment: Consolidation, onPrice?: (priced: Consolidation) => void): Promise<Consolidation>;
  /** Without its contents (pictures, counts and sizes), it takes one answer less. */
  getConsolidation(id: string, options?: { withContents?: boolean }): Promise<Consolidation>;
  createConsolidation(request: ConsolidationRequest): Promise<{ consolidation: Consolidation; routes: ShipmentRoute[] }>;
  selectRoute(id: string, routeId: string, expectedVersion: number): Promise<Consolidation>;
  cancelUnpaid?(id: string, expectedVersion: number): Promise<Consolidation>;
  /** Only the in-memory backend has this operation, for tests and demos. */
  advanceShipment(id: string, expectedVersion: number): Promise<Consolidation>;

  getCouponOptions?(id: string): Promise<ShipmentCouponPreview>;
  selectCoupon?(id: string, expectedVersion: number, couponId: string | null): Promise<Consolidation>;

  payFreight(id: string, expectedVersion: number, options?: Partial<PaymentStartOptions>): Promise<FreightPaymentResult>;
  paySupplement?(id: string, expectedVersion: number, options?: Partial<PaymentStartOptions>): Promise<FreightPaymentResult>;
};
