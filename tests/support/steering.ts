/*
 * Turns the controls of a running sandbox into functions that each send one HTTP request below
 * `/__sandbox/`. They share `ask`, which returns the parsed answer, or throws with the answer's
 * text when the status isn't 2xx. Nothing is kept here between calls, so two objects for the same
 * `url` steer the same sandbox.
 */
import type { Fault } from '../../sandbox/faults';

type Received = { method: string; path: string; query: Record<string, string>; body: unknown; status: number | null };

export type Steering = ReturnType<typeof createSteering>;

/** The endpoints of sandbox/README.md as functions. */
export function createSteering(url: string) {
  async function ask<T>(method: string, path: string, body?: unknown): Promise<T> {
    const headers = { 'content-type': 'application/json' };
    // Without a `body`, `JSON.stringify` gives undefined and nothing is sent; `fetch` would reject
    // a GET that has one.
    const response = await fetch(`${url}/__sandbox/${path}`, { method, headers, body: JSON.stringify(body) });
    const text = await response.text();
    if (!response.ok) throw new Error(`The sandbox refused ${method} ${path}: ${text}`);
    // An empty answer becomes null, because `JSON.parse('')` would throw.
    return JSON.parse(text || 'null');
  }
  // `query('to', 'a b')` gives `?to=a+b`; without a value, the path stays as it is.
  const query = (name: string, value?: string) => (value ? `?${new URLSearchParams({ [name]: value })}` : '');

  return {
    reset: () => ask<void>('POST', 'reset', {}),
    seed: (scenario: string, input: object = {}) => ask<unknown>('POST', 'seed', { scenario, ...input }),
    signIn: (customerId: string, displayName: string) =>
      ask<{ customerId: string; displayName: string; accessToken: string }>('POST', 'sessions', { customerId, displayName }),
    /** `fault({ request: 'GET /client/orders/*', status: 503 })` */
    fault: (fault: Fault) => ask<void>('POST', 'faults', fault),
    clearFaults: () => ask<void>('DELETE', 'faults'),
    release: () => ask<void>('POST', 'release', {}),
    requests: (request?: string) => ask<Received[]>('GET', `requests${query('request', request)}`),
    /** The answer to the last security check. */
    puzzle: () => ask<{ positionX: number }>('GET', 'puzzle'),
    codes: (to?: string) => ask<{ to: string; code: string }[]>('GET', `codes${query('to', to)}`),
  };
}
