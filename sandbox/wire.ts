// The format of the backend's answers.
import { minorToDecimal } from '@/core/rules/money';

/** Amounts are sent as text with two decimals. */
export const decimal = (minor: number) => minorToDecimal(BigInt(minor));

/** A complete answer. The body is text, so that later changes of a record can't change it. */
export class Answer {
  constructor(
    readonly status: number,
    readonly body: string | Buffer,
    readonly headers: Record<string, string> = { 'Content-Type': 'application/json; charset=utf-8' },
  ) {}
}

/** Puts the result of an endpoint into the field `data`, unless it is an `Answer` already. */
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

/** One page of a list. The query has `page` (from 1) and `size`. */
export function page(list: readonly unknown[], query: URLSearchParams): Answer {
  const number = positive(query.get('page'), 1);
  const size = positive(query.get('size'), 10);
  return json({ code: 200, msg: 'success', rows: list.slice((number - 1) * size, number * size), total: list.length });
}

/**
 * Real backends send a record now and then that the app can't read. This adds one to a list: a copy of the first record with
 * these changes. The app must show all others.
 */
export function withBadRecord<T extends object>(list: readonly T[], changes: object): T[] {
  const [first, ...others] = list;
  return first ? [first, { ...first, ...changes }, ...others] : [];
}

/** A whole list. These services have null in place of an empty one. */
export const listOrNull = <T>(list: readonly T[]) => (list.length > 0 ? list : null);

function positive(text: string | null, otherwise: number): number {
  const number = Number(text);
  return Number.isSafeInteger(number) && number > 0 ? number : otherwise;
}

export class Refusal extends Error {
  constructor(
    readonly answer: Answer,
    message: string,
  ) {
    super(message);
  }
}

/** Ends the request with an error. With status 200, only `code` tells that it is one. */
export function refuse(status: number, code: number, msg: string): never {
  throw new Refusal(json({ code, msg, data: null }, status), msg);
}

/** For domains with their own error messages: the app shows the message, and the code tells it what to do. */
export function refuseInWords(code: string, message: string, status = 409): never {
  throw new Refusal(json({ code, message }, status), message);
}
