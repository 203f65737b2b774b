// The photos that customers add to reviews, cart lines and orders.
import { both } from '../languages';
import { routes } from '../router';
import { requireCustomer, requireText } from '../rules';
import { keep, nextId } from '../state';
import { Answer, refuseInWords } from '../wire';

/**
 * Stores photos by id in one map, as base64 text with their type and owner, and hands them out in
 * two ways. The customer's route returns the text as it was stored, and only to the owner. The
 * public route decodes it to bytes and asks for no customer. The checks of type and size run in
 * the upload route, before `upload` stores anything.
 */
const uploads = keep(() => ({ byId: new Map<string, { customerId: string; mime: string; base64: string }>() }));

const NO_PHOTO = both('This photo is no longer available.', '此照片已不存在。');
const MAX_BYTES = 5 * 1024 * 1024;

export const mediaRoutes = routes({
  'POST /client/commerce/media': (request) => {
    const customerId = requireCustomer(request).id;
    const [mime, base64] = [requireText(request.body, 'mime'), requireText(request.body, 'base64')];
    if (!['image/jpeg', 'image/png'].includes(mime))
      refuseInWords('media_type', both('Choose a JPEG or PNG photo.', '请选择 JPEG 或 PNG 格式的照片。'));
    // This counts the decoded bytes, not the longer base64 text: 6,990,508 characters can hold
    // 5,242,880 bytes. Exactly that many bytes still pass.
    if (Buffer.byteLength(base64, 'base64') > MAX_BYTES)
      refuseInWords('media_size', both('Choose a photo smaller than 5 MB.', '请选择小于 5 MB 的照片。'));
    return { id: upload(customerId, mime, base64) };
  },

  'GET /client/commerce/media/:id': (request) => {
    const upload = uploads.byId.get(request.params.id);
    // An unknown id gives undefined, which equals no customer's id, so a missing photo and another
    // customer's photo get the same 404.
    if (upload?.customerId !== requireCustomer(request).id) return refuseInWords('media_missing', NO_PHOTO, 404);
    return { mime: upload.mime, base64: upload.base64 };
  },

  /** The pictures of a review are public. */
  'GET /public/commerce/media/:id': ({ params }) => {
    const upload = uploads.byId.get(params.id) ?? refuseInWords('media_missing', NO_PHOTO, 404);
    return new Answer(200, Buffer.from(upload.base64, 'base64'), { 'Content-Type': upload.mime });
  },
});

export function upload(customerId: string, mime: string, base64: string): string {
  const id = nextId();
  uploads.byId.set(id, { customerId, mime, base64 });
  return id;
}

/** The path of a picture in a review. The app adds the backend's address. */
export const mediaPath = (id: string) => `/public/commerce/media/${id}`;
