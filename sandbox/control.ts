// The sandbox's own endpoints, for tests. README.md describes them.
import { randomInt } from 'node:crypto';

import { clearFaults, planFault, release } from './faults';
import { matcher, routes, type SandboxRequest } from './router';
import { openSession } from './rules';
import { keep, reset, runScenario } from './state';
import { json } from './wire';

/**
 * One logged request, in a form that can be sent as JSON: the query is a plain object here.
 */
interface Received extends Pick<SandboxRequest, 'method' | 'path' | 'headers' | 'body'> {
  id: string;
  query: Record<string, string>;
  /** Null until the request is answered. */
  status: number | null;
}

/**
 * Both lists are in the order of arrival, oldest first.
 */
const log = keep(() => ({ requests: [] as Received[], codes: [] as { to: string; code: string }[] }));

/**
 * Returns the very object that is in the log, so a status set on it later also appears there. If a
 * query repeats a name, only the last value is kept.
 */
export function record(id: string, { method, path, query, headers, body }: SandboxRequest): Received {
  const received = { id, method, path, query: Object.fromEntries(query), headers, body, status: null };
  log.requests.push(received);
  // Drops the oldest request, so that a long run doesn't fill the memory.
  if (log.requests.length > 2000) log.requests.shift();
  return received;
}

/** Sends nothing: the code, or the link that contains it, appears in the console. */
export function sendCode(to: string, code = String(randomInt(100_000, 1_000_000)), message = `One-time code: ${code}`): string {
  // Logged here so that a test can read it from `/__sandbox/codes`. A default code has six digits,
  // 100000 to 999999, because `randomInt` excludes its upper bound.
  log.codes.push({ to, code });
  console.log(`To ${to}: ${message}`);
  return code;
}

export const controlRoutes = routes({
  'POST /__sandbox/reset': () => {
    // Planned faults are cleared by a call of their own, next to the reset of the state.
    clearFaults();
    reset();
  },

  'POST /__sandbox/seed': ({ body: { scenario, ...input } }) => json(runScenario(String(scenario), input) ?? null),

  'POST /__sandbox/sessions': ({ body }) => {
    // An empty body signs in customer 1. The id is not looked up, so a test can open a session for
    // a customer without an account.
    const customer = { id: String(body.customerId ?? '1'), displayName: String(body.displayName ?? 'Demo Customer') };
    return json({ customerId: customer.id, displayName: customer.displayName, accessToken: openSession(customer) });
  },

  'POST /__sandbox/faults': ({ body }) => planFault(body),
  'DELETE /__sandbox/faults': () => clearFaults(),
  'POST /__sandbox/release': () => json({ released: release() }),

  'GET /__sandbox/requests': ({ query }) => {
    // Without a filter, the pattern stands for any method and any path.
    const matches = matcher(query.get('request') ?? '* *');
    return json(log.requests.filter(({ method, path }) => matches(method, path)));
  },

  'GET /__sandbox/codes': ({ query }) => {
    // Null means that no recipient was given, and then all codes are returned.
    const to = query.get('to');
    return json(log.codes.filter((sent) => to === null || sent.to === to));
  },
});
