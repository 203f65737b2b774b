import type { File } from 'expo-file-system';
import { MAX_BYTES } from '@/platform/sizeLimit';

const CHUNK = 65_536;

/** The size in bytes, or null if there is no such file. */
export async function readSize(uri: string): Promise<number | null> {
  const file = await open(uri);
  return file.exists ? file.size : null;
}

/** A file that will be sent, as base64. */
export async function readBase64(uri: string): Promise<string> {
  const size = await readSize(uri);
  if (size === null || size > MAX_BYTES) throw new Error('Choose a file smaller than 5 MB.');
  return (await open(uri)).base64();
}

/** Reads a file of any size in pieces of 64 KB. */
export async function* readChunks(uri: string): AsyncGenerator<Uint8Array> {
  const handle = (await open(uri)).open();
  try {
    for (;;) {
      const bytes = await handle.readBytes(CHUNK);
      if (!bytes.length) return;
      yield bytes;
    }
  } finally {
    handle.close();
  }
}

export async function deleteFile(uri: string): Promise<void> {
  const file = await open(uri);
  if (file.exists) file.delete();
}

/** For a file in the app's cache that has served. Never fails, because the phone empties its cache by itself at some time. */
export async function discardFile(uri: string): Promise<void> {
  await deleteFile(uri).catch(() => {});
}

/** Deletes files and folders in the app's cache, by the beginning of their names. Never fails. */
export async function discardFromCache(prefix: string): Promise<void> {
  try {
    const { Paths } = await import('expo-file-system');
    for (const file of Paths.cache.list()) if (file.name.startsWith(prefix)) file.delete();
  } catch {
    // the next start tries again
  }
}

/**
 * Loads a file into the app's cache, in place of an older one with this name. Returns its address,
 * or null if the server refused. `total` is missing when the server doesn't tell it.
 */
export async function downloadFile(
  url: string,
  name: string,
  onProgress: (written: number, total?: number) => void,
): Promise<string | null> {
  const [{ File, Paths }, { createDownloadResumable }] = await Promise.all([
    import('expo-file-system'),
    import('expo-file-system/legacy'),
  ]);
  const target = new File(Paths.cache, name).uri;
  await deleteFile(target);
  // The newer function reports a refusal only as text.
  const download = createDownloadResumable(url, target, {}, ({ totalBytesWritten, totalBytesExpectedToWrite }) =>
    onProgress(totalBytesWritten, totalBytesExpectedToWrite > 0 ? totalBytesExpectedToWrite : undefined),
  );
  const answer = await download.downloadAsync();
  return answer && answer.status >= 200 && answer.status < 300 ? answer.uri : null;
}

async function open(uri: string): Promise<File> {
  const { File } = await import('expo-file-system');
  return new File(uri);
}
