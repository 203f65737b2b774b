// What the backend's answers look like on the wire.
import { minorToDecimal } from '@/core/rules/money';

/** Money travels as text, in whole units with two decimals. */
export const decimal = (minor: number) => minorToDecimal(BigInt(minor));

/** A finished answer. Its body is text already, so that nothing can change it afterwards. */
export class Answer {
  constructor(
    readonly status: number,
    readonly body: string | Buffer,
    readonly headers: Record<string, string> = { 'Content-Type': 'application/json; charset=utf-8' },
  ) {}
}

/** What an endpoint returns travels as the envelope's `data`, unless it is an answer of its own. */
export function toAnswer(value: unknown): Answer {
  return value instanceof Answer ? value : json({ code: 200, msg: 'success', data: value ?? null });
}

export function json(body: unknown, status = 200): Answer {
  return new Answer(status, JSON.stringify(body));
}

export function html(body: string, status = 200): Answer {
  return new Answer(status, body, { 'Content-Type': 'text/html; charset=utf-8' });
}

export function redirect(url: string): Answer {
  return new Answer(303, '', { Location: url });
}

/** One page of a list in the envelope, by the query's `page` (from 1) and `size`. */
export function page(list: readonly unknown[], query: URLSearchParams): Answer {
  const { rows, total } = slice(list, query);
  return json({ code: 200, msg: 'success', rows, total });
}

/** The backend's other way to send a page, without an envelope. */
export function metaPage(list: readonly unknown[], query: URLSearchParams): Answer {
  const { rows, ...meta } = slice(list, query);
  return json({ data: rows, meta });
}

function slice(list: readonly unknown[], query: URLSearchParams) {
  const number = positive(query.get('page'), 1);
  const size = positive(query.get('size'), 10);
  return { rows: list.slice((number - 1) * size, number * size), page: number, size, total: list.length };
}

function positive(text: string | null, otherwise: number): number {
  const number = Number(text);
  return Number.isSafeInteger(number) && number > 0 ? number : otherwise;
}

export class Refusal extends Error {
  constructor(readonly answer: Answer, message: string) {
    super(message);
  }
}

/** Ends the request. With the status 200 it is a business refusal, which only the envelope's code tells. */
export function refuse(status: number, code: number, msg: string): never {
  throw new Refusal(json({ code, msg, data: null }, status), msg);
}

/** Some domains refuse in words of their own: the app shows the message, and the code tells it what to do. */
export function refuseInWords(code: string, message: string, status = 409): never {
  throw new Refusal(json({ code, message }, status), message);
}
