import { AsyncLocalStorage } from 'node:async_hooks';

import type { Chance } from './weather';

const phone = new AsyncLocalStorage<{ ahead: number }>();
const RightDate = Date;

/** The sandbox runs in the same process, and keeps the right time. */
export const rightTime = (): number => RightDate.now();

const phoneTime = () => rightTime() + (phone.getStore()?.ahead ?? 0);

globalThis.Date = new Proxy(RightDate, {
  construct: (_, given) => Reflect.construct(RightDate, given.length > 0 ? given : [phoneTime()]),
  get: (_, name) => (name === 'now' ? phoneTime : Reflect.get(RightDate, name)),
});

const uptime = performance.now.bind(performance);
let skipped = 0;
performance.now = () => uptime() + skipped;

/** The customer does something else for some minutes. */
export const takeABreak = (minutes: number): void => void (skipped += minutes * 60_000);

const HOUR = 3_600_000;

/** Runs a day on a phone with its own clock. */
export const onPhone = <T>(chance: Chance, day: () => Promise<T>): Promise<T> =>
  phone.run({ ahead: 0 }, () => {
    changeClock(chance);
    return day();
  });

/** The customer changes the time, mostly back. */
export function changeClock(chance: Chance): void {
  const clock = phone.getStore();
  if (clock) clock.ahead = chance.pick([-24 * HOUR, -HOUR, -HOUR / 20, 0, HOUR]);
}
