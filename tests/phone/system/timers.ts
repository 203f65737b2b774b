/*
 * Turns the app's timers, frame requests and idle callbacks into plans on one shared clock, and
 * runs every callback inside the engine's guard. Microtasks alone bypass the clock and wait in the
 * host's own queue.
 */
import type { Clock } from './clock';
import type { Engine } from './engine';

type Work = (...input: unknown[]) => void;

/** Everything with which the app does something later. */
export function createTimers(clock: Clock, { guard }: Engine) {
  // The first call fixes whether the timer repeats; the function it returns keeps extra arguments
  // and passes them on at every run.
  const timer =
    (repeats: boolean) =>
    (run: Work, delay?: number, ...input: unknown[]) =>
      clock.plan(() => guard(() => run(...input)), delay, repeats);
  // The time is read when the frame runs, not when it is requested.
  const frame = (run: Work) => clock.plan(() => guard(() => run(clock.now())), 16);
  const idle = (run: Work) => clock.plan(() => guard(() => run({ didTimeout: false, timeRemaining: () => 50 })));

  return {
    globals: {
      setTimeout: timer(false),
      setInterval: timer(true),
      requestAnimationFrame: frame,
      clearTimeout: clock.cancel,
      clearInterval: clock.cancel,
      cancelAnimationFrame: clock.cancel,
    },
    /** React Native takes the others from these modules. */
    modules: {
      NativeMicrotasksCxx: { queueMicrotask: (run: Work) => queueMicrotask(() => guard(run)) },
      NativeIdleCallbacksCxx: { requestIdleCallback: idle, cancelIdleCallback: clock.cancel },
      NativePerformanceCxx: { now: clock.now },
    },
  };
}
