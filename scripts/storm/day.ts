import type { Chance } from './weather';

/** Simulates one customer, and throws when the result is wrong. `log` records what they do, to find the cause. */
export type Storm = (day: Day) => Promise<void>;

export type Day = {
  chance: Chance;
  session: { customerId: string; accessToken: string };
  url: string;
  /** Sends the app's requests to the backend. */
  transport: typeof fetch;
  log(event: string): void;
};
