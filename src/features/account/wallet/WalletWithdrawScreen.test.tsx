/*
 * Checks when the withdrawal page mentions money in the other currency. The customer uses USD, and
 * the CNY wallet has frozen money in both cases but available money in just one.
 */
import { screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import { WalletWithdrawScreen } from '@/features/account/wallet/WalletWithdrawScreen';
import { settle } from '@/ui/testing';

test.each([
  [
    'names only what is available in the other currency',
    50600,
    ['You also have ¥506.00. To withdraw it, choose CNY as the currency in Settings.'],
  ],
  ['doesn’t name the other currency when all of it is frozen', 0, []],
])('the page %s', async (_, availableMinor, expected) => {
  mobileSessionStore.setState({ hasHydrated: true, customerId: '1', currency: 'USD', currencyPreferenceSet: true });
  const balances = new Map([['CNY', { availableMinor, frozenMinor: 6000, currency: 'CNY' }]]);
  const repository = {
    // Only CNY is in the map; any other currency gets 10000 available, the $100.00 expected below.
    getSummary: async (currency = 'USD') => balances.get(currency) ?? { availableMinor: 10000, frozenMinor: 0, currency },
    listWithdrawals: async () => [],
    withdraw: async () => Promise.reject(new Error('unused')),
  };
  await renderRouter({ index: () => <WalletWithdrawScreen repository={repository} /> });
  await settle();
  // Proves that the balance has loaded. Without it, the case that expects no text would also pass
  // on a page still loading.
  screen.getByText('Available $100.00');
  expect(screen.queryAllByText(/^You also have/).map(({ props }) => props.children)).toEqual(expected);
});
