// Rules that apply in every domain.
import { randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';

import type { SandboxRequest } from './router';
import { keep } from './state';
import { type Answer, refuse, toAnswer } from './wire';

export interface Customer {
  id: string;
  displayName: string;
}

type AnyRequest = Pick<SandboxRequest, 'method' | 'path' | 'headers' | 'body' | 'busy'>;

const sessions = keep(() => ({ byToken: new Map<string, Customer>() }));
const commands = keep(() => ({ answers: new Map<string, Promise<Answer>>(), busy: new Set<string>() }));

/** Signs a customer in and returns the access token. */
export function openSession(customer: Customer): string {
  const token = randomUUID();
  sessions.byToken.set(token, customer);
  return token;
}

export function closeSession(request: AnyRequest): void {
  sessions.byToken.delete(tokenOf(request));
}

/** The signed-in customer, or null, for endpoints that also work without one. */
function customerOf(request: AnyRequest): Customer | null {
  return sessions.byToken.get(tokenOf(request)) ?? null;
}

export function requireCustomer(request: AnyRequest): Customer {
  return customerOf(request) ?? refuse(401, 401, 'Sign in first');
}

function tokenOf({ headers }: AnyRequest): string {
  return headers.authorization?.replace(/^Bearer /, '') ?? '';
}

/**
 * Runs a command once for each key. A repeated key gets the first answer, also when it was a refusal, and even while the
 * first run is not finished. Only after the fault `busy`, it is refused until then. Most commands send the key as a header;
 * pass `key` if it is in the body.
 */
export function idempotent(
  request: AnyRequest,
  run: () => unknown,
  key: unknown = request.headers['idempotency-key'],
): Promise<Answer> {
  if (typeof key !== 'string' || !key.trim()) refuse(400, 400, 'The idempotency key is missing');
  const command = JSON.stringify([customerOf(request)?.id, request.method, request.path, key]);
  if (commands.busy.has(command)) refuse(409, 409, 'The first request with this key is still running');
  const earlier = commands.answers.get(command);
  if (earlier) return earlier;

  const answer = (request.busy ? takeTime(command, request.busy) : Promise.resolve()).then(run).then(toAnswer);
  commands.answers.set(command, answer);
  return answer;
}

async function takeTime(command: string, milliseconds: number): Promise<void> {
  commands.busy.add(command);
  await wait(milliseconds);
  commands.busy.delete(command);
}

/** Refuses a change if the customer saw an older version of the record. */
export function checkVersion(record: { version: number }, expected: unknown): void {
  if (record.version !== expected) refuse(409, 409, 'The record has changed since it was read');
}

export function requireText(body: Record<string, unknown>, field: string): string {
  const value = body[field];
  return typeof value === 'string' && value.trim() ? value : refuse(400, 400, `${field} must be a text`);
}

export function requireWhole(body: Record<string, unknown>, field: string): number {
  const value = body[field];
  return typeof value === 'number' && Number.isSafeInteger(value) ? value : refuse(400, 400, `${field} must be a whole number`);
}
