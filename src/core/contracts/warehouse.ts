export type WarehouseItemStatus =
  | 'qc_pending'
  | 'qc_issue'
  | 'restricted_item'
  | 'storage_expiring'
  | 'ready_to_pack'
  | 'removed';

export type QcTaskStatus = 'PENDING' | 'AWAITING_DECISION' | 'RESUPPLY' | 'MANUAL_REVIEW' | 'RESOLVED';

type WarehouseQc = {
  photoPaths: string[];
  expectedQuantity: number;
  receivedQuantity: number;
  exteriorResult: 'pending' | 'passed';
  issueNote?: string;
  issueAccepted: boolean;
  taskId?: string;
  taskVersion?: number;
  taskStatus?: QcTaskStatus;
};

export type RetailItemReference = { orderId: string; orderItemId: string; packagingDescription?: string };

export type WarehouseItem = {
  /** Only after a confirmed destruction. Such an item stays in the list. */
  disposition?: { kind: 'destroyed'; occurredAt: string; reason: string };
  retailItemReferences?: RetailItemReference[];
  packagingDescription?: string;
  id: string;
  warehouseId?: string;
  itemNo: string;
  customerId: string;
  sourceType: 'purchase' | 'forwarding';
  sourceNo: string;
  /** The number of the courier who brings the parcel. For a parcel from elsewhere, its owner knows only this one. */
  trackingNo?: string;
  label: string;
  imageUrl: string;
  /** The illustration to show when there is no picture. */
  imageKey: string;
  weightGrams: number;
  lengthCm: number;
  widthCm: number;
  heightCm: number;
  category: string;
  attributeCodes?: string[];
  /** False until the warehouse has checked how the item can be shipped. */
  attributeCodesResolved?: boolean;
  status: WarehouseItemStatus;
  qc: WarehouseQc;
  receivedAt: string;
  /** Empty when the end of free storage is unknown. */
  storageFreeUntil: string;
  version: number;
};

export type WarehouseSelection = { id: string; expectedVersion: number }[];

export type PackageEstimate = {
  selectedItems: number;
  itemWeightGrams: number;
  packingMaterialWeightGrams: number;
  packedWeightGrams: number;
  /** Length, width and height are null when nothing is selected. */
  lengthCm: number | null;
  widthCm: number | null;
  heightCm: number | null;
  /** With five decimals. */
  volumeCubicMeters?: string | null;
  ruleVersion: string;
  asOf: string;
};

export type QcInspectionReport = {
  inspection: {
    items: { parcelItemId: string; actualQuantity: number | string; outcome: string; reasonCode?: string | null }[];
    measurement: {
      weightKg: number | string;
      lengthCm: number | string;
      widthCm: number | string;
      heightCm: number | string;
    };
  };
};

export type QcRound = {
  id: string;
  number: number;
  /** "WAITING" accepts a decision until the deadline. "WITHDRAWN" and "SUPERSEDED" accept no messages. */
  state: string;
  deadline: string;
  item: { parcelItemId: string; reasonCode: string; actualQuantity: number | string; note?: string | null };
  photos: { previewUrl: string }[];
  choices: string[];
  choice?: string | null;
};

export type QcMessage = {
  id: string;
  roundId: string;
  /** "CUSTOMER" for the customer's messages. All others are from the warehouse. */
  kind: string;
  createdAt: string;
  body: string;
  previewUrls: string[];
};

export type QcReview = {
  task: { id: string; version: number; status: string };
  items: { id: string; title: string }[];
  workflow: { reports: QcInspectionReport[]; rounds: QcRound[]; messages: QcMessage[] };
  photos?: { previewUrl: string }[];
};

/** `expectedVersion` is the version of the task, `images` has the ids of uploaded attachments. */
export type QcReviewAction = { expectedVersion: number; roundId: string } & (
  | { action: 'CHOOSE'; choice: string }
  | { action: 'MESSAGE'; body: string; images?: string[] }
);

/** One item of an order inside a warehouse parcel. */
export type OrderEvidenceEntry = {
  orderItemId: string;
  parcelId: string;
  parcelItemId: string;
  parcelNo: string;
  binCode?: string | null;
  receivedAt?: string | null;
  qcTaskId?: string | null;
  photos: { id: string; url?: string | null }[];
  reviews: {
    id: string;
    reasonCode: string;
    note: string;
    state: string;
    choice?: string | null;
    deadline?: string | null;
  }[];
  receivingIssues: { id: string; status: string; description: string }[];
};

/** The in-memory backend lacks the optional operations: check that one exists before you show a button for it. */
export type WarehouseRepository = {
  getReadyToPackCount(): Promise<number>;
  /** Without a status: all items that are still in the warehouse, and destroyed ones. */
  list(filter?: { status?: WarehouseItemStatus }): Promise<WarehouseItem[]>;
  get(id: string): Promise<WarehouseItem>;
  /** Reads the items again, and throws when they can't be shipped together. */
  prepareSelection(selection: WarehouseSelection): Promise<WarehouseItem[]>;
  estimatePackage?(selection: WarehouseSelection): Promise<PackageEstimate>;
  getOrderEvidence?(retailOrderId: string): Promise<OrderEvidenceEntry[]>;
  getQcReview?(itemId: string): Promise<QcReview | null>;
  reviewQc?(taskId: string, action: QcReviewAction): Promise<void>;
  uploadQcAttachment?(taskId: string, base64: string): Promise<{ id: string }>;
  getQcPhotos?(itemId: string): Promise<string[]>;
  acceptQcIssue(id: string, expectedVersion: number): Promise<WarehouseItem>;
  /** Only the in-memory backend has this operation, for tests and demos. */
  remove(id: string, expectedVersion: number): Promise<WarehouseItem>;
};
