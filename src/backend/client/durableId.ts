/** Every id taken from the backend is a filled text without blanks around it; a number is not one. */
export function requireDurableId(value: unknown, label: string): string {
  if (typeof value === 'string' && value !== '' && value === value.trim()) return value;
  throw new Error(`INVALID_DURABLE_ID: invalid durable ID for ${label}; expected a non-empty string`);
}

/** An id as one segment of a path: "." and ".." would survive encoding and lead elsewhere. */
export function segment(id: unknown, label: string): string {
  const text = requireDurableId(id, label);
  if (text === '.' || text === '..') requireDurableId(undefined, label);
  return encodeURIComponent(text);
}
