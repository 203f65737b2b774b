import type { Steering } from '../../tests/support/steering';
import { changeClock, takeABreak } from './clock';
import { pause } from './late';

/** Random choices that can be repeated: the same seed gives the same choices. */
export function createChance(seed: number) {
  let state = seed;
  function next(): number {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }
  const below = (limit: number) => Math.floor(next() * limit);
  return {
    below,
    happens: (share: number) => next() < share,
    pick<T>(choices: readonly T[]): T {
      if (choices.length === 0) throw new Error('There is nothing to choose from');
      return choices[below(choices.length)] as T;
    },
  };
}

export type Chance = ReturnType<typeof createChance>;

type Request = () => Promise<Response>;

const broken = (status: number, body: unknown = '<h1>Bad gateway</h1>') =>
  new Response(typeof body === 'string' ? body : JSON.stringify(body), { status });

/** Without a key, no app can prevent that a command which runs so late creates something twice. */
const hasKey = ({ headers, body }: RequestInit) =>
  /idempotency-?key|requestKey|businessReference|mutationId/i.test(JSON.stringify([headers, body]));

/** What can happen to a request. In the faults that call `send`, the backend runs the command, whatever the app hears. */
const FAULTS: Record<string, (send: Request, sendSlowly: Request) => Promise<Response>> = {
  'never arrives': () => Promise.reject(new TypeError('Network request failed')),
  'its answer is lost': (send) => send().then(() => Promise.reject(new TypeError('Network request failed'))),
  'a restart refuses it': async () => broken(503, { code: 503, msg: 'Starting', data: null }),
  'a gateway replaces its answer': (send) => send().then(() => broken(502)),
  'a crash follows it': (send) => send().then(() => broken(500, { code: 'internal_error', message: 'Something went wrong.' })),
  'its answer is empty': (send) => send().then((answer) => (answer.ok ? broken(200, '') : answer)),
};

const FAULTS_WHILE_IT_RUNS: typeof FAULTS = {
  'a gateway gives up': (_, sendSlowly) => Promise.race([sendSlowly(), pause(5)]).then(() => broken(504)),
  async 'Android sends it again'(send, sendSlowly) {
    await Promise.race([sendSlowly(), pause(5)]);
    const answer = await send();
    return new Response(answer.body, { status: answer.status, headers: { 'x-sent-again': '1' } });
  },
};

/** A connection on which this share of requests fails at first. Later all of them work. */
export function createWeather(chance: Chance, share: number, steering: Steering) {
  const log: string[] = [];
  let language = 'en';
  let slow = 0;
  const transport = async (url: unknown, init: RequestInit = {}) => {
    const faults = Object.entries(FAULTS);
    if (hasKey(init)) faults.push(chance.pick(Object.entries(FAULTS_WHILE_IT_RUNS)));
    const [name, fault] = chance.happens(share / (1 + log.length / 500)) ? chance.pick(faults) : ['arrives'];
    log.push(`${nameOf(url, init)}: ${name}`);
    if (chance.happens(0.02)) changeClock(chance);
    // in the settings of the app, in the middle of everything
    if (chance.happens(0.05)) language = language === 'en' ? 'zh' : 'en';
    const headers = { 'accept-language': language, ...(init.headers as Record<string, string>) };
    const send = () => fetch(String(url), { ...init, headers });
    const sendSlowly = () => {
      const request = `${init.method} ${new URL(String(url)).pathname}`;
      const answer = steering.fault({ request, busy: 40 }).then(send);
      // another request can be the slow one, if it arrives first
      slow += 1;
      void Promise.allSettled([answer, pause(100)]).then(() => (slow -= 1));
      return answer;
    };
    if (fault) return fault(send, sendSlowly);
    if (slow === 0 && chance.happens(0.05)) {
      log.push('-- three minutes have passed, and no command takes so long');
      takeABreak(3);
    }
    return send();
  };
  return { transport: transport as typeof fetch, log, isSlow: () => slow > 0 };
}

type Tools = { chance: Chance; log(event: string): void };

/** Some commands always fail on the backend, however often they are sent. */
export function alwaysRefusingSome(transport: typeof fetch, { chance, log }: Tools): typeof fetch {
  const refused = new Set<string>();
  return (async (url: unknown, init: RequestInit = {}) => {
    const name = nameOf(url, init);
    if (init.body && chance.happens(0.03)) refused.add(name);
    if (!refused.has(name)) return transport(String(url), init);
    log(`${name}: refused for ever`);
    return broken(500);
  }) as typeof fetch;
}

/** Some commands reach the backend only after the app has given up on them, and after it has sent others. */
export function arrivingLate(transport: typeof fetch, { chance, log }: Tools) {
  const onTheWay = new Set<Promise<unknown>>();
  const late = async (url: unknown, init: RequestInit = {}) => {
    if (!init.body || !chance.happens(0.1)) return transport(String(url), init);
    log(`${nameOf(url, init)}: arrives late`);
    const wait = chance.below(20);
    const arrival = new Promise((resolve) => setTimeout(resolve, wait)).then(() => fetch(String(url), init));
    // after the last day, the backend has stopped
    onTheWay.add(arrival.catch(() => {}));
    throw new TypeError('Network request failed');
  };
  return { transport: late as typeof fetch, allArrived: () => Promise.all(onTheWay) };
}

const nameOf = (url: unknown, { method, body }: RequestInit) =>
  `${method} ${new URL(String(url)).pathname} ${typeof body === 'string' ? body : ''}`;
