/*
 * Turns untyped backend rows into the content types of the app, with one mapper per kind of row.
 * Each mapper first passes its input through record and then reads field by field, so a missing or
 * wrongly typed field becomes a default instead of spreading further. Words from a fixed set fall
 * back to a chosen member of it. Nothing is requested, sorted or filtered here; the repository
 * does that with the results.
 */
import { isRecord, parseJsonBody } from '@/backend/client/json';
import { flag, idText, knownWord, list, pick, plainNumber, record, text, toIsoString, toNumber } from '@/backend/client/wire';
import { parseSections } from '@/backend/repositories/helpSections';
import type {
  Agreement,
  ConsentRecord,
  ContentDirectoryDocument,
  ContentNavigation,
  HelpArticle,
  ShippingShowcase,
  StorefrontAnnouncement,
  StorefrontBanner,
  StorefrontBranding,
  StorefrontLinkType,
  StorefrontRecommendation,
  SupportChannel,
  SupportChannelType,
  TrustMetrics,
} from '@/core/contracts/content';

/**
 * An article without an id is known by its slug, so it can still be opened. The body is parsed
 * here, so callers get sections and never the raw markup.
 */
export const helpArticle = (value: unknown): HelpArticle => {
  const r = record(value);
  return {
    id: idText(r.articleId) || text(r.slug),
    slug: text(r.slug),
    icon: r.articleType === 'HELP' ? 'help-circle' : 'file-text',
    title: text(r.title),
    summary: text(r.summary),
    publishedAt: dayOf(idText(r.publishedAt)),
    sections: parseSections(text(r.body)),
  };
};

/**
 * Cuts 2026-07-17T08:00:00Z to 2026-07-17 without a time zone shift, as no Date is built. Text
 * that doesn't start with such a day is returned unchanged.
 */
const dayOf = (date: string) => /^\d{4}-\d{2}-\d{2}/.exec(date)?.[0] ?? date;

/**
 * Case doesn't matter, so external and EXTERNAL are the same. Missing or unknown values count as
 * internal.
 */
const linkType = (value: unknown): StorefrontLinkType => (text(value).toUpperCase() === 'EXTERNAL' ? 'external' : 'internal');

export const banner = (value: unknown): StorefrontBanner => {
  const r = record(value);
  return {
    id: idText(r.id),
    position: text(r.position),
    title: text(r.title),
    imageUrl: text(r.imageUrl),
    linkUrl: text(r.linkUrl),
    linkType: linkType(r.linkType),
    sortIndex: plainNumber(r.sortIndex),
  };
};

/**
 * An announcement without a start or end gets undefined there, so an open limit can't be mistaken
 * for a date. publishedAt stays a string and may be empty.
 */
export const announcement = (value: unknown): StorefrontAnnouncement => {
  const r = record(value);
  return {
    id: idText(r.id),
    title: text(r.title),
    body: text(r.body),
    priority: plainNumber(r.priority),
    startsAt: toIsoString(r.startsAt) || undefined,
    endsAt: toIsoString(r.endsAt) || undefined,
    publishedAt: toIsoString(r.publishedAt),
  };
};

/**
 * referenceId is optional: 5 becomes the text 5, while null gives undefined and not an empty id.
 */
export const recommendation = (value: unknown): StorefrontRecommendation => {
  const r = record(value);
  return {
    id: idText(r.id),
    slot: text(r.slot),
    title: text(r.title),
    subtitle: text(r.subtitle),
    imageUrl: text(r.imageUrl),
    linkUrl: text(r.linkUrl),
    linkType: linkType(r.linkType),
    referenceId: r.referenceId == null ? undefined : idText(r.referenceId),
    sortIndex: plainNumber(r.sortIndex),
    publishedAt: toIsoString(r.publishedAt),
  };
};

/**
 * The keys are in upper case because the incoming type is raised to upper case before the lookup.
 * A new channel type needs an entry here, or it is shown as a website.
 */
const SUPPORT_CHANNEL_TYPES: Readonly<Record<string, SupportChannelType>> = {
  WHATSAPP: 'whatsapp',
  WECHAT: 'wechat',
  TELEGRAM: 'telegram',
  EMAIL: 'email',
  FACEBOOK: 'facebook',
  WEBSITE: 'website',
  PHONE: 'phone',
  LINE: 'line',
  QQ: 'qq',
};

export const supportChannel = (value: unknown): SupportChannel => {
  const r = record(value);
  return {
    id: idText(r.id),
    channelType: pick(text(r.channelType).toUpperCase(), SUPPORT_CHANNEL_TYPES, 'website'),
    label: text(r.label),
    value: text(r.value),
    iconUrl: text(r.iconUrl),
    workingHours: text(r.workingHours),
    region: text(r.region),
    sortIndex: plainNumber(r.sortIndex),
  };
};

/**
 * The footer links go through record one by one, so a link without a label or url gets empty
 * strings.
 */
export const branding = (value: unknown): StorefrontBranding => {
  const r = record(value);
  return {
    logoUrl: text(r.logoUrl),
    faviconUrl: text(r.faviconUrl),
    themeColor: text(r.themeColor),
    loginBackgroundUrl: text(r.loginBackgroundUrl),
    loginTitle: text(r.loginTitle),
    loginSubtitle: text(r.loginSubtitle),
    footerLinks: list(r.footerLinks, record).map((link) => ({ label: text(link.label), url: text(link.url) })),
  };
};

/**
 * Amount, weight and sizes use toNumber, which also reads decimals sent as text. transitDays and
 * sortIndex use plainNumber, which doesn't take a number written as text.
 */
export const shippingShowcase = (value: unknown): ShippingShowcase => {
  const r = record(value);
  return {
    id: idText(r.id),
    destinationCountryCode: text(r.destinationCountryCode),
    destinationCountry: text(r.destinationCountry),
    carrierName: text(r.carrierName),
    routeCode: text(r.routeCode),
    freightAmount: toNumber(r.freightAmount),
    currency: text(r.currency),
    weightGrams: toNumber(r.weightGrams),
    lengthCm: toNumber(r.lengthCm),
    widthCm: toNumber(r.widthCm),
    heightCm: toNumber(r.heightCm),
    transitDays: plainNumber(r.transitDays),
    imageUrl: text(r.imageUrl),
    language: text(r.language),
    sortIndex: plainNumber(r.sortIndex),
    publishedAt: toIsoString(r.publishedAt),
  };
};

/**
 * A missing average stays null, because 0 would claim delivery on the same day. The counts have no
 * such case and go straight through toNumber.
 */
export const trustMetrics = (value: unknown): TrustMetrics => {
  const r = record(value);
  return {
    deliveredShipments: toNumber(r.deliveredShipments),
    countriesServed: toNumber(r.countriesServed),
    activeCatalogProducts: toNumber(r.activeCatalogProducts),
    averageTransitDays: r.averageTransitDays == null ? null : toNumber(r.averageTransitDays),
    calculatedAt: toIsoString(r.calculatedAt),
  };
};

/**
 * The id may come under agreementId or id, and the first that isn't empty is used.
 */
export const agreement = (value: unknown): Agreement => {
  const r = record(value);
  return {
    id: idText(r.agreementId) || idText(r.id),
    code: text(r.code),
    language: text(r.language),
    versionNo: plainNumber(r.versionNo),
    title: text(r.title),
    body: text(r.body),
    contentHash: text(r.contentHash),
    requiresReacceptance: flag(r.requiresReacceptance),
    publishedAt: toIsoString(r.publishedAt),
  };
};

/**
 * Lists the accepted words. The order has no effect on the mapping, but a word missing here is
 * replaced by the fallback in directoryDocument.
 */
const DOCUMENT_TYPES = ['global_core_policy', 'user_guide', 'faq_article', 'public_disclosure'] as const;
const PUBLICATION_STATES = ['DRAFT', 'PUBLISHED', 'ARCHIVED', 'INTERNAL_PREVIEW'] as const;

/**
 * An unknown publication state becomes DRAFT, so a document is never called published by mistake.
 * An unknown type becomes public_disclosure. routeKind falls back to article only when it is null
 * or undefined; an empty string stays empty.
 */
export const directoryDocument = (value: unknown): ContentDirectoryDocument => {
  const r = record(value);
  return {
    documentId: idText(r.documentId),
    documentType: knownWord(r.documentType, DOCUMENT_TYPES) ?? 'public_disclosure',
    routeKind: text(r.routeKind ?? 'article'),
    route: text(r.route),
    language: text(r.language),
    displayTitle: text(r.displayTitle),
    subtitle: text(r.subtitle),
    canonicalTitle: text(r.canonicalTitle),
    groupId: idText(r.groupId),
    categoryId: idText(r.categoryId) || undefined,
    publicationState: knownWord(r.publicationState, PUBLICATION_STATES) ?? 'DRAFT',
    sortIndex: plainNumber(r.sortIndex),
    contentHash: text(r.contentHash),
  };
};

/**
 * One shared object, returned for each payload that can't be used. Callers must not change it, or
 * later callers get the changed lists.
 */
export const DEFAULT_CONTENT_NAVIGATION: ContentNavigation = {
  schemaVersion: 1,
  title: { en: 'Help, Guides & Policies', zh: '帮助、指南与权威文件' },
  groups: [],
  footerGroups: [],
  bottomLinks: [],
};

/**
 * The payload is JSON inside a text field, so it is parsed a second time. Only the three lists are
 * checked for being arrays; their entries, the title and the schema version are taken as they
 * come. With groups alone, as in {"groups":[1]}, the whole payload is replaced by the default, not
 * completed.
 */
export function navigation(payload: unknown): ContentNavigation {
  const parsed = parseJsonBody(text(payload));
  const complete = isRecord(parsed) && [parsed.groups, parsed.footerGroups, parsed.bottomLinks].every(Array.isArray);
  return complete ? (parsed as ContentNavigation) : DEFAULT_CONTENT_NAVIGATION;
}

/**
 * Serves both the list of consents and the receipt after saving. It doesn't reject anything: a
 * missing id becomes an empty string and a version that isn't a number becomes 0, and the
 * repository refuses such records.
 */
export const consent = (value: unknown): ConsentRecord => {
  const r = record(value);
  return {
    id: idText(r.id),
    agreementId: idText(r.agreementId),
    agreementCode: text(r.agreementCode),
    agreementVersion: plainNumber(r.agreementVersion),
    consentedAt: toIsoString(r.consentedAt),
  };
};
