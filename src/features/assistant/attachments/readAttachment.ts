import { safeUuid } from '@/core/state/uuid';
import type { AiAttachment } from '@/features/assistant/conversation';
import { discardFile, readBase64 } from '@/platform/files';
import { readPhoto } from '@/platform/photos';

const TYPES = new Map([
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
  ['pdf', 'application/pdf'],
  ['txt', 'text/plain'],
  ['csv', 'text/csv'],
  ['json', 'application/json'],
  ['xlsx', 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet'],
]);

export const AI_ATTACHMENT_MIME_TYPES = [...new Set(TYPES.values())];
export const AI_ATTACHMENT_MAX_BYTES = 5_242_880;

type Source = { uri: string; name: string; /** What the phone says about the file. */ mime?: string; base64?: string | null };

/** Reads a file that the customer has chosen. Throws an error with a sentence for them if it can't be sent. */
export async function readAttachment({ uri, name, mime: hint = '', base64: given }: Source): Promise<AiAttachment> {
  const claimed = TYPES.get(name.slice(name.lastIndexOf('.') + 1).toLowerCase()) ?? hint;
  if (!AI_ATTACHMENT_MIME_TYPES.includes(claimed)) throw new Error('Choose a JPG, PNG, PDF, CSV, TXT, JSON or XLSX file.');
  const base64 = given || (await (claimed.startsWith('image/') ? readPhoto : readBase64)(uri));
  const size = byteCount(base64);
  if (size === 0 || size > AI_ATTACHMENT_MAX_BYTES) throw new Error('Choose a file smaller than 5 MB.');
  const file = { key: safeUuid(), uri, base64, size };
  if (!claimed.startsWith('image/')) return { ...file, name, mime: claimed };

  // the name of a picture can be wrong, its first bytes can't
  const image = IMAGES.find(({ start }) => base64.startsWith(start));
  if (!image) throw new Error('This image could not be read. Choose a JPG or PNG photo.');
  return { ...file, name: name.replace(/\.[^.]*$/, '') + image.ending, mime: image.mime };
}

/** The same for a file that only the app has. It is deleted, and the attachment keeps the picture itself. */
export async function takeAttachment(source: Source): Promise<AiAttachment> {
  try {
    const file = await readAttachment(source);
    return { ...file, uri: `data:${file.mime};base64,${file.base64}` };
  } finally {
    void discardFile(source.uri);
  }
}

const IMAGES = [
  { start: '/9j/', mime: 'image/jpeg', ending: '.jpg' },
  { start: 'iVBORw0KGgo', mime: 'image/png', ending: '.png' },
];

function byteCount(base64: string): number {
  const padding = /=*$/.exec(base64)?.[0].length ?? 0;
  return Math.floor((base64.length * 3) / 4) - padding;
}
