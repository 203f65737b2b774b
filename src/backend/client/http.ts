import { isRuoYiEnvelope, isRuoYiSuccess, requireList, unwrapDetail, unwrapPage } from '@/backend/client/envelope';
import { mapHttpFailure } from '@/backend/client/errors';
import { isRecord, parseJsonBody } from '@/backend/client/json';
import { createSharedReads, write } from '@/backend/client/sharedReads';
import type { PageResult } from '@/core/contracts/page';
import { learnBackendTime } from '@/core/state/backendTime';

/** Identifies this app to the backend: 32 lower-case hexadecimal digits. */
export const VELMORA_CLIENT_ID = process.env.EXPO_PUBLIC_API_CLIENT_ID ?? '00000000000000000000000000000000';

/** The public part of the backend needs to know which shop is meant. */
export const TENANT = { tenantId: '000000' };

const DEFAULT_TIMEOUT_MS = 15_000;
/** For photos and other files: 8 MB need this long on a slow connection. */
export const UPLOAD_TIMEOUT_MS = 120_000;

export type HttpClientOptions = {
  baseUrl: string;
  clientId?: string;
  tenantId?: string;
  timeoutMs?: number;
  getToken?: () => string | null | undefined;
  getSessionEpoch?: () => number;
  onUnauthorized?: () => unknown;
  fetchImpl?: typeof fetch;
};

export type RequestOptions = {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  query?: Record<string, string | number | boolean | null | undefined>;
  body?: unknown;
  /** The backend runs a command with the same key only once. */
  idempotencyKey?: string;
  /** False for requests without a token. Then a refusal doesn't sign the customer out. */
  auth?: boolean;
  timeoutMs?: number;
  signal?: AbortSignal;
  /** The page that was requested, for answers that don't name it. The request itself sends it in `query`. */
  page?: number;
  size?: number;
  requireTotal?: boolean;
};

export type HttpClient = {
  requestDetail(path: string, options?: RequestOptions): Promise<unknown>;
  requestPage(path: string, options?: RequestOptions): Promise<PageResult<unknown>>;
  /** Returns a function that throws "PAYMENT_SESSION_CHANGED" when another customer or session is signed in by then. */
  captureSession(): () => void;
};

/**
 * All requests to the backend go through this. Each call sends one request. But equal reads at the same time share one, and
 * a read that came too early is sent again.
 */
export function createHttpClient(options: HttpClientOptions): HttpClient {
  const { clientId = VELMORA_CLIENT_ID, tenantId, getToken, getSessionEpoch, onUnauthorized } = options;
  const read = createSharedReads();

  async function requestRaw(path: string, { auth = true, ...request }: RequestOptions): Promise<unknown> {
    const token = auth ? getToken?.() : undefined;
    const epoch = getSessionEpoch?.();
    const headers: Record<string, string> = {
      Accept: 'application/json',
      ...(clientId && { clientid: clientId }),
      ...(tenantId && { tenantid: tenantId }),
      ...(token && { Authorization: `Bearer ${token}` }),
      ...(request.body !== undefined && { 'Content-Type': 'application/json' }),
      ...(request.idempotencyKey && { 'Idempotency-Key': request.idempotencyKey }),
    };
    const ask = () => send(path, headers, request);
    const { method = 'GET', query, timeoutMs, signal } = request;
    // a read that can be cancelled belongs to its caller
    const askOnce = () => (signal ? patiently(ask) : read([epoch, path, query, headers, timeoutMs], () => patiently(ask)));
    const { status, requestId, body } = await (method === 'GET' ? askOnce() : write(ask));

    // a late refusal for an earlier session must not sign out the next customer
    const signOutIfCurrent = () => {
      const isCurrent = token && headers.Authorization === `Bearer ${token}` && getToken?.() === token;
      if (isCurrent && getSessionEpoch?.() === epoch) void quietly(async () => onUnauthorized?.());
    };
    if (status < 200 || status > 299) {
      if (status === 401) signOutIfCurrent();
      throw mapHttpFailure({ kind: 'http', status, body, requestId });
    }
    if (isRuoYiEnvelope(body) && !isRuoYiSuccess(body)) {
      if (body.code === 401) signOutIfCurrent();
      throw mapHttpFailure({ kind: 'business', code: body.code, message: body.msg, body, requestId });
    }
    return body;
  }

  /** The time limit includes reading the answer, because an answer can also stop in the middle. */
  async function send(path: string, headers: Record<string, string>, { method = 'GET', ...request }: RequestOptions) {
    const abort = new AbortController();
    const cancel = () => abort.abort();
    const timer = setTimeout(cancel, request.timeoutMs ?? options.timeoutMs ?? DEFAULT_TIMEOUT_MS);
    if (request.signal?.aborted) cancel();
    request.signal?.addEventListener('abort', cancel);
    try {
      const response = await (options.fetchImpl ?? fetch)(joinUrl(options.baseUrl, path, request.query), {
        method,
        headers,
        // a phone would keep the backend's cookies, and send them for the next customer too
        credentials: 'omit',
        body: request.body === undefined ? undefined : JSON.stringify(request.body),
        signal: abort.signal,
      });
      learnBackendTime(response.headers);
      const text = await readText(response);
      const body = parseJsonBody(text);
      // a page of a proxy, such as "Back soon", in place of the backend's answer
      if (response.ok && /^\s*</.test(text)) throw new Error('WEB_PAGE');
      // When a connection ends, Android sends the command again by itself, and `modules/device` adds this header. The backend
      // may refuse the second one just because the first still runs. So this refusal says nothing about the first.
      const isRefusal = !response.ok || (isRuoYiEnvelope(body) && !isRuoYiSuccess(body));
      if (isRefusal && method !== 'GET' && response.headers.has('x-sent-again')) throw new Error('SENT_AGAIN');
      const named = isRecord(body) && typeof body.requestId === 'string' ? body.requestId : undefined;
      const retryAfter = response.headers.get('retry-after');
      return { status: response.status, body, requestId: named ?? requestIdOf(response.headers), retryAfter };
    } catch {
      throw mapHttpFailure({ kind: abort.signal.aborted ? 'timeout' : 'network' });
    } finally {
      clearTimeout(timer);
      request.signal?.removeEventListener('abort', cancel);
    }
  }

  return {
    requestDetail: async (path, request = {}) => unwrapDetail(await requestRaw(path, request)),
    async requestPage(path, request = {}) {
      const body = await requestRaw(path, request);
      const page = unwrapPage(body, request.page ?? 1, request.size ?? 0, request.requireTotal);
      requireList(body);
      return page;
    },
    captureSession() {
      const token = getToken?.();
      const epoch = getSessionEpoch?.();
      return () => {
        if (getToken?.() !== token || getSessionEpoch?.() !== epoch) throw new Error('PAYMENT_SESSION_CHANGED');
      };
    },
  };
}

const SHORT_WAIT_MS = 1000;
const LONGEST_WAIT_MS = 5000;

/**
 * A page can ask for more at once than the backend allows. The refused reads are sent once more after the time that it names,
 * unless the customer would wait too long.
 */
async function patiently<T extends { status: number; retryAfter: string | null }>(ask: () => Promise<T>): Promise<T> {
  const answer = await ask();
  if (answer.status !== 429) return answer;
  // it can also be a date
  const wait = Number(answer.retryAfter) * 1000 || SHORT_WAIT_MS;
  if (wait > LONGEST_WAIT_MS) return answer;
  await new Promise((resolve) => setTimeout(resolve, wait));
  return ask();
}

/** When the text of an answer is lost, an error status still counts, but a success doesn't. */
async function readText(response: Response): Promise<string> {
  try {
    return await response.text();
  } catch (error) {
    if (response.ok) throw error;
    return '';
  }
}

export function joinUrl(baseUrl: string, path: string, query: RequestOptions['query'] = {}): string {
  const parameters = new URLSearchParams();
  for (const [name, value] of Object.entries(query)) {
    if (value !== undefined && value !== null) parameters.append(name, String(value));
  }
  const text = parameters.toString();
  return `${baseUrl.replace(/\/+$/, '')}/${path.replace(/^\//, '')}${text && `?${text}`}`;
}

const requestIdOf = (headers: Headers) =>
  headers.get('x-request-id') ?? headers.get('request-id') ?? headers.get('requestid') ?? '';

async function quietly(run: () => Promise<unknown>) {
  try {
    await run();
  } catch {
    // the sign-out reports its own failures
  }
}
