/** A day as the phone writes it in its own language, such as "6. Juli". The app itself has only English and Chinese dates. */
export const shortDate = (milliseconds: number): string =>
  // oxlint-disable-next-line no-restricted-properties
  Number.isNaN(milliseconds) ? '' : new Date(milliseconds).toLocaleDateString(undefined, { month: 'short', day: 'numeric' });
