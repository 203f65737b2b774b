/*
 * Covers the help text parser and the content repository, using a scripted client that logs each
 * request. The client holds a token, so the tests can tell public reads, which must not send it,
 * from consent calls, which must. Many cases feed in incomplete or wrongly typed answers and fix
 * what they turn into: a default, a dropped row or an error. For consents, the log also proves
 * that incomplete requests never leave the client.
 */
import { envelope, pageOf, refusal, type Script, scriptedClient } from '@/backend/client/scripted';
import { createContentRepository } from '@/backend/repositories/content';
import { parseSections } from '@/backend/repositories/helpSections';

const over = (script: Script) => {
  const { client, sent } = scriptedClient(script, { getToken: () => 'token' });
  return { content: createContentRepository(client), sent };
};

// Each row pairs an article body with its sections. HTML tags may vary in case and spacing, and a
// blank paragraph still gives one empty section. In a flow block the third cell is dropped, a row
// without a title is skipped, and a heading marker is plain text. Image sources starting with two
// slashes and mailto links are left out. A tip block that is never closed runs to the end of the
// text.
test.each([
  [
    '<p>Intro</p><UL><li class="a">One</li>< li>Two &amp;lt; 3</li></ul>',
    [{ paragraphs: ['Intro'], bullets: ['One', 'Two < 3'] }],
  ],
  [' <p>&nbsp;</p> ', [{ paragraphs: [] }]],
  [
    '## Steps\r\n\r\n:::flow\nOrder | Pick | more\n| nothing\n## Pay\n:::\n### End',
    [
      {
        heading: 'Steps',
        flow: [
          { title: 'Order', description: 'Pick' },
          { title: '## Pay', description: '' },
        ],
        paragraphs: ['### End'],
      },
    ],
  ],
  [
    ':::image\n//evil.example/a.png | A\n/media/a.png | A\n:::\n:::links\nMail | mailto:a@b.c\nSite | HTTPS://a.example\n:::',
    [{ paragraphs: [], media: [{ src: '/media/a.png', alt: 'A' }], links: [{ label: 'Site', href: 'HTTPS://a.example' }] }],
  ],
  [
    ':::tip\nOne | two\n- Three',
    [
      {
        paragraphs: [],
        callouts: [
          { tone: 'tip', title: 'One', body: 'two' },
          { tone: 'tip', title: '- Three', body: '' },
        ],
      },
    ],
  ],
])('reads the article %j', (body, sections) => expect(parseSections(body)).toEqual(sections));

// Guards against a parser that scans the rest of the text again from each opening bracket: with
// 100,000 pieces that would be billions of steps. The second body tries one unfinished tag
// followed by a long run of spaces.
test.each(['<', '<br ', '<li '])('reads an article of 100,000 "%s" quickly', (piece) => {
  const start = Date.now();
  parseSections(`<p>Intro</p>${piece.repeat(100_000)}`);
  parseSections(`${piece}${' '.repeat(100_000)}x>`);
  expect(Date.now() - start).toBeLessThan(1000);
});

describe('the help centre', () => {
  const help = {
    articleId: 7,
    slug: 'pay',
    title: 'Pay',
    articleType: 'HELP',
    publishedAt: '2026-07-17T08:00:00Z',
    body: '<p>By card</p>',
  };
  const article = { articleId: 8, slug: 'about', title: 'About' };
  // The client and its log are shared by the tests of this block, so sent[0] below is the first
  // request of the first test. A test placed before it would change that.
  const { content, sent } = over({
    'GET /public/storefront/help': pageOf([help]),
    'GET /public/storefront/articles': envelope([article]),
  });

  // Both lists are requested, but article 8 must not appear while a help document exists. The date
  // is cut to its day.
  test('shows articles only if there is no help document', async () => {
    expect(await content.listArticles({ locale: 'zh' })).toMatchObject([
      { id: '7', icon: 'help-circle', publishedAt: '2026-07-17' },
    ]);
    expect(sent[0]).toMatchObject({ query: { tenantId: '000000', language: 'zh-CN', page: '1', size: '50' } });
    // The token is available, so a missing Authorization header shows that the public reads leave
    // it out on purpose.
    expect(sent.some(({ headers }) => headers.Authorization)).toBe(false);
  });

  // The term is trimmed and compared in lower case. It occurs only in the body, so the match
  // proves that parsed sections are searched too.
  test('searches in the text', async () => {
    expect(await content.listArticles({ locale: 'en', search: ' BY CARD ' })).toHaveLength(1);
    expect(await content.listArticles({ locale: 'en', search: 'cash' })).toEqual([]);
  });

  // The slug about exists only in the second list, which listArticles hides here. Id 9 is in
  // neither list, so the lookup rejects.
  test('finds both kinds of documents by slug', async () => {
    expect(await content.getArticleBySlug('about', 'en')).toMatchObject({ id: '8' });
    await expect(content.getArticle('9', 'en')).rejects.toThrow('ARTICLE_NOT_FOUND');
  });
});

test('sorts the storefront', async () => {
  // The text '9' doesn't count as a number and sorts as 0, so the order is 3, 2, 1. A missing
  // linkType is read as internal.
  const rows = [
    { id: 1, sortIndex: 2 },
    { id: 2, sortIndex: 1, linkType: 'external', referenceId: 5 },
    { id: 3, sortIndex: '9' },
  ];
  const { content, sent } = over({ 'GET /public/storefront/recommendations': envelope(rows) });
  const found = await content.getRecommendations({ locale: 'en', slot: 'HOME_STORIES' });
  expect(found).toMatchObject([
    { id: '3' },
    { id: '2', linkType: 'external', referenceId: '5' },
    { id: '1', linkType: 'internal' },
  ]);
  expect(sent[0]?.query).toEqual({ tenantId: '000000', slot: 'HOME_STORIES', language: 'en-US' });
});

test('requests an agreement in the reader’s language', async () => {
  // The word yes is not accepted as a flag, so requiresReacceptance must come out false.
  const answer = { agreementId: 12, code: 'VLM-FST-007', versionNo: 3, contentHash: 'h', requiresReacceptance: 'yes' };
  const { content, sent } = over({
    'GET /public/agreements/VLM-FST-007': envelope(answer),
    'GET /public/agreements/NONE': envelope(null),
  });
  const found = await content.getAgreement({ code: 'VLM-FST-007', locale: 'zh-CN' });
  expect(found).toMatchObject({ id: '12', versionNo: 3, requiresReacceptance: false });
  // The agreement's locale is already a full language tag and must be sent unchanged.
  expect(sent[0]?.query.language).toBe('zh-CN');
  expect(await content.getAgreement({ code: 'NONE', locale: 'en-US' })).toBeNull();
  await expect(content.getAgreement({ code: '..', locale: 'en-US' })).rejects.toThrow('INVALID_DURABLE_ID');
});

// The navigation arrives as JSON text. It counts only if all three lists are there; otherwise the
// default with empty groups is used, as in the second and third rows.
test.each([
  ['{"groups":[1],"footerGroups":[],"bottomLinks":[]}', [1]],
  ['{"groups":[1]}', []],
  ['not JSON', []],
])('accepts a directory with the navigation %s', async (navigationPayload, groups) => {
  const { content } = over({ 'GET /public/content-center/directory': envelope({ navigationPayload }) });
  const directory = await content.getContentDirectory({ locale: 'en' });
  expect(directory).toMatchObject({ documents: [], navigation: { groups }, resolvedLanguage: 'en-US' });
});

describe('consents', () => {
  // The date comes as an array of year, month and day, and the expected text has midnight added.
  const given = { id: 1, agreementId: 12, agreementCode: 'A', agreementVersion: 3, action: 'ACCEPT', consentedAt: [2026, 7, 5] };
  const request = { agreementId: ' 12 ', agreementCode: 'A', agreementVersion: 3, contentHash: 'h', idempotencyKey: 'k' };

  test('have a date and a version', async () => {
    // Only the first row survives: the second is a withdrawal, and the third has its version as
    // text, which is not taken as a number.
    const rows = [given, { ...given, action: 'WITHDRAW' }, { ...given, agreementVersion: '3' }];
    const { content } = over({ 'GET /client/storefront/consents': envelope(rows) });
    expect(await content.getConsents()).toEqual([
      { id: '1', agreementId: '12', agreementCode: 'A', agreementVersion: 3, consentedAt: '2026-07-05T00:00:00' },
    ]);
    // A null answer must be an error, because an empty list would say that the customer has
    // accepted nothing.
    const broken = over({ 'GET /client/storefront/consents': envelope(null) }).content;
    await expect(broken.getConsents()).rejects.toMatchObject({ details: { reason: 'invalid-response' } });
  });

  test('are saved only if the confirmation is for the same text', async () => {
    // The answer leaves out agreementId, so the receipt takes the id that was sent, trimmed from '
    // 12 ' to 12.
    const { content, sent } = over({ 'POST /client/storefront/consents': envelope({ ...given, agreementId: null }) });
    expect(await content.recordConsent(request)).toMatchObject({ id: '1', agreementId: '12' });
    expect(sent).toMatchObject([{ body: { agreementId: '12' }, headers: { Authorization: 'Bearer token' } }]);
    // The answer confirms version 3 while version 2 was asked for, so the call must reject
    // although the request went through.
    await expect(content.recordConsent({ ...request, agreementVersion: 2 })).rejects.toMatchObject({
      details: { reason: 'agreement-binding-mismatch' },
    });
  });

  // Each change spoils one field: a leading zero, a blank code, version zero, an empty hash. All
  // four give the same reason, and the log must stay empty.
  test.each([{ agreementId: '012' }, { agreementCode: ' ' }, { agreementVersion: 0 }, { contentHash: '' }])(
    'are not sent with %j',
    async (change) => {
      const { content, sent } = over({ '*': refusal(500) });
      await expect(content.recordConsent({ ...request, ...change })).rejects.toMatchObject({
        details: { reason: 'missing-agreement-id' },
      });
      expect(sent).toEqual([]);
    },
  );
});
