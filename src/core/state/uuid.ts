import { randomUuid } from '@/platform/random';

/** The one source of random identifiers: there is no weaker generator to fall back to. */
export function safeUuid(source: () => string = randomUuid): string {
  let value = '';
  try {
    value = source();
  } catch {
    // an unavailable source is the same as an empty one
  }
  if (!value) throw new Error('A cryptographic random source is required');
  return value;
}
