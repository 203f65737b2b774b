/*
 * Reads, downloads and releases files that the browser knows only by an address. The reading
 * functions share `read`, which turns a failed fetch into null: `readSize` passes that on, while
 * `readBase64` and `readChunks` throw. An address from `downloadFile` keeps its bytes in memory
 * until `deleteFile` revokes it or the page goes away.
 */
import { MAX_BYTES } from '@/platform/sizeLimit';

// In a browser, the address of a file begins with "blob:" or "data:".

const CHUNK = 65_536;

export async function readSize(uri: string): Promise<number | null> {
  return (await read(uri))?.size ?? null;
}

export async function readBase64(uri: string): Promise<string> {
  const file = await read(uri);
  if (!file || file.size > MAX_BYTES) throw new Error('Choose a file smaller than 5 MB.');
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    // Keeps only what follows the first comma: "data:image/jpeg;base64,/9j/" becomes "/9j/".
    reader.onload = () => resolve(String(reader.result).replace(/^data:.*?,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}

export async function* readChunks(uri: string): AsyncGenerator<Uint8Array> {
  const file = await read(uri);
  if (!file) throw new Error('The file does not exist');
  // `slice` stops at the end of the file: 100,000 bytes give chunks of 65,536 and 34,464. An empty
  // file gives none.
  for (let start = 0; start < file.size; start += CHUNK)
    yield new Uint8Array(await file.slice(start, start + CHUNK).arrayBuffer());
}

export async function deleteFile(uri: string): Promise<void> {
  URL.revokeObjectURL(uri);
}

export const discardFile = deleteFile;

/** A browser forgets files with their page. */
export async function discardFromCache(): Promise<void> {}

export async function downloadFile(
  url: string,
  _name: string,
  onProgress: (written: number, total?: number) => void,
): Promise<string | null> {
  const answer = await fetch(url);
  if (!answer.ok || !answer.body) return null;
  // A missing header counts as 0, so the total becomes undefined.
  const total = Number(answer.headers.get('content-length')) || undefined;
  const parts: Uint8Array<ArrayBuffer>[] = [];
  let written = 0;
  for (const reader = answer.body.getReader(); ;) {
    const { value } = await reader.read();
    if (!value) return URL.createObjectURL(new Blob(parts));
    parts.push(value);
    onProgress((written += value.length), total);
  }
}

const read = (uri: string): Promise<Blob | null> =>
  fetch(uri).then(
    (answer) => (answer.ok ? answer.blob() : null),
    () => null,
  );
