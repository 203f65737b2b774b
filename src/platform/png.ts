// After the first 8 bytes, a PNG consists of chunks: the length of the data (4 bytes), a name, the data, and a checksum.
const START = 8;

/** They can tell when and where the picture was taken, and by whom. */
const PRIVATE = new Set(['eXIf', 'iTXt', 'tEXt', 'zTXt', 'tIME']);

/** The PNG without what it says about the customer. */
export function anonymousPng(base64: string): string {
  const bytes = atob(base64);
  const kept = [bytes.slice(0, START)];
  for (let start = START; start < bytes.length;) {
    const length = [0, 1, 2, 3].reduce((sum, index) => sum * 256 + bytes.charCodeAt(start + index), 0);
    const end = start + 12 + length;
    if (!PRIVATE.has(bytes.slice(start + 4, start + 8))) kept.push(bytes.slice(start, end));
    start = end;
  }
  return btoa(kept.join(''));
}
