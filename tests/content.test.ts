/*
 * Reads the content of the home screen, the help centre and the agreements through the content
 * repository, connected to the test backend with a signed-in client. Most checks go from one
 * answer to the next: a story leads to its picture and article, and an agreement gives the id,
 * version and hash that a consent must repeat. The last test depends on its order, because the
 * consent is recorded before a newer version of the terms is seeded.
 */
import { createContentRepository } from '@/backend/repositories/content';
import { createBackend } from './support/backend';

const signIn = createBackend();

async function open() {
  const { client, steering } = await signIn();
  return { steering, content: createContentRepository(client) };
}

test('the home screen has search terms and stories with pictures, in the right language', async () => {
  const { content } = await open();
  const trends = await content.getRecommendations({ locale: 'zh', slot: 'HOME_SEARCH_TRENDS' });
  expect(trends[0]).toMatchObject({
    title: '帆布鞋',
    linkUrl: `/search?q=${encodeURIComponent('帆布鞋')}`,
    linkType: 'internal',
  });
  const [story] = await content.getRecommendations({ locale: 'en', slot: 'HOME_STORIES' });
  // The picture is really fetched, since a well-formed address does not prove that an image is
  // behind it.
  const picture = await fetch(story!.imageUrl.replace('https:', 'http:'));
  expect(picture.headers.get('content-type')).toMatch(/^image\//);
  const slug = story!.linkUrl.split('/').at(-1)!;
  expect(await content.getArticleBySlug(slug, 'en')).toMatchObject({ slug });
});

/** Its page for articles shows headings, paragraphs and lists. */
test.each(['en', 'zh'] as const)('the app shows everything that the articles in %s say', async (locale) => {
  const articles = await (await open()).content.listArticles({ locale });
  const hidden = articles.flatMap(({ sections }) =>
    sections.filter(
      ({ paragraphs, bullets = [], flow, callouts, media }) =>
        paragraphs.length + bullets.length === 0 || flow || callouts || media,
    ),
  );
  // Checked before the list of hidden sections, because an empty answer would also have nothing
  // hidden.
  expect(articles).toHaveLength(10);
  expect(hidden).toEqual([]);
});

/** These words fill the search of the help centre, in English for every customer. */
test.each(['en', 'zh'] as const)('every topic of the help centre finds an article in %s', async (locale) => {
  const content = createContentRepository((await signIn()).client);
  // The search word stands in both arrays so that a failure names the word that found nothing.
  for (const search of ['beginner', 'buy', 'warehouse', 'consolidate', 'shipping', 'pay', 'returns'])
    expect([search, (await content.listArticles({ locale, search })).length]).not.toEqual([search, 0]);
});

test('a version of the terms is accepted once, in either language', async () => {
  const { content, steering } = await open();
  const terms = async (locale: string) => (await content.getAgreement({ code: 'VLM-FST-007', locale }))!;
  const { id, code, versionNo, contentHash } = await terms('en-US');
  // The translation shares its id and version with the English text, so one consent covers both
  // languages.
  expect(await terms('zh-CN')).toMatchObject({ id, code, versionNo, language: 'zh-CN' });
  expect(await content.getAgreement({ code: 'VLM-CHECKOUT-PAYMENT', locale: 'zh-CN' })).toBeNull();

  const consent = { agreementId: id, agreementCode: code, agreementVersion: versionNo };
  expect(await content.getConsents()).toEqual([]);
  await content.recordConsent({ ...consent, contentHash, idempotencyKey: 'k' });
  expect(await content.getConsents()).toMatchObject([consent]);

  await steering.seed('new-terms', { code });
  expect((await terms('en-US')).versionNo).toBe(versionNo + 1);
  // Sends the old version and hash under a new key, so that the refusal concerns the outdated
  // terms and is not a repeat of the first request.
  const late = content.recordConsent({ ...consent, contentHash, idempotencyKey: 'k2' });
  await expect(late).rejects.toMatchObject({ details: { reason: 'agreement-binding-mismatch' } });
});
