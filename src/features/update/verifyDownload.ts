import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { readChunks } from '@/platform/files';

/** Throws an error if the file is not the published one. Reads it in pieces, because it can be larger than the memory. */
export async function verifyDownloadedApkSha256(uri: string, published: string, chunksOf = readChunks): Promise<void> {
  const expected = published.trim().toUpperCase();
  if (!/^[\dA-F]{64}$/.test(expected)) throw new Error('Published release SHA-256 digest is invalid.');
  const hash = sha256.create();
  for await (const chunk of chunksOf(uri)) hash.update(chunk);
  if (bytesToHex(hash.digest()).toUpperCase() !== expected) {
    throw new Error('Downloaded APK SHA-256 digest does not match the published release.');
  }
}
