import { createHttpClient, type HttpClientOptions } from '@/backend/client/http';

export type Sent = {
  method: string;
  path: string;
  query: Record<string, string>;
  headers: Record<string, string>;
  body: unknown;
};

/** Writes a request as one line, such as "GET /orders?page=1". */
export function lineOf({ method, path, query }: Sent): string {
  const search = new URLSearchParams(query).toString();
  return `${method} ${path}${search && `?${search}`}`;
}

type Answer = unknown;
export type Script = Record<string, Answer | ((sent: Sent) => Answer | Promise<Answer>)>;

/**
 * For tests: a client with prepared answers. `script` maps "METHOD /path" to an answer, or to a function of the
 * request. `refusal(…)` answers with an error status. `*` is for all other paths; without it, they get a 404.
 */
export function scriptedClient(script: Script, options: Partial<HttpClientOptions> = {}) {
  const sent: Sent[] = [];
  const fetchImpl = async (input: RequestInfo | URL, { method = 'GET', headers, body }: RequestInit = {}) => {
    const { pathname, searchParams } = new URL(String(input));
    const request: Sent = {
      method,
      path: pathname,
      query: Object.fromEntries(searchParams),
      headers: headers as Record<string, string>,
      body: typeof body === 'string' ? JSON.parse(body) : undefined,
    };
    sent.push(request);
    const name = `${method} ${pathname}`;
    const known = [name, '*'].find((key) => Object.hasOwn(script, key));
    const scripted = known ? script[known] : refusal(404);
    const answer = typeof scripted === 'function' ? await scripted(request) : scripted;
    const { status, content, headers: more } = answer instanceof Refusal ? answer : new Refusal(200, answer);
    return new Response(JSON.stringify(content), { status, headers: more });
  };
  const client = createHttpClient({ baseUrl: 'https://api.example.com', fetchImpl: fetchImpl as typeof fetch, ...options });
  return { client, sent };
}

class Refusal {
  constructor(
    readonly status: number,
    readonly content: unknown,
    readonly headers: Record<string, string> = {},
  ) {}
}

export const refusal = (status: number, content: unknown = null, headers?: Record<string, string>) =>
  new Refusal(status, content, headers);

/** Answers as the backend sends them, for a record and for a page of a list. */
export const envelope = (data: unknown) => ({ code: 200, msg: 'success', data });
export const pageOf = (rows: unknown[], total = rows.length) => ({ code: 200, msg: 'success', rows, total });
