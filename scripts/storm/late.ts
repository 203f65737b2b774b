import type { Day } from './day';

export const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Presses once or twice. False if the customer doesn't wait for the answer: they leave the page, or the app ends. */
export async function pressAndWait({ chance }: Pick<Day, 'chance'>, press: () => Promise<unknown>): Promise<boolean> {
  const presses = Array.from({ length: chance.happens(0.3) ? 2 : 1 }, press);
  if (chance.happens(0.15)) {
    await pause(chance.below(10));
    return false;
  }
  await Promise.all(presses);
  return true;
}

/** A connection on which some answers come late. Some commands run only after the app has given up waiting for them. */
export const runningLate = (transport: typeof fetch, { chance, log }: Day): typeof fetch =>
  async function send(url, init): Promise<Response> {
    if (chance.happens(0.1)) await pause(chance.below(15));
    if (init?.method !== 'POST' || !chance.happens(0.05)) return transport(url, init);
    log('-- the next command runs late');
    setTimeout(() => void transport(url, init).catch(() => {}), chance.below(30));
    throw new TypeError('Network request failed');
  };
