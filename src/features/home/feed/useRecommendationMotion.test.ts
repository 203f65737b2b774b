/*
 * Runs the hook with animations that end only when a test says so, which makes the time during a
 * slide testable. `open` plays the part of the parent component: it records the tabs that the hook
 * reports and passes them back as `selected`. The tests then look at the recorded tabs and at
 * `transition`, which is set only while old products are on their way out.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Animated } from 'react-native';
import type { RecommendationTab } from './recommendationSwipe';
import { useRecommendationMotion } from './useRecommendationMotion';

/** Animations run until the test ends them. */
const running: ((result: { finished: boolean }) => void)[] = [];
beforeEach(() => {
  running.length = 0;
  jest.spyOn(Animated, 'parallel').mockImplementation(
    () =>
      ({
        // Starting a slide only stores its end callback. A test calls it to let the slide finish.
        start: (onEnd) => onEnd && running.push(onEnd),
        stop() {},
        reset() {},
      }) as Animated.CompositeAnimation,
  );
});

async function open(enabled = true) {
  const chosen: RecommendationTab[] = [];
  const { result, rerender } = await renderHook(
    (props: { selected: RecommendationTab; enabled: boolean }) =>
      useRecommendationMotion({
        ...props,
        width: 400,
        onSelect: (tab) => chosen.push(tab),
        snapshot: () => ({ top: 0, content: null }),
      }),
    { initialProps: { selected: 'New Arrivals', enabled } },
  );
  // Renders again only if the hook reported the tab. A tab that waits for the end of a slide must
  // not become `selected` yet.
  const choose = async (tab: RecommendationTab) => {
    const before = chosen.length;
    await act(async () => result.current.select(tab));
    if (chosen.length > before) await rerender({ selected: tab, enabled });
  };
  return { chosen, result, rerender, choose };
}

test('only the last tab that was chosen during a slide opens', async () => {
  const { chosen, choose, result } = await open();
  await choose('Best Seller');
  await choose('Selection');
  await choose('Feature');
  expect(chosen).toEqual(['Best Seller']);
  // Ends the first slide. The hook then selects the waiting "Feature" itself, and "Selection" is
  // never reported because it was overwritten.
  await act(async () => running.shift()?.({ finished: true }));
  expect(chosen).toEqual(['Best Seller', 'Feature']);
  expect(result.current.transition).toMatchObject({ direction: 1 });
});

test('a slide ends when something covers the page', async () => {
  const { chosen, choose, result, rerender } = await open();
  await choose('Feature');
  await choose('Selection');
  // Switching `enabled` changes the hook's `setting`, which drops both the running slide and the
  // waiting "Selection".
  await rerender({ selected: 'Feature', enabled: false });
  expect(result.current.transition).toBeUndefined();
  expect(chosen).toEqual(['Feature']);
  // after closing it again, the old products must not stay above the page
  await rerender({ selected: 'Feature', enabled: true });
  // The setting is now the same as when the slide began, so the transition must have been removed
  // and not just hidden.
  expect(result.current.transition).toBeUndefined();
});

test('without animations, a tab changes at once', async () => {
  const { chosen, choose, result } = await open(false);
  await choose('Selection');
  expect(chosen).toEqual(['Selection']);
  expect(result.current.transition).toBeUndefined();
});
