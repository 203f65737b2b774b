/*
 * Checks when `drawnLater` mounts Home below a page opened by a link: after loading ends, on going
 * back, or after the longest wait. Each test holds back the page's answer and moves the time on
 * with `settle`.
 */
import { act, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Stack } from 'expo-router/stack';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { drawnLater } from '@/shell/drawnLater';
import { useLoad } from '@/ui/hooks/useLoad';
import { settle } from '@/ui/testing';

const Home = drawnLater(() => <Text>Home</Text>);
/**
 * Home lies below another page, where a normal query could skip it as hidden.
 */
const isHomeDrawn = () => screen.queryByText('Home', { includeHiddenElements: true }) !== null;

/** Opens a page by a link. The test answers its request. */
async function openLink() {
  // Replaced once `load` runs, so `answer` must be read at the time of the call.
  let answer = (_text: string) => {};
  const load = () => new Promise<string>((resolve) => (answer = resolve));
  const Page = () => <Text>{useLoad(['page'], load).data ?? 'Loading'}</Text>;
  // The anchor puts Home below the linked page.
  const layout = { default: () => <Stack />, unstable_settings: { anchor: 'index' } };
  await renderRouter({ _layout: layout, index: Home, page: Page }, { initialUrl: '/page' });
  await settle();
  return { answer: (text: string) => act(async () => answer(text)) };
}

test('Home is drawn when the page that a link opened has shown its content', async () => {
  const { answer } = await openLink();
  // Longer than the quiet time of 500 ms but shorter than the limit of 5000 ms, so only the open
  // request holds Home back.
  await settle(2000);
  expect(isHomeDrawn()).toBe(false);
  await answer('Content');
  await settle(1000);
  expect(isHomeDrawn()).toBe(true);
});

test('back finds Home at once, also while the page is still loading', async () => {
  await openLink();
  expect(isHomeDrawn()).toBe(false);
  await act(async () => router.back());
  expect(screen.getByText('Home')).toBeOnTheScreen();
});

test('Home is also drawn when the page gets no answer', async () => {
  await openLink();
  await settle(6000);
  expect(isHomeDrawn()).toBe(true);
});
