/*
 * Checks help articles, storefront texts and consents with a wait that ends at once. Each test
 * opens its own repository, because the consents live inside it.
 */
import { createContentRepository } from '@/backend/mock/content';

const open = () => createContentRepository(async () => {});

test.each([
  ['en', 'WORKFLOW', 10],
  ['en', ' customs ', 1],
  ['zh', '运费', 1],
  ['en', '', 10],
] as const)('articles in %s about %j', async (locale, search, count) => {
  expect(await open().listArticles({ locale, search })).toHaveLength(count);
});

test('the contact page can be opened, but isn’t in the list', async () => {
  const content = open();
  expect(await content.getArticleBySlug('contact', 'zh')).toMatchObject({ title: '联系我们' });
  // Only the lookup by slug includes the contact page; the lookup by id searches the same articles
  // as the list.
  await expect(content.getArticle('contact', 'en')).rejects.toThrow('ARTICLE_NOT_FOUND');
});

test('the storefront has texts in both languages', async () => {
  const content = open();
  const heroes = await content.getBanners({ locale: 'zh', position: 'home_hero' });
  expect(heroes.map(({ title }) => title)).toEqual(['从中国购物，运往全球', '合并包裹，节省运费']);
  expect(await content.getRecommendations({ locale: 'en', slot: 'OTHER' })).toEqual([]);
  expect((await content.getAnnouncements({ locale: 'en' })).map(({ priority }) => priority)).toEqual([10, 5]);
});

test('a customer can accept only a published version', async () => {
  const content = open();
  // Agreements are matched by their exact language, so 'en-US' gives null instead of falling back
  // to another one.
  expect(await content.getAgreement({ code: 'MASTER_TERMS', locale: 'en-US' })).toBeNull();
  const privacy = (await content.getAgreement({ code: 'PRIVACY_POLICY', locale: 'zh' }))!;
  const consent = {
    agreementId: privacy.id,
    agreementCode: privacy.code,
    agreementVersion: privacy.versionNo,
    contentHash: privacy.contentHash,
    idempotencyKey: 'key',
  };
  // The published version is 3. Both refusals use the key of the later success, so they also show
  // that a failure doesn't occupy the key.
  await expect(content.recordConsent({ ...consent, agreementVersion: 2 })).rejects.toThrow('AGREEMENT_BINDING_MISMATCH');
  await expect(content.recordConsent({ ...consent, agreementId: '1' })).rejects.toThrow('AGREEMENT_NOT_FOUND');
  const recorded = await content.recordConsent(consent);
  expect(recorded).toMatchObject({ id: 'consent_001', agreementVersion: 3, consentedAt: '2026-07-20T03:01:00.000Z' });
  // A repeated key must not add a second consent, as the next line checks.
  await content.recordConsent(consent);
  expect(await content.getConsents()).toEqual([recorded]);
});
