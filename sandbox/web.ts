import { readFile } from 'node:fs/promises';
import path from 'node:path';

import { Answer } from './wire';

const TYPES = new Map(
  Object.entries({
    '.css': 'text/css; charset=utf-8',
    '.gif': 'image/gif',
    '.html': 'text/html; charset=utf-8',
    '.ico': 'image/x-icon',
    '.jpeg': 'image/jpeg',
    '.jpg': 'image/jpeg',
    '.js': 'text/javascript; charset=utf-8',
    '.json': 'application/json; charset=utf-8',
    '.m4a': 'audio/mp4',
    '.mp4': 'video/mp4',
    '.otf': 'font/otf',
    '.png': 'image/png',
    '.svg': 'image/svg+xml',
    '.ttf': 'font/ttf',
    '.wasm': 'application/wasm',
    '.webp': 'image/webp',
    '.woff': 'font/woff',
    '.woff2': 'font/woff2',
  }),
);

/** A file of the web build. Every other page gets the app itself, which finds the route. */
export async function webFile(folder: string, pathname: string, wantsPage: boolean): Promise<Answer | null> {
  const root = path.resolve(folder);
  const file = path.join(root, decodeURIComponent(pathname));
  const inside = file.startsWith(root + path.sep) && !file.includes('\0');
  return (inside ? await read(file) : null) ?? (wantsPage || pathname === '/' ? read(path.join(root, 'index.html')) : null);
}

async function read(file: string): Promise<Answer | null> {
  try {
    const type = TYPES.get(path.extname(file).toLowerCase()) ?? 'application/octet-stream';
    // Files with a hash in their name never change.
    const cache = /[.-][0-9a-f]{32}\./.test(path.basename(file)) ? 'public, max-age=31536000, immutable' : 'no-cache';
    return new Answer(200, await readFile(file), { 'Content-Type': type, 'Cache-Control': cache });
  } catch {
    return null;
  }
}

/** The requested part of a file. Players need this to jump to another place in a video. */
export function partOf(answer: Answer, range: string | undefined): Answer {
  const [, first, last] = /^bytes=(\d+)-(\d*)$/.exec(range ?? '') ?? [];
  const bytes = Buffer.from(answer.body);
  const start = Number(first);
  const end = Math.min(last ? Number(last) : Infinity, bytes.length - 1);
  if (answer.status !== 200 || first === undefined || start > end) return answer;
  const headers = { ...answer.headers, 'Content-Range': `bytes ${start}-${end}/${bytes.length}` };
  return new Answer(206, bytes.subarray(start, end + 1), headers);
}
