import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { json as readJson } from 'node:stream/consumers';

import { domains } from './domains';
import { createRouter, type SandboxRequest } from './router';
import { Answer, Refusal, refuse, toAnswer } from './wire';
import { webFile } from './web';

export interface SandboxOptions {
  /** 0 takes any free port. */
  port?: number;
  host?: string;
  /** The folder of a web build to serve beside the backend. */
  web?: string;
}

export async function startSandbox({ port = 0, host = '127.0.0.1', web }: SandboxOptions = {}) {
  const find = createRouter(domains);
  let requestCount = 0;

  const server = createServer(async (incoming, outgoing) => {
    requestCount += 1;
    outgoing.setHeader('x-request-id', `sandbox-${requestCount}`);
    allowOtherOrigins(incoming, outgoing);
    if (incoming.method === 'OPTIONS') return void outgoing.writeHead(204).end();
    const answer = await answerTo(incoming).catch(toRefusal);
    outgoing.writeHead(answer.status, answer.headers).end(answer.body);
  });

  async function answerTo(incoming: IncomingMessage): Promise<Answer> {
    const method = incoming.method ?? 'GET';
    const url = new URL(incoming.url ?? '/', 'http://sandbox');
    const route = find(method, url.pathname);
    if (route) {
      const request: SandboxRequest = {
        method,
        path: url.pathname,
        params: route.params,
        query: url.searchParams,
        headers: incoming.headers,
        body: await readBody(incoming),
      };
      return toAnswer(await route.run(request));
    }
    const isBackend = /^\/(client|public|__sandbox)\//.test(url.pathname);
    const wantsPage = incoming.headers.accept?.includes('text/html') ?? false;
    const file = web && method === 'GET' && !isBackend ? await webFile(web, url.pathname, wantsPage) : null;
    return file ?? refuse(404, 404, `The sandbox has no ${method} ${url.pathname}`);
  }

  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(port, host, resolve);
  });
  const address = server.address() as AddressInfo;

  return {
    port: address.port,
    url: `http://${host === '0.0.0.0' ? '127.0.0.1' : host}:${address.port}`,
    close: () =>
      new Promise<void>((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}

async function readBody(incoming: IncomingMessage): Promise<Record<string, unknown>> {
  if (!incoming.headers['content-length'] && !incoming.headers['transfer-encoding']) return {};
  const body: unknown = await readJson(incoming).catch(() => refuse(400, 400, 'The body is not JSON'));
  return typeof body === 'object' && body !== null ? (body as Record<string, unknown>) : refuse(400, 400, 'The body is no object');
}

/** The development server and a phone's browser have an origin of their own. */
function allowOtherOrigins({ headers }: IncomingMessage, outgoing: ServerResponse): void {
  if (!headers.origin) return;
  outgoing.setHeader('Access-Control-Allow-Origin', headers.origin);
  outgoing.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, PATCH, DELETE');
  outgoing.setHeader('Access-Control-Allow-Headers', headers['access-control-request-headers'] ?? '*');
  outgoing.setHeader('Access-Control-Expose-Headers', 'x-request-id');
  outgoing.setHeader('Access-Control-Max-Age', '600');
  outgoing.setHeader('Vary', 'Origin');
}

function toRefusal(error: unknown): Answer {
  if (error instanceof Refusal) return error.answer;
  if (error instanceof URIError) return toRefusal(new Refusal(new Answer(400, '{"code":400,"msg":"Malformed address"}'), 'Malformed address'));
  console.error(error);
  return new Answer(500, JSON.stringify({ code: 500, msg: String(error), data: null }));
}
