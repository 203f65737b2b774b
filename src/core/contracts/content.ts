/*
 * Describes what the storefront reads from its backend besides goods: help articles, banners,
 * announcements, support channels, shipping examples, agreements and longer documents.
 * `ContentRepository` returns all of it, and only `recordConsent` sends something to be stored.
 * For an agreement, `getAgreement` delivers the text with its version and hash, and these go back
 * in a `ConsentRequest`. For a document, `getContentDirectory` delivers the entries, and the
 * `documentId` of one of them is what `getContentDocument` needs to fetch the body.
 */
import type { Language } from '@/core/rules/texts';

export type HelpSection = {
  heading?: string;
  paragraphs: string[];
  bullets?: string[];
  flow?: { title: string; description: string }[];
  media?: { src: string; alt: string; caption?: string }[];
  callouts?: { tone: 'note' | 'tip' | 'warning'; title: string; body: string }[];
  links?: { label: string; href: string }[];
};

export type HelpArticle = {
  id: string;
  slug: string;
  icon: string;
  title: string;
  summary: string;
  /** Only the date, such as "2026-07-17". */
  publishedAt: string;
  sections: HelpSection[];
};

export type StorefrontLinkType = 'internal' | 'external';

export type StorefrontBanner = {
  id: string;
  position: string;
  title: string;
  imageUrl: string;
  linkUrl: string;
  linkType: StorefrontLinkType;
  sortIndex: number;
};

export type StorefrontAnnouncement = {
  id: string;
  title: string;
  body: string;
  priority: number;
  /**
   * Both ends of the period are optional, so code that compares them with the current time must
   * handle an announcement without a start, without an end or without either.
   */
  startsAt?: string;
  endsAt?: string;
  publishedAt: string;
};

export type StorefrontRecommendation = {
  id: string;
  slot: string;
  title: string;
  subtitle: string;
  imageUrl: string;
  linkUrl: string;
  linkType: StorefrontLinkType;
  referenceId?: string;
  sortIndex: number;
  publishedAt: string;
};

export type SupportChannelType = 'whatsapp' | 'wechat' | 'telegram' | 'email' | 'facebook' | 'website' | 'phone' | 'line' | 'qq';

export type SupportChannel = {
  id: string;
  channelType: SupportChannelType;
  label: string;
  /**
   * Plain text for every channel type, so look at `channelType` before making a link from it: an
   * email address and a phone number need different ones.
   */
  value: string;
  iconUrl: string;
  workingHours: string;
  region: string;
  sortIndex: number;
};

export type StorefrontBranding = {
  logoUrl: string;
  faviconUrl: string;
  themeColor: string;
  loginBackgroundUrl: string;
  loginTitle: string;
  loginSubtitle: string;
  footerLinks: { label: string; url: string }[];
};

export type ShippingShowcase = {
  id: string;
  destinationCountryCode: string;
  destinationCountry: string;
  carrierName: string;
  routeCode: string;
  /** In major units, with decimals. */
  freightAmount: number;
  /**
   * The currency of `freightAmount`. A freight of 12.5 means 12.50 here, so it must not go through
   * code for minor units, which would read 1250 as that amount.
   */
  currency: string;
  weightGrams: number;
  lengthCm: number;
  widthCm: number;
  heightCm: number;
  transitDays: number;
  imageUrl: string;
  language: string;
  sortIndex: number;
  publishedAt: string;
};

export type TrustMetrics = {
  deliveredShipments: number;
  countriesServed: number;
  activeCatalogProducts: number;
  /**
   * Null means that there is no average, which is not the same as 0 days. The counts beside it are
   * always numbers.
   */
  averageTransitDays: number | null;
  calculatedAt: string;
};

export type Agreement = {
  id: string;
  code: string;
  language: string;
  /**
   * Goes into a consent as `agreementVersion`, together with `id`, `code` and `contentHash`, so
   * take all four from the same `Agreement` object.
   */
  versionNo: number;
  title: string;
  body: string;
  /** Identifies the exact text that a customer accepts. */
  contentHash: string;
  requiresReacceptance: boolean;
  publishedAt: string;
};

/**
 * An entry of the directory, without the text itself. The same type is the `metadata` of a loaded
 * document.
 */
export type ContentDirectoryDocument = {
  documentId: string;
  documentType: 'global_core_policy' | 'user_guide' | 'faq_article' | 'public_disclosure';
  routeKind: string;
  route: string;
  language: string;
  displayTitle: string;
  subtitle: string;
  canonicalTitle: string;
  groupId: string;
  categoryId?: string;
  /**
   * The type allows all four states in a directory, so being listed does not prove that a document
   * is published.
   */
  publicationState: 'DRAFT' | 'PUBLISHED' | 'ARCHIVED' | 'INTERNAL_PREVIEW';
  sortIndex: number;
  contentHash: string;
};

/** The backend publishes this as free data: only the three lists are always there, and their items can be anything. */
export type ContentNavigation = {
  schemaVersion?: number;
  /**
   * Has only these two languages and can be missing altogether, so a page in another language has
   * to choose one of them or use its own title.
   */
  title?: { en: string; zh: string };
  groups: unknown[];
  footerGroups: unknown[];
  bottomLinks: unknown[];
};

export type ContentDirectory = {
  documents: ContentDirectoryDocument[];
  navigation: ContentNavigation;
  requestedLanguage: string;
  resolvedLanguage: string;
  /** True when the document is in another language than requested. */
  fallback: boolean;
};

export type ContentDocument = {
  /**
   * Has a `contentHash` of its own beside the one of the document. When the directory and the body
   * were loaded at different times, compare hashes to notice a changed text.
   */
  metadata: ContentDirectoryDocument;
  title: string;
  body: string;
  versionNo: number;
  contentHash: string;
  publishedAt: string;
  requestedLanguage: string;
  resolvedLanguage: string;
  /**
   * As in `ContentDirectory`: with "zh" requested and "en" resolved, this is true, and the page
   * can tell the reader why the language differs.
   */
  fallback: boolean;
};

/**
 * Has the version number but not the hash, so a stored consent is matched to an agreement by id or
 * code and version.
 */
export type ConsentRecord = {
  id: string;
  agreementId: string;
  agreementCode: string;
  agreementVersion: number;
  consentedAt: string;
};

export type ConsentRequest = {
  agreementId: string;
  agreementCode: string;
  agreementVersion: number;
  contentHash: string;
  /**
   * Keep the same key when one consent is sent again after a lost answer, so that the backend can
   * recognise the repetition.
   */
  idempotencyKey: string;
};

export type ContentRepository = {
  listArticles(filter: { locale: Language; search?: string }): Promise<HelpArticle[]>;
  getArticle(id: string, locale: Language): Promise<HelpArticle>;
  getArticleBySlug(slug: string, locale: Language): Promise<HelpArticle>;
  getBanners(filter: { locale: Language; position?: string }): Promise<StorefrontBanner[]>;
  getAnnouncements(filter: { locale: Language }): Promise<StorefrontAnnouncement[]>;
  getRecommendations(filter: { locale: Language; slot?: string }): Promise<StorefrontRecommendation[]>;
  getSupportChannels(): Promise<SupportChannel[]>;
  getBranding(): Promise<StorefrontBranding | null>;
  getShippingShowcases(locale: Language): Promise<ShippingShowcase[]>;
  getTrustMetrics(): Promise<TrustMetrics>;
  /** `locale` is a language tag, such as "en-US". */
  getAgreement(document: { code: string; locale: string }): Promise<Agreement | null>;
  getContentDirectory(filter: { locale: Language; search?: string }): Promise<ContentDirectory>;
  /**
   * Null is a normal answer here, as with `getAgreement`. `getArticle` and `getArticleBySlug` have
   * no such result, so their callers can learn of a missing article only from a rejected promise.
   */
  getContentDocument(document: { documentId: string; locale: Language }): Promise<ContentDocument | null>;
  getConsents(): Promise<ConsentRecord[]>;
  recordConsent(consent: ConsentRequest): Promise<ConsentRecord>;
};
