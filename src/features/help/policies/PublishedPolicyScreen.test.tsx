/*
 * Checks the policy page inside a test router with a fake repository: the way from a missing
 * translation to the English text, and the refusal of documents that do not fit the request.
 */
import { act, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import type { Agreement } from '@/core/contracts/content';
import { PublishedPolicyScreen } from '@/features/help/policies/PublishedPolicyScreen';
import { press, settle } from '@/ui/testing';

const policy = {
  code: 'VLM-GEN-002',
  language: 'en-US',
  versionNo: 3,
  title: 'Terms',
  body: '# Fees\n\nPay first.',
  contentHash: 'h',
  publishedAt: '',
} as Agreement;

/**
 * A locale without an entry answers null, which stands for a policy that is not published in that
 * language.
 */
async function open(code: string, answers: Record<string, Agreement | null>) {
  const getAgreement = async ({ locale }: { locale: string }) => answers[locale] ?? null;
  await renderRouter({ index: () => <PublishedPolicyScreen code={code} repository={{ getAgreement }} /> });
  await settle();
}

test('a policy without a translation can be read in English', async () => {
  await act(() => mobileSessionStore.getState().setPreferences({ locale: 'zh-CN' }));
  await open(policy.code, { 'en-US': policy });
  screen.getByText('暂无此语言的已发布政策。');
  await press('查看英文原文');
  screen.getByText('Pay first.');
  screen.getByText('VLM-GEN-002 · v3 · English');
  screen.getByText('以下为已发布英文原文。');
  expect(screen.getByRole('heading', { name: 'Fees' })).toBeTruthy();
});

// Each case spoils one field of a good policy. The spoiled field is spread last, so 'another
// document' also replaces the code that was asked for.
test.each([
  ['another language', { language: 'en' }],
  ['another document', { code: 'VLM-PRV-033' }],
  ['no text', { body: ' \n' }],
  ['no hash', { contentHash: '' }],
])('a policy with %s is not shown', async (name, wrong) => {
  await act(() => mobileSessionStore.getState().setPreferences({ locale: 'en-US' }));
  // The page puts the code into its load key, so a code per case keeps the results of the cases
  // apart.
  const code = `VLM ${name}`;
  await open(code, { 'en-US': { ...policy, code, ...wrong } });
  expect(screen.getByText('Could not load the published policy. Try again.')).toBeTruthy();
});
