/*
 * Tests the terms with a repository that answers when a test tells it to, so that answers can
 * arrive in a chosen order. Each test starts a load, releases its answer, waits for the load, and
 * then tries to accept.
 */
import type { Agreement } from '@/core/contracts/content';
import { createTermsAcceptance } from '@/features/agreements/termsAcceptance';

const published = (fields: Partial<Agreement> = {}) =>
  ({ code: 'VLM-CHECKOUT-TERMS', body: 'Text', contentHash: 'h', language: 'en-US', ...fields }) as Agreement;

/** Answers each language when told to. */
function open(language: 'en' | 'zh' = 'en') {
  // Holds the `resolve` of each waiting request by its locale; a second request for the same
  // locale replaces the first.
  const answers = new Map<string, (agreement: Agreement | null) => void>();
  const getAgreement = ({ locale }: { locale: string }) =>
    new Promise<Agreement | null>((resolve) => void answers.set(locale, resolve));
  const terms = createTermsAcceptance({ getAgreement }, language);
  // An answer for a locale that nobody has asked for is dropped, so call `load` first, or the load
  // would wait forever.
  return { terms, answer: (locale: string, agreement: Agreement | null) => answers.get(locale)?.(agreement) };
}

test('when the customer has opened the English text, a late Chinese one is ignored, and the English one is accepted', async () => {
  const { terms, answer } = open('zh');
  // The first load asks for `zh-CN`, the default for 'zh'. The second begins later, which makes
  // the first one outdated.
  const loads = [terms.load(), terms.load('en-US')];
  answer('en-US', published());
  answer('zh-CN', published({ language: 'zh-CN' }));
  await Promise.all(loads);
  const save = jest.fn();
  expect(await terms.accept(save)).toBe(true);
  expect(save).toHaveBeenCalledWith(expect.objectContaining({ language: 'en-US' }));
});

test.each([
  ['no document', null],
  ['a blank one', published({ body: ' \n' })],
  ['one without a hash', published({ contentHash: '' })],
  ['another document', published({ code: 'VLM-CHECKOUT-PAYMENT' })],
])('refuses to accept %s', async (_, agreement) => {
  const { terms, answer } = open();
  const load = terms.load();
  answer('en-US', agreement);
  await load;
  expect(await terms.accept(() => {})).toBe(false);
  expect(terms.store.getState().message).toBe('Terms are unavailable in this language.');
});

test('if the consent can’t be saved, the terms stay open', async () => {
  const { terms, answer } = open();
  const load = terms.load();
  answer('en-US', published());
  await load;
  expect(await terms.accept(() => Promise.reject(new Error()))).toBe(false);
  expect(terms.store.getState()).toMatchObject({ busy: false, message: 'Could not save your agreement. Try again.' });
  // A second try works without another load, because the failed save kept the agreement and
  // cleared `busy`.
  expect(await terms.accept(() => 'saved')).toBe(true);
});
