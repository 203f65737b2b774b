/*
 * Checks that a warehouse number never passes from one customer to the next, even if it arrives
 * late. The answers are held back and given by hand, so the test decides their order.
 */
import { act, screen, within } from '@testing-library/react-native';
import { router, Slot } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { mobileSessionStore } from '@/backend/app/session';
import { VelmoraConnectedNavigation } from '@/ui/navigation/VelmoraConnectedNavigation';

/**
 * Gives the badge's raw content, a number or the dots, and undefined when there is no badge.
 */
const badge = (tab: string) => within(screen.getByRole('tab', { name: tab })).queryByText(/./)?.props.children;
const signIn = (customerId: string) =>
  act(() => mobileSessionStore.getState().signIn({ signIn: async () => ({ sessionId: customerId, displayName: '' }) }, {}));

test('the number of the warehouse is shown only to the customer for whom it was loaded', async () => {
  const answers: ((count: number) => void)[] = [];
  const warehouse = { getReadyToPackCount: () => new Promise<number>((resolve) => answers.push(resolve)) };
  const answer = (question: number, count: number) => act(async () => answers[question]?.(count));
  const layout = () => (
    <>
      <Slot />
      <VelmoraConnectedNavigation warehouse={warehouse as never} />
    </>
  );
  await renderRouter({ _layout: layout, index: () => null, orders: () => null }, { initialUrl: '/' });
  // Nobody is signed in yet, so nothing may be asked.
  expect(answers).toHaveLength(0);

  await signIn('ann');
  await answer(0, 12);
  expect(badge('仓库')).toBe(12);

  await act(() => router.push('/orders' as never));
  await signIn('ben');
  expect(badge('仓库')).toBeUndefined();
  // Question 1 was asked for ann on the orders page. Her answer comes after ben's sign-in and must
  // be dropped.
  await answer(1, 13);
  expect(badge('仓库')).toBeUndefined();
  await answer(2, 100);
  expect(badge('仓库')).toBe('……');
});
