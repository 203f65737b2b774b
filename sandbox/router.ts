import type { IncomingHttpHeaders } from 'node:http';

type ParamNames<Path> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Name | ParamNames<Rest>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never;

export interface SandboxRequest<Path = string> {
  method: string;
  path: string;
  /** The values of the route's `:names`, decoded. */
  params: Record<ParamNames<Path>, string>;
  query: URLSearchParams;
  headers: IncomingHttpHeaders;
  /** The JSON body, or `{}`. Its fields can be anything that the app sent, so check them. */
  body: Record<string, unknown>;
  /** Of a fault: how long the command takes. */
  busy?: number;
}

type Endpoint<Path = string> = (request: SandboxRequest<Path>) => unknown;

export interface Route {
  name: string;
  matches: (method: string, path: string) => Record<string, string> | null;
  run: Endpoint;
  paramCount: number;
}

/** The endpoints of a domain: from "METHOD /path/:id" to a function that returns the answer. */
export function routes<Name extends string>(table: { [Path in Name]: Endpoint<Path> }): Route[] {
  return Object.entries<Endpoint<never>>(table).map(([name, run]) => ({
    name,
    matches: matcher(name),
    run: run as Endpoint,
    paramCount: name.split(':').length - 1,
  }));
}

/** Reads "METHOD /path", where `:name` stands for one part of the path and `*` for any text. */
export function matcher(pattern: string): Route['matches'] {
  const [method = '', path = ''] = pattern.split(' ');
  const names = [...path.matchAll(/:(\w+)/g)].map((found) => found[1] ?? '');
  const source = path
    .replace(/[.+?^${}()|[\]\\]/g, String.raw`\$&`)
    .replaceAll('*', '.*')
    .replaceAll(/:\w+/g, '([^/]+)');
  const expression = new RegExp(`^${source}$`);

  return (actualMethod, actualPath) => {
    const found = method === '*' || method === actualMethod ? expression.exec(actualPath) : null;
    return found && Object.fromEntries(names.map((name, index) => [name, decodeURIComponent(found[index + 1] ?? '')]));
  };
}

/**
 * The table for all domains. If two routes match, the one with fewer
 * params is used: "/messages/read-all" before "/messages/:id".
 */
export function createRouter(domains: readonly Route[][]) {
  const table = domains.flat().sort((a, b) => a.paramCount - b.paramCount);
  const twice = table.find((route, index) => table.findIndex(({ name }) => name === route.name) !== index);
  if (twice) throw new Error(`Two domains answer "${twice.name}"`);

  return (method: string, path: string) => {
    for (const route of table) {
      const params = route.matches(method, path);
      if (params) return { run: route.run, params };
    }
    return null;
  };
}
