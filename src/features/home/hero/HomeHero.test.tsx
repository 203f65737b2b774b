/*
 * Tests the carousel's timing with fake timers, reading the current slide from the selected dot.
 * The mascot's load and error events are sent by hand, because the countdown waits for them.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { HomeHero } from './HomeHero';

jest.useFakeTimers();

const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
const slide = () => screen.getByRole('tab', { selected: true }).props.accessibilityLabel;
const mascot = (event: 'load' | 'error') => fireEvent(screen.getByTestId('home-hero-animation'), event, { nativeEvent: {} });

async function open(visible = true) {
  await render(<HomeHero visible={visible} />);
  // There is no real layout in a test, so the width is reported by hand.
  await fireEvent(screen.getByTestId('home-hero'), 'layout', { nativeEvent: { layout: { width: 386, height: 260 } } });
}

test('changes the slide after four seconds, without the time of a touch', async () => {
  await open();
  // Nothing moves yet, since the mascot hasn't loaded.
  await pass(9000);
  expect(slide()).toBe('Banner: Shop China');

  await mascot('load');
  await pass(2500);
  const carousel = screen.getByTestId('home-hero-carousel');
  await fireEvent(carousel, 'touchStart');
  await pass(9000);
  await fireEvent(carousel, 'touchEnd');
  // 2500 before the touch and 1499 after it make 3999, one short of the four seconds. The 9000
  // during the touch don't count.
  await pass(1499);
  expect(slide()).toBe('Banner: Shop China');
  await pass(1);
  expect(slide()).toBe('Banner: Quality Control');
});

test('continues when a mascot can’t be loaded, and shows the first slide after the last one', async () => {
  await open();
  await fireEvent.press(screen.getByRole('tab', { name: 'Banner: Ship Worldwide' }));
  // An error starts the countdown just as loading does.
  await mascot('error');
  await pass(4000);
  expect(slide()).toBe('Banner: Shop China');
});

test('doesn’t move while it is hidden', async () => {
  await open(false);
  await mascot('load');
  // Even with a loaded mascot, no time passes while hidden.
  await pass(9000);
  expect(slide()).toBe('Banner: Shop China');
});
