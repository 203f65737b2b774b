/** The part of React that decides when to draw. It has no types of its own. */
declare module 'scheduler' {
  /** 0 stands for the normal rate. */
  export function unstable_forceFrameRate(framesPerSecond: number): void;
}
