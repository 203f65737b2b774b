import { isAppError } from '@/backend/client/errors';
import { isRecord } from '@/backend/client/json';

type Transport = typeof fetch;
type Answer = { request: string; body: unknown };
type Operation = (...input: unknown[]) => Promise<unknown>;
type Repositories = Record<string, Record<string, Operation>>;

type Call = { domain: string; operation: string; input: unknown[]; good: unknown; answers: Answer[] };

/**
 * Wraps repositories and records the answers that each operation gets. `findFaults` then repeats every operation, each
 * time with one field of an answer missing or of another type. It lists the cases where the result was neither a
 * complete record nor a proper error.
 */
export function damaging<T>(connect: (transport: Transport) => T) {
  const calls: Call[] = [];
  let answers: Answer[] = [];
  const live = connect((async (url: unknown, init?: RequestInit) => {
    const response = await fetch(String(url), init);
    const text = await response.clone().text();
    answers.push({ request: requestOf(url, init), body: JSON.parse(text || 'null') });
    return response;
  }) as Transport);

  const remembering = (domain: string, repository: Record<string, Operation>) =>
    new Proxy(repository, {
      get:
        (_, operation: string) =>
        async (...input: unknown[]) => {
          answers = [];
          const good = await repository[operation]!(...input);
          calls.push({ domain, operation, input, good, answers });
          return good;
        },
    });

  /** Describes what is wrong when the operation gets these answers, or returns undefined. */
  async function faultOf({ domain, operation, input, good }: Call, over: Answer[]): Promise<string | undefined> {
    const repository = (connect(replay(over)) as Repositories)[domain]!;
    try {
      return differenceOf(good, await repository[operation]!(...input));
    } catch (error) {
      return isCrash(error) ? String(error) : undefined;
    }
  }

  async function findFaults(): Promise<string[]> {
    const faults: string[] = [];
    for (const call of calls) {
      for (const [index, { request, body }] of call.answers.entries()) {
        for (const [where, damaged] of damagesOf(body)) {
          const fault = await faultOf(call, replaced(call.answers, index, { request, body: damaged }));
          if (fault) faults.push(`${call.domain}.${call.operation}: ${fault}, for ${request} ${where}`);
        }
      }
    }
    return faults;
  }

  const entries = Object.entries(live as Repositories).map(([domain, repository]) => [domain, remembering(domain, repository)]);
  return { repositories: Object.fromEntries(entries) as T, findFaults };
}

function requestOf(url: unknown, init?: RequestInit): string {
  const { pathname, search } = new URL(String(url));
  return `${init?.method ?? 'GET'} ${pathname}${search}`;
}

/** Gives the recorded answers in their order. A new request gets a 404. */
function replay(answers: Answer[]): Transport {
  const left = [...answers];
  return (async (url: unknown, init?: RequestInit) => {
    // without pauses, thousands of answers would block the real connections until they break
    await new Promise((resolve) => setImmediate(resolve));
    const isAsked = ({ request }: Answer) => request === requestOf(url, init);
    const next = left.findIndex(isAsked);
    const answer = next < 0 ? [...answers].reverse().find(isAsked) : left.splice(next, 1)[0];
    return new Response(JSON.stringify(answer?.body ?? null), { status: answer ? 200 : 404 });
  }) as Transport;
}

const replaced = <T>(list: T[], index: number, entry: T) => list.map((kept, at) => (at === index ? entry : kept));

/** Every way to damage one field. Only the first entry of a list is damaged, because the others are alike. */
function* damagesOf(value: unknown, path = ''): Generator<[where: string, damaged: unknown]> {
  if (!isRecord(value)) return;
  for (const [key, part] of Object.entries(value).slice(0, Array.isArray(value) ? 1 : undefined)) {
    const put = (other: unknown) => (Array.isArray(value) ? replaced(value, Number(key), other) : { ...value, [key]: other });
    const here = `${path}.${key}`;
    yield [`without ${here}`, put(undefined)];
    yield [`with ${here} null`, put(null)];
    yield [`with another ${here}`, put(isRecord(part) && !Array.isArray(part) ? 'text' : { of: 'another kind' })];
    for (const [where, damaged] of damagesOf(part, here)) yield [where, put(damaged)];
  }
}

/** Finds a field of the wrong type. A missing field is fine here, because the compiler has checked those. */
function differenceOf(good: unknown, got: unknown, path = 'it'): string | undefined {
  if (good == null || got == null) return undefined;
  if (kindOf(good) !== kindOf(got) || Number.isNaN(got) || got === '[object Object]') return `${path} = ${JSON.stringify(got)}`;
  if (Array.isArray(good) && Array.isArray(got)) {
    return good.length > 0 ? got.map((entry) => differenceOf(good[0], entry, `${path}[]`)).find(Boolean) : undefined;
  }
  if (!isRecord(good) || !isRecord(got)) return undefined;
  return Object.keys(good)
    .map((key) => differenceOf(good[key], got[key], `${path}.${key}`))
    .find(Boolean);
}

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : typeof value);

/** The repositories throw their own errors. These errors come from JavaScript itself. */
const isCrash = (error: unknown) =>
  !isAppError(error) && !(error instanceof Error && !/^Cannot |is not (a function|iterable)|undefined|null/.test(error.message));
