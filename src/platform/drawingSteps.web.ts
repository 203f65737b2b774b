import { unstable_forceFrameRate } from 'scheduler';

/**
 * In a browser, React stops drawing every 5 ms to handle presses. On a slow phone, that makes the start a tenth longer. In
 * long steps, a press can wait for up to a quarter of a second.
 */
export const drawInLongSteps = (long: boolean): void => unstable_forceFrameRate(long ? 4 : 0);
