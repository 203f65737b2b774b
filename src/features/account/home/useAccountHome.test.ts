/*
 * Runs the account home hook with stub repositories and the app's session store, to check which
 * failures count as an error and what stays visible after the session ends. A helper signs a
 * customer in, renders the hook and waits until nothing loads, so a test starts from a settled
 * page. The store is shared by the tests, so the helper sets it again before each render.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { mobileSessionStore } from '@/backend/app/session';
import type { AccountHomeRepository } from '@/core/contracts/accountHome';
import { type AccountRepositories, useAccountHome } from '@/features/account/home/useAccountHome';

const answer = async () => 5;
const refuse = () => Promise.reject(new Error('refused'));

/**
 * Pass `refuse` to make the unread count fail while everything else still loads.
 */
async function open(unread = answer) {
  mobileSessionStore.setState({ hasHydrated: true, customerId: '1', currency: 'USD', currencyPreferenceSet: true });
  const repositories = {
    account: { getProfile: async () => ({ displayName: 'Ann' }) },
    // the wallet has only the customer's own currency
    wallet: { getSummary: (currency?: string) => (currency ? refuse() : answer()), getAvailableCouponCount: answer },
    memberActivity: { listViews: async () => [] },
  } as unknown as AccountRepositories;
  const home = { affiliate: answer, membership: answer, domestic: answer, international: answer, activityCounts: answer, unread };
  const { result } = await renderHook(() => useAccountHome(repositories, home as unknown as AccountHomeRepository));
  await waitFor(() => expect(result.current.loading).toBe(false));
  return result;
}

test('a wallet with one currency is no error', async () => {
  const page = await open();
  expect(page.current).toMatchObject({ failed: false, data: { wallet: 5, otherWallet: undefined } });
});

test('after the end of the session, the page shows neither old values nor an error', async () => {
  const page = await open(refuse);
  expect(page.current).toMatchObject({ failed: true, data: { wallet: 5 } });
  // The hook itself isn't rendered again by the test, so the store has to cause the change.
  await act(async () => mobileSessionStore.setState({ customerId: null, ended: { customerId: '1' } }));
  expect(page.current).toMatchObject({ failed: false, loading: false, data: {} });
  // An empty object matches any object above, so the wallet needs a check of its own.
  expect(page.current.data.wallet).toBeUndefined();
});
