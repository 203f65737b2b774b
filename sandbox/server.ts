/*
 * Answers HTTP requests from route tables in this process and can serve a web build from the same
 * port. A request gets its id and cross-origin headers first, then a fault is chosen, the body is
 * read, and a route or file gives the answer. Refusals and errors on that way become ordinary
 * answers, which pass through the language step before they are sent. A failure outside that way
 * closes the connection instead.
 */
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';

import { checkoutRoutes } from './checkout';
import { controlRoutes, record } from './control';
import { domains as allDomains } from './domains';
import { runWith, sendWith, takeFault } from './faults';
import { inLanguageOf, noteLanguage } from './languages';
import { changedDate, keepPlans } from './calendar';
import { createRouter, type Route, type SandboxRequest } from './router';
import { partOf, webFile } from './web';
import { type Answer, json, Refusal, refuse, toAnswer } from './wire';

interface SandboxOptions {
  /** 0 uses any free port. */
  port?: number;
  host?: string;
  /** The folder of a web build, which the sandbox serves too. */
  web?: string;
  domains?: readonly Route[][];
}

/** Start only one at a time in a process, because the domains keep their records in their modules. */
export async function startSandbox({ port = 0, host = '127.0.0.1', web, domains = allDomains }: SandboxOptions = {}) {
  const findRoute = createRouter([controlRoutes, checkoutRoutes, ...domains]);
  // Counted per call of startSandbox, so the ids begin at sandbox-1 again after a restart.
  let requestCount = 0;

  async function handle(incoming: IncomingMessage, outgoing: ServerResponse): Promise<void> {
    requestCount += 1;
    const id = `sandbox-${requestCount}`;
    outgoing.setHeader('x-request-id', id);
    allowOtherOrigins(incoming, outgoing);
    // A preflight request ends here, before takeFault and record, so neither of them ever sees it.
    if (incoming.method === 'OPTIONS') return void outgoing.writeHead(204).end();

    const { method = 'GET', headers } = incoming;
    // Node gives only the path and the query in `url`, and the URL parser needs a host.
    // `/client/a?x=1` becomes the path `/client/a` and a query with x.
    const { pathname: path, searchParams: query } = new URL(`http://sandbox${incoming.url}`);
    // The control routes are exempt, so a fault can't block the requests that steer the sandbox.
    const fault = path.startsWith('/__sandbox/') ? null : takeFault(method, path);
    let received: ReturnType<typeof record> | undefined;
    const answer = await readBody(incoming)
      .then((body) => {
        const request = { method, path, query, headers, body, params: {}, busy: fault?.busy };
        keepPlans();
        // Recorded before the route runs, so a request whose route fails is in the records too.
        // One whose body is refused isn't, because readBody rejects first.
        if (isBackend(path)) received = record(id, request);
        return runWith(fault, () => answerTo(request));
      })
      .catch(toRefusal)
      .then((found) => inLanguageOf(incoming, found));
    // Node fills in the real time unless a Date header is set already.
    const date = changedDate();
    if (date) outgoing.setHeader('Date', date);
    await sendWith(fault, partOf(answer, headers.range), outgoing);
    if (received) received.status = answer.status;
  }

  async function answerTo(request: SandboxRequest): Promise<Answer> {
    const { method, path, headers } = request;
    noteLanguage(request);
    const route = findRoute(method, path);
    // A copy carries the route's parameters, so the recorded request keeps its empty ones.
    if (route) return toAnswer(await route.run({ ...request, params: route.params }));

    const wantsPage = headers.accept?.includes('text/html') ?? false;
    const file = web && method === 'GET' && !isBackend(path) ? await webFile(web, path, wantsPage) : null;
    if (file) return file;
    const fault = `The sandbox has no ${method} ${path}`;
    // Shown here too, because the app only says that something couldn't be loaded.
    if (isBackend(path)) console.warn(fault);
    return refuse(404, 404, fault);
  }

  const server = createServer((incoming, outgoing) => {
    handle(incoming, outgoing).catch((error: unknown) => {
      console.error(error);
      outgoing.destroy();
    });
  });
  // A port that is in use emits `error` and rejects. After a successful start, that listener's
  // reject has no effect any more.
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(port, host, resolve);
  });
  const address = server.address() as AddressInfo;

  return {
    port: address.port,
    url: `http://127.0.0.1:${address.port}`,
    close: () =>
      new Promise<void>((resolve) => {
        // `close` calls back only when no connection is left. Browsers keep theirs open, so they
        // are ended right after the server stops accepting new ones.
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}

const isBackend = (path: string) => /^\/(client|public)\//.test(path);

/**
 * An empty body counts as `{}`. Broken JSON, `null` and bare values such as `5` are refused with
 * 400.
 */
async function readBody(incoming: IncomingMessage): Promise<Record<string, unknown>> {
  const body = parse((await text(incoming)) || '{}');
  return typeof body === 'object' && body !== null
    ? (body as Record<string, unknown>)
    : refuse(400, 400, 'The body must be JSON');
}

function parse(body: string): unknown {
  try {
    return JSON.parse(body);
  } catch {
    return null;
  }
}

/** The development server and a phone's browser have another origin than the sandbox. */
function allowOtherOrigins({ headers }: IncomingMessage, outgoing: ServerResponse): void {
  if (!headers.origin) return;
  outgoing.setHeader('Access-Control-Allow-Origin', headers.origin);
  outgoing.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, PATCH, DELETE');
  // Repeats the headers that the preflight asks for, because `*` doesn't cover Authorization.
  outgoing.setHeader('Access-Control-Allow-Headers', headers['access-control-request-headers'] ?? '*');
  outgoing.setHeader('Access-Control-Expose-Headers', 'x-request-id, date');
  outgoing.setHeader('Access-Control-Max-Age', '600');
  // The allowed origin differs by request, so a cache mustn't reuse the answer for another origin.
  outgoing.setHeader('Vary', 'Origin');
}

/**
 * Turns whatever was thrown into an answer. A URIError is what decodeURIComponent throws for a
 * broken escape such as `%E0`, so it counts as the caller's mistake. Only the unexpected errors
 * are logged.
 */
function toRefusal(error: unknown): Answer {
  if (error instanceof Refusal) return error.answer;
  if (error instanceof URIError) return json({ code: 400, msg: 'The address is malformed', data: null }, 400);
  console.error(error);
  return json({ code: 500, msg: 'The sandbox failed; its console says why', data: null }, 500);
}
