/** The part of React that decides when to draw. It has no types of its own. */
declare module 'scheduler' {
  /** 0 stands for the normal rate. */
  export function unstable_forceFrameRate(framesPerSecond: number): void;
  /** Runs after everything that React still has to draw. */
  export const unstable_IdlePriority: number;
  export function unstable_scheduleCallback(priority: number, run: () => void): unknown;
}
