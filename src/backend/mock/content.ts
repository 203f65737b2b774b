/*
 * Serves help articles, storefront texts and agreements from the seeds and records which
 * agreements were accepted. Seed data goes out through `answer`, so a caller gets a copy and can't
 * change the seeds. For most texts `language` picks the English or the Chinese half, while
 * agreements are matched by their own language. Consents are the only data that changes here.
 */
import { command, type Wait } from '@/backend/mock/frame';
import { fixedTime, numbered } from '@/backend/mock/numbering';
import { AGREEMENTS } from '@/backend/mock/seeds/agreements';
import { CONTACT_PAGE, HELP_ARTICLES } from '@/backend/mock/seeds/help';
import { ANNOUNCEMENTS, BANNERS, BRANDING, RECOMMENDATIONS, SUPPORT_CHANNELS } from '@/backend/mock/seeds/storefront';
import type { ConsentRecord, ConsentRequest, ContentRepository, HelpArticle } from '@/core/contracts/content';
import type { Language } from '@/core/rules/texts';

/** The consents are stored here, not in the database, so a reset of the shop doesn't change them. */
export function createContentRepository(wait: Wait): ContentRepository {
  const consents = new Map<string, ConsentRecord>();

  /** Returns a copy that is made after the wait. */
  async function answer<T>(content: T): Promise<T> {
    await wait();
    return structuredClone(content);
  }

  async function findArticle(articles: HelpArticle[], matches: (article: HelpArticle) => boolean) {
    // The search is done before the wait, but its result passes through `answer` even if nothing
    // was found, so an unknown article is refused only after the wait.
    const article = await answer(articles.find(matches));
    if (!article) throw new Error('ARTICLE_NOT_FOUND');
    return article;
  }

  // Runs inside `command`. Code, version and hash must all match the agreement found by its id, so
  // a consent can't be tied to a text other than the published one.
  function consent({ agreementId, agreementCode, agreementVersion, contentHash }: ConsentRequest): ConsentRecord {
    const agreement = AGREEMENTS.find(({ id }) => id === agreementId);
    if (!agreement) throw new Error('AGREEMENT_NOT_FOUND');
    const { code, versionNo, contentHash: published } = agreement;
    if (code !== agreementCode || versionNo !== agreementVersion || published !== contentHash) {
      throw new Error('AGREEMENT_BINDING_MISMATCH');
    }
    // The new consent isn't in the map yet and none is ever removed, so the size plus one is the
    // next free number. The first consent gets `consent_001` and the time 03:01, one minute after
    // the start.
    const counter = consents.size + 1;
    const consentedAt = fixedTime('2026-07-20T03:00:00.000Z', counter, 'minute');
    return { id: numbered('consent_', counter), agreementId, agreementCode, agreementVersion, consentedAt };
  }

  return {
    listArticles({ locale, search = '' }) {
      const words = search.trim().toLowerCase();
      const found = HELP_ARTICLES[language(locale)].filter(({ title, summary }) =>
        `${title} ${summary}`.toLowerCase().includes(words),
      );
      return answer(found);
    },
    getArticle: (articleId, locale) => findArticle(HELP_ARTICLES[language(locale)], ({ id }) => id === articleId),
    getArticleBySlug(wanted, locale) {
      // The contact page is added for this lookup alone, which keeps it out of the list and out of
      // the lookup by id.
      const pages = [...HELP_ARTICLES[language(locale)], CONTACT_PAGE[language(locale)]];
      return findArticle(pages, ({ slug }) => slug === wanted);
    },

    // Without a position, the banners of all positions are returned.
    getBanners: ({ locale, position }) =>
      answer(BANNERS[language(locale)].filter((banner) => position === undefined || banner.position === position)),
    getRecommendations: ({ locale, slot }) =>
      answer(RECOMMENDATIONS[language(locale)].filter((entry) => slot === undefined || entry.slot === slot)),
    getAnnouncements: ({ locale }) => answer(ANNOUNCEMENTS[language(locale)]),
    getSupportChannels: () => answer(SUPPORT_CHANNELS),
    getBranding: () => answer(BRANDING),
    getShippingShowcases: () => answer([]),
    getTrustMetrics: () =>
      answer({
        deliveredShipments: 0,
        countriesServed: 0,
        activeCatalogProducts: 0,
        averageTransitDays: null,
        calculatedAt: '',
      }),

    // `find` gives undefined for an unknown agreement; callers get null instead, not an error.
    getAgreement: ({ code, locale }) =>
      answer(AGREEMENTS.find((agreement) => agreement.code === code && agreement.language === locale) ?? null),
    getContentDirectory({ locale }) {
      const tag = locale === 'zh' ? 'zh-CN' : 'en-US';
      return answer({
        documents: [],
        navigation: {
          schemaVersion: 1,
          title: { en: 'Help, Guides & Policies', zh: '帮助、指南与权威文件' },
          groups: [],
          footerGroups: [],
          bottomLinks: [],
        },
        requestedLanguage: tag,
        resolvedLanguage: tag,
        fallback: false,
      });
    },
    getContentDocument: () => answer(null),
    async getConsents() {
      // Waits by itself instead of calling `answer`, because the list must be taken from the map
      // after the wait. Otherwise a consent recorded in the meantime would be absent.
      await wait();
      return structuredClone([...consents.values()]);
    },
    // With these options a refusal and a repeated key are answered without the wait, so only a new
    // consent takes the full latency.
    recordConsent: (request) =>
      command(consents, request.idempotencyKey, () => consent(request), {
        wait,
        failsAtOnce: true,
        repeatsAtOnce: true,
      }),
  };
}

/** English for every language except Chinese. */
const language = (locale: Language): Language => (locale === 'zh' ? 'zh' : 'en');
