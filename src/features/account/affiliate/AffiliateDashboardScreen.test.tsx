/*
 * Types an amount into the withdrawal form, lets the customer return while loading fails, and then
 * closes and opens the form to see whether the amount is still there.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import type { AffiliateDashboard } from '@/core/contracts/affiliate';
import { AffiliateDashboardScreen } from '@/features/account/affiliate/AffiliateDashboardScreen';
import { press, settle, watchApp } from '@/ui/testing';

test('a half-typed withdrawal stays when the customer closes it, or returns with a bad connection', async () => {
  mobileSessionStore.setState({ hasHydrated: true, customerId: '1', locale: 'en-US' });
  const { returnAfter } = watchApp();
  const dashboard = { referralCode: '', referralUrl: '', level: 'starter', availableCommissionMinor: 900 } as AffiliateDashboard;
  const getDashboard = jest.fn(async () => dashboard);
  const repository = { getDashboard, listCommissions: async () => [], requestWithdrawal: jest.fn() };
  await renderRouter({ index: () => <AffiliateDashboardScreen repository={repository} /> });
  await settle();
  await press('Withdraw commission');
  await fireEvent.changeText(screen.getByLabelText('Withdrawal amount'), '7.5');
  // Loading fails from here on. If the failure took the place of the page, the button pressed next
  // would be gone.
  getDashboard.mockRejectedValue(new Error('offline'));
  await returnAfter(600_000);
  await settle();
  // The first press closes the form and the second opens it again. The field is a new one then, so
  // its text must come from the screen.
  await press('Withdraw commission');
  await press('Withdraw commission');
  expect(screen.getByLabelText('Withdrawal amount').props.value).toBe('7.5');
});
