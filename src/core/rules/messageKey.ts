const MAX_LENGTH = 128;

/** The key is sent in a header, so it must not contain control characters. */
export const isMessageKey = (key: string): boolean =>
  key.length >= 1 && key.length <= MAX_LENGTH && ![...key].some((char) => char < ' ' || char === '\u007f');
