/** How far the phone's clock is ahead of the backend's, in milliseconds. Each answer of the backend corrects it. */
let ahead = 0;

/** Answers take some time, and their dates have no milliseconds. So smaller differences mean nothing. */
const TOLERANCE = 5000;

/**
 * The current time by the backend's clock. Compare every date that the backend sends with this one. Phones are often some
 * minutes wrong, or hours when their owner changes the time in place of the time zone.
 */
export const backendNow = (): number => Date.now() - ahead;

/** Takes the `Date` header of an answer, such as "Sat, 26 Dec 2026 02:32:00 GMT". */
export function learnBackendTime(headers: Pick<Headers, 'get'>): void {
  // phones and servers on the way may keep this answer, and then its date is old
  if (headers.get('age') || /max-age=[1-9]/.test(headers.get('cache-control') ?? '')) return;
  // Every engine reads this form, because `toUTCString` writes it.
  // oxlint-disable-next-line no-restricted-properties
  const difference = Date.now() - Date.parse(headers.get('date') ?? '');
  if (Math.abs(difference - ahead) > TOLERANCE) ahead = difference;
}

/** For a record that is compared after a restart, before the first answer. */
export const clockDifference = (): number => ahead;
export function restoreClockDifference(stored: unknown): void {
  if (typeof stored === 'number') ahead ||= stored;
}
