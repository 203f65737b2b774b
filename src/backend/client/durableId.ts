/** Throws unless the value is a text that is not empty and has no spaces around it. */
export function requireDurableId(value: unknown, label: string): string {
  if (typeof value === 'string' && value !== '' && value === value.trim()) return value;
  throw new Error(`INVALID_DURABLE_ID: invalid durable ID for ${label}; expected a non-empty string`);
}

/** Encodes an id as one part of a path. Refuses "." and "..", which would lead to another path. */
export function segment(id: unknown, label: string): string {
  const text = requireDurableId(id, label);
  if (text === '.' || text === '..') requireDurableId(undefined, label);
  return encodeURIComponent(text);
}
