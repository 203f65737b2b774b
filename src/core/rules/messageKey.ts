const MAX_LENGTH = 128;

/** The key of a message travels in a header, so it holds no control characters. */
export const isMessageKey = (key: string): boolean =>
  key.length >= 1 && key.length <= MAX_LENGTH && ![...key].some((char) => char < ' ' || char === '\u007f');
