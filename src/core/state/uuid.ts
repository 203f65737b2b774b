import { randomUuid } from '@/platform/random';

/** All random ids come from here. It throws when the phone has no secure random source. */
export function safeUuid(source: () => string = randomUuid): string {
  let value = '';
  try {
    value = source();
  } catch {
    // treated like an empty id below
  }
  if (!value) throw new Error('A cryptographic random source is required');
  return value;
}
