/*
 * Checks how consent to the purchase terms is loaded, accepted and stored, without any screen.
 * `open` builds the consent object on a fake repository, and the tests call `load` before
 * `accept`, because accepting needs the loaded agreement. They then compare the returned boolean,
 * the state of the store and the number of repository calls.
 */
import type { Agreement, ConsentRecord } from '@/core/contracts/content';
import type { Language } from '@/core/rules/texts';
import { createPurchaseConsent } from '@/features/purchase/purchaseConsent';

const terms = { id: '9', code: 'VLM-FST-007', language: 'en-US', versionNo: 3, contentHash: 'h' } as Agreement;
const receipt = { agreementId: '9', agreementCode: 'VLM-FST-007', agreementVersion: 3 } as ConsentRecord;
/**
 * The same agreement in version 2, while the current terms are version 3.
 */
const older = { ...receipt, agreementVersion: 2 };

type Given = { customer?: string | null; language?: Language; saved?: ConsentRecord[] };

function open({ customer = '1', language = 'en', saved = [] }: Given = {}) {
  // Has terms in `en-US` only, so a Chinese customer gets them through the fallback.
  const repository = {
    getAgreement: jest.fn(async ({ locale }: { locale: string }) => (locale === 'en-US' ? terms : null)),
    getConsents: jest.fn(async () => saved),
    recordConsent: jest.fn(async () => receipt),
  };
  const consent = createPurchaseConsent({ repository, customer, language });
  return { repository, consent, state: consent.store.getState };
}

test('offers terms without a translation in English', async () => {
  const { consent, repository, state } = open({ language: 'zh' });
  await consent.load();
  expect(state()).toMatchObject({ agreement: terms, accepted: false, loading: false, error: '' });
  // Now English has none either. The error is in the customer's language, not in that of the
  // fallback.
  repository.getAgreement.mockResolvedValue(null);
  await consent.load();
  expect(state()).toMatchObject({ agreement: null, loading: false, error: '此语言的采购条款暂不可用。' });
});

test('remembers only consent to this version', async () => {
  const { consent, state } = open({ saved: [older] });
  await consent.load();
  expect(state().remembered).toBe(false);
  // The older record comes first, so the search has to go on past it to the one that matches.
  const reader = open({ saved: [older, receipt] });
  await reader.consent.load();
  expect(reader.state()).toMatchObject({ accepted: true, recorded: true, remembered: true });
});

test('stores the consent at once, and only once', async () => {
  const { consent, repository, state } = open();
  await consent.load();
  // The second call arrives while the first is still saving. It returns false and sends nothing.
  expect(await Promise.all([consent.accept(), consent.accept()])).toEqual([true, false]);
  // Unticking clears `accepted` but not `recorded`, so ticking again succeeds without another
  // request.
  consent.uncheck();
  expect(state()).toMatchObject({ accepted: false, recorded: true });
  expect(await consent.accept()).toBe(true);
  expect(repository.recordConsent).toHaveBeenCalledTimes(1);
  expect(repository.recordConsent).toHaveBeenCalledWith(expect.objectContaining({ agreementId: '9', contentHash: 'h' }));
});

test('doesn’t store the consent of a guest', async () => {
  const { consent, repository, state } = open({ customer: null });
  await consent.load();
  // A guest's consent counts on the screen only: no record is written, and none are looked up.
  expect(await consent.accept()).toBe(true);
  expect(state()).toMatchObject({ accepted: true, recorded: false });
  expect(repository.recordConsent).not.toHaveBeenCalled();
  expect(repository.getConsents).not.toHaveBeenCalled();
});

test('refuses a confirmation for another version', async () => {
  const { consent, repository, state } = open();
  await consent.load();
  // The request succeeds, but the answer is for version 2, so it doesn't prove consent to version
  // 3.
  repository.recordConsent.mockResolvedValue(older);
  expect(await consent.accept()).toBe(false);
  expect(state()).toMatchObject({ accepted: false, saving: false, error: 'Could not save your agreement. Please try again.' });
});

test('if stored consents can’t be read, the customer accepts the terms again', async () => {
  const { consent, repository, state } = open();
  // Losing the stored consents doesn't hide the terms; the customer can still read and accept
  // them. If the terms themselves fail, as below, no agreement is left to accept.
  repository.getConsents.mockRejectedValue(new Error('offline'));
  await consent.load();
  expect(state()).toMatchObject({ agreement: terms, accepted: false, error: expect.stringContaining('Could not check') });
  repository.getAgreement.mockRejectedValue(new Error('offline'));
  await consent.load();
  expect(state()).toMatchObject({ agreement: null, loading: false, error: 'Could not load procurement terms. Try again.' });
});

test('ignores answers after closing', async () => {
  const { consent, repository, state } = open();
  const late = consent.load();
  // Closes before the answers arrive. The state then stays as it was at the start, with `loading`
  // still true.
  consent.close();
  await late;
  expect(state()).toMatchObject({ agreement: null, loading: true });

  // The object can be loaded again after closing, which gives `accept` an agreement to work with.
  await consent.load();
  let answer: (record: ConsentRecord) => void = () => {};
  // Keeps the request open until `answer` is called, so that closing falls between sending and
  // confirmation. The receipt is valid, yet it no longer changes `accepted`.
  repository.recordConsent.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const accepting = consent.accept();
  consent.close();
  answer(receipt);
  expect(await accepting).toBe(false);
  expect(state()).toMatchObject({ accepted: false, saving: false });
});
