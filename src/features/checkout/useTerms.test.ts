/*
 * Checks that an acceptance belongs to one version of the terms: after a reload brings a different
 * content hash, the tick is gone without anyone removing it.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { Agreement } from '@/core/contracts/content';
import { CHECKOUT_POLICY_CODES } from '@/features/agreements/published';
import { useTerms } from '@/features/checkout/useTerms';

test('new terms need a new tick', async () => {
  let contentHash = 'old';
  // Reads contentHash at each call, so assigning a new value below acts like publishing new terms.
  const getAgreement = async () => ({ code: CHECKOUT_POLICY_CODES.terms, body: 'Text', contentHash }) as Agreement;
  const { result } = await renderHook(() => useTerms({ getAgreement }));
  await waitFor(() => expect(result.current.agreement).toBeDefined());
  await act(async () => result.current.accept(true));
  expect(result.current.isAccepted).toBe(true);
  contentHash = 'new';
  await act(async () => result.current.reload());
  await waitFor(() => expect(result.current.agreement?.contentHash).toBe('new'));
  expect(result.current.isAccepted).toBe(false);
});
