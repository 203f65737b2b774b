// After the first 8 bytes, a PNG consists of chunks: the length of the data (4 bytes), a name, the data, and a checksum.
const HEADER_END = 33;

/**
 * The PNG without what Android writes behind the header, such as the place where the picture was taken. Undefined if the
 * picture has no transparent parts: then a JPEG shows the same and is smaller.
 */
export function transparentPng(base64: string): string | undefined {
  const bytes = atob(base64);
  const hasTransparency = (bytes.charCodeAt(25) & 4) !== 0;
  if (!hasTransparency) return undefined;
  if (bytes.slice(HEADER_END + 4, HEADER_END + 8) !== 'eXIf') return base64;
  const length = [0, 1, 2, 3].reduce((sum, index) => sum * 256 + bytes.charCodeAt(HEADER_END + index), 0);
  return btoa(bytes.slice(0, HEADER_END) + bytes.slice(HEADER_END + 12 + length));
}
