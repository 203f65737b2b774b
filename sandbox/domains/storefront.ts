// The texts of the storefront and the help centre.
import { CONTACT_PAGE } from '@/backend/mock/seeds/help';
import { ANNOUNCEMENTS, BANNERS, BRANDING, SUPPORT_CHANNELS } from '@/backend/mock/seeds/storefront';
import type { HelpArticle } from '@/core/contracts/content';
import type { Language } from '@/core/rules/texts';

import { pictureOf } from '../drawings';
import { recommendations } from '../editorial';
import { goods } from '../goods';
import { helpArticles } from '../help';
import { pageUrl } from '../webPages';
import { productPhoto } from '../pictures';
import { routes } from '../router';
import { webFile } from '../web';
import { page, refuse } from '../wire';

/**
 * The language is chosen anew for each request, by `localeOf` from the query. The filters for
 * position and slot fall back to the entry's own value, so without the parameter they compare it
 * with itself and let everything through. Most answers are fixed texts, but the number of products
 * is counted from the current goods.
 */
export const storefrontRoutes = routes({
  'GET /public/storefront/banners': ({ query }) =>
    BANNERS[localeOf(query)].filter(({ position }) => position === (query.get('position') ?? position)),

  'GET /public/storefront/announcements': ({ query }) => ANNOUNCEMENTS[localeOf(query)],

  'GET /public/storefront/recommendations': (request) => {
    const { query } = request;
    // Positions are counted after the slot filter: the first entry returned has `sortIndex` 0 and
    // id 7201, the third has 2 and 7203, whichever slot was asked for. An entry that is third in
    // the full list but first in its slot therefore has id 7203 in one answer and 7201 in the
    // other.
    return recommendations()
      .filter(({ slot }) => slot === (query.get('slot') ?? slot))
      .map(({ title, subtitle, picture, link, linkType = 'INTERNAL', ...entry }, sortIndex) => ({
        id: 7201 + sortIndex,
        ...entry,
        title: title[localeOf(query)],
        subtitle: subtitle?.[localeOf(query)] ?? null,
        linkUrl: link[localeOf(query)],
        linkType,
        imageUrl: pageUrl(request, productPhoto(pictureOf(picture))),
        sortIndex,
        publishedAt: '2026-07-19T09:00:00Z',
      }));
  },

  'GET /public/storefront/pictures/:file': async ({ params }) =>
    (await webFile('assets/products', `/${params.file}`, false)) ?? refuse(404, 404, 'No such picture'),

  'GET /public/storefront/support-channels': () =>
    SUPPORT_CHANNELS.map((channel) => ({ ...channel, channelType: channel.channelType.toUpperCase() })),
  'GET /public/storefront/branding': () => BRANDING,
  'GET /public/storefront/shipping-showcases': () => [],
  'GET /public/storefront/trust-metrics': () => ({
    deliveredShipments: 18_240,
    countriesServed: 63,
    activeCatalogProducts: goods().length,
    averageTransitDays: '11.5',
    calculatedAt: '2026-07-19T00:00:00Z',
  }),

  'GET /public/storefront/help': ({ query }) => page(helpArticles(localeOf(query)), query),
  'GET /public/storefront/articles': ({ query }) =>
    page([{ ...helpToWire(CONTACT_PAGE[localeOf(query)]), articleType: 'ARTICLE' }], query),

  'GET /public/content-center/directory': ({ query }) => ({
    documents: [],
    navigationPayload: null,
    requestedLanguage: query.get('language'),
    resolvedLanguage: query.get('language'),
    fallback: false,
  }),
  'GET /public/content-center/documents/:id': () => null,
});

/**
 * Every tag that starts with `zh` counts as Chinese, such as zh-CN or zh-TW. Another language or a
 * missing parameter gives English, so the lookups by locale always have a valid key.
 */
const localeOf = (query: URLSearchParams): Language => (query.get('language')?.startsWith('zh') ? 'zh' : 'en');

/**
 * `publishedAt` has to be a plain date, because the time is appended: 2026-07-19 becomes
 * 2026-07-19T00:00:00Z. The articles route spreads this result and then sets its own
 * `articleType`, which must come after the spread to win over HELP.
 */
const helpToWire = ({ id, slug, title, summary, publishedAt, sections }: HelpArticle) => ({
  articleId: id,
  articleType: 'HELP',
  slug,
  title,
  summary,
  publishedAt: `${publishedAt}T00:00:00Z`,
  body: sections.map(sectionToWire).join(''),
});

/**
 * Converts a section of an article to the format of the backend's
 * editors: headings as separate lines, the rest as HTML.
 */
const sectionToWire = ({ heading, paragraphs, bullets = [] }: HelpArticle['sections'][number]) =>
  [
    heading && `<p>## ${heading}</p>`,
    ...paragraphs.map((paragraph) => `<p>${paragraph}</p>`),
    bullets.length > 0 && `<ul>${bullets.map((bullet) => `<li>${bullet}</li>`).join('')}</ul>`,
  ]
    .filter(Boolean)
    .join('');
