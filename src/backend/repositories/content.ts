/*
 * Reads the operator's content and reads or saves the customer's consents. Public reads go through
 * one helper that turns authentication off and adds the tenant; the consent calls use the client's
 * normal authentication. Answers are mapped by contentWire, then sorted or filtered here. Missing
 * content is handled per method: some return null, others throw. Saving a consent checks the input
 * before the request and the receipt after it.
 */
import { segment } from '@/backend/client/durableId';
import { createNotAvailableError, createUnavailableError } from '@/backend/client/errors';
import { type HttpClient, type RequestOptions, TENANT } from '@/backend/client/http';
import { isRecord } from '@/backend/client/json';
import { flag, list, optionalText, plainNumber, record, text, toIsoString, type Wire } from '@/backend/client/wire';
import {
  agreement,
  announcement,
  banner,
  branding,
  consent,
  directoryDocument,
  helpArticle,
  navigation,
  recommendation,
  shippingShowcase,
  supportChannel,
  trustMetrics,
} from '@/backend/repositories/contentWire';
import type { ContentDocument, ContentRepository, HelpArticle } from '@/core/contracts/content';
import type { Language } from '@/core/rules/texts';
import { isCount, isFilled } from '@/core/rules/values';

/**
 * Translates the app's short language into the tag sent to the backend, such as zh to zh-CN.
 * getAgreement doesn't use it, because its locale is sent as it is.
 */
const CONTENT_LANGUAGES = new Map<Language, string>([
  ['en', 'en-US'],
  ['zh', 'zh-CN'],
]);

const CONSENTS = '/client/storefront/consents';

/** The operator's public texts, and the customer's consents. */
export function createContentRepository(client: HttpClient): ContentRepository {
  // The given query is spread after the tenant, so a key of the same name would replace it.
  const published = (query: RequestOptions['query'] = {}) => ({ auth: false, query: { ...TENANT, ...query } });
  const read = (path: string, query?: RequestOptions['query']) => client.requestDetail(path, published(query));
  const storefront = (name: string, query?: RequestOptions['query']) => read(`/public/storefront/${name}`, query);

  async function readHelp(locale: Language) {
    const page = { page: 1, size: 50 };
    const options = { ...published({ language: CONTENT_LANGUAGES.get(locale), ...page }), ...page };
    // Both lists are requested at once, and only the first page of 50 each. If either request
    // fails, the help centre fails as a whole, even when the other list has arrived.
    const answers = ['help', 'articles'].map((name) => client.requestPage(`/public/storefront/${name}`, options));
    const [help = [], articles = []] = (await Promise.all(answers)).map(({ items }) => items.map(helpArticle));
    return { help, articles };
  }

  async function findArticle(locale: Language, matches: (article: HelpArticle) => boolean) {
    const { help, articles } = await readHelp(locale);
    // Help documents come first, so they win when both lists hold the same slug or id.
    const found = [...help, ...articles].find(matches);
    if (!found) throw new Error('ARTICLE_NOT_FOUND');
    return found;
  }

  return {
    async listArticles({ locale, search = '' }) {
      const { help, articles } = await readHelp(locale);
      const term = search.trim().toLowerCase();
      // Articles are only a substitute: one help document is enough to hide them, even if the
      // search then finds nothing in it. An empty term is part of any text, so it keeps all
      // entries.
      return (help.length > 0 ? help : articles).filter(({ title, summary, sections }) =>
        `${title} ${summary} ${JSON.stringify(sections)}`.toLowerCase().includes(term),
      );
    },
    getArticle: (articleId, locale) => findArticle(locale, ({ id }) => id === articleId),
    getArticleBySlug: (wanted, locale) => findArticle(locale, ({ slug }) => slug === wanted),

    async getBanners({ locale, position }) {
      // An empty position becomes undefined, so no empty filter is passed on.
      const query = { position: position || undefined, language: CONTENT_LANGUAGES.get(locale) };
      return list(await storefront('banners', query), banner).sort(bySortIndex);
    },
    async getAnnouncements({ locale }) {
      const found = list(await storefront('announcements', { language: CONTENT_LANGUAGES.get(locale) }), announcement);
      // Highest priority first, the reverse of bySortIndex: priorities 1 and 5 come out as 5, 1.
      return found.sort((a, b) => b.priority - a.priority);
    },
    async getRecommendations({ locale, slot }) {
      const query = { slot: slot || undefined, language: CONTENT_LANGUAGES.get(locale) };
      return list(await storefront('recommendations', query), recommendation).sort(bySortIndex);
    },
    getSupportChannels: async () => list(await storefront('support-channels'), supportChannel).sort(bySortIndex),
    getBranding: async () => orNull(await storefront('branding'), branding),
    async getShippingShowcases(locale) {
      const query = { language: CONTENT_LANGUAGES.get(locale) };
      return list(await storefront('shipping-showcases', query), shippingShowcase).sort(bySortIndex);
    },
    // Without an object in the answer this throws, since a row of zeros would look like real
    // figures.
    getTrustMetrics: async () => trustMetrics(requireContent(await storefront('trust-metrics'), 'getTrustMetrics')),

    async getAgreement({ code, locale }) {
      const path = `/public/agreements/${segment(code, 'agreement.code')}`;
      return orNull(await read(path, { language: locale }), agreement);
    },

    async getContentDirectory({ locale, search }) {
      const language = CONTENT_LANGUAGES.get(locale);
      const answer = await read('/public/content-center/directory', { language, search: search?.trim() || undefined });
      const r = requireContent(answer, 'getContentDirectory');
      // A language missing from the answer is filled with the one requested, then with an empty
      // string if the locale has no tag.
      return {
        documents: list(r.documents, directoryDocument),
        navigation: navigation(r.navigationPayload),
        requestedLanguage: optionalText(r.requestedLanguage) ?? language ?? '',
        resolvedLanguage: optionalText(r.resolvedLanguage) ?? language ?? '',
        fallback: flag(r.fallback),
      };
    },

    async getContentDocument({ documentId, locale }) {
      const language = CONTENT_LANGUAGES.get(locale);
      const path = `/public/content-center/documents/${segment(documentId, 'contentDocument.id')}`;
      const r = record(await read(path, { language }));
      // Metadata is what makes a document here. An answer without it gives null, not a document
      // full of empty fields.
      return isRecord(r.metadata) ? contentDocument(r, language) : null;
    },

    async getConsents() {
      const answer = await client.requestDetail(CONSENTS);
      if (!Array.isArray(answer)) throw refused('content.getConsents', 'invalid-response');
      // Must come before the mapping, because consent() doesn't keep the action and a withdrawal
      // would then look like an acceptance.
      const accepted = answer.filter((entry) => record(entry).action === 'ACCEPT');
      // Drops entries that can't be tied to an exact agreement version. Missing fields were mapped
      // to empty strings or 0, which fail these tests.
      return list(accepted, consent).filter(
        (entry) => entry.id && entry.agreementId && entry.agreementCode && entry.agreementVersion > 0,
      );
    },

    async recordConsent({ agreementId, agreementCode, agreementVersion, contentHash }) {
      const sent = text(agreementId).trim();
      // The id must be a positive whole number without leading zeros, so 12 passes and 012
      // doesn't. The receipt is later compared as text, which needs this one spelling.
      const complete = /^[1-9]\d*$/.test(sent) && isFilled(agreementCode) && isCount(agreementVersion) && isFilled(contentHash);
      if (!complete) throw refused('content.recordConsent', 'missing-agreement-id');
      // Only the id is sent. Code and version serve to check the answer, and the hash only has to
      // be filled.
      const answer = record(await client.requestDetail(CONSENTS, { method: 'POST', body: { agreementId: sent } }));
      // An answer may leave out the id, and then the sent one stands in. A different id is kept,
      // so that the comparison below fails.
      const receipt = consent({ ...answer, agreementId: answer.agreementId ?? sent });
      // a confirmation for another text doesn't count
      const bound =
        receipt.agreementId === sent && receipt.agreementCode === agreementCode && receipt.agreementVersion === agreementVersion;
      // By now the request has been answered, so this error doesn't mean that the backend saved
      // nothing.
      if (!bound) throw refused('content.recordConsent', 'agreement-binding-mismatch');
      return receipt;
    },
  };
}

/**
 * Fills gaps from the nearest source: the title from the metadata, the requested language from the
 * request, the resolved language from the metadata.
 */
const contentDocument = (r: Wire, language = ''): ContentDocument => {
  const metadata = directoryDocument(r.metadata);
  return {
    metadata,
    title: optionalText(r.title) ?? metadata.displayTitle,
    body: text(r.body),
    versionNo: plainNumber(r.versionNo),
    contentHash: text(r.contentHash),
    publishedAt: toIsoString(r.publishedAt),
    requestedLanguage: optionalText(r.requestedLanguage) ?? language,
    resolvedLanguage: optionalText(r.resolvedLanguage) ?? metadata.language,
    fallback: flag(r.fallback),
  };
};

/**
 * Lowest index first. Equal indexes keep the order of the answer, since the sort is stable.
 */
const bySortIndex = (a: { sortIndex: number }, b: { sortIndex: number }) => a.sortIndex - b.sortIndex;

/**
 * Tests with == so that undefined counts as null too. The reader never sees either and needn't
 * handle them.
 */
const orNull = <T>(value: unknown, read: (value: unknown) => T): T | null => (value == null ? null : read(value));

/**
 * For methods that can't return null: it gives back a record or throws an error naming the
 * operation.
 */
function requireContent(answer: unknown, operation: string): Wire {
  if (!isRecord(answer)) throw createUnavailableError({ method: `content.${operation}` });
  return answer;
}

const refused = (method: string, reason: string) => createNotAvailableError({ method, reason });
