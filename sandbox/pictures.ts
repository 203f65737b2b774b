// Where the pictures are. Records keep a path; it travels as a whole address, which only a request knows.
import type { SandboxRequest } from './router';

export const address = ({ headers }: Pick<SandboxRequest, 'headers'>, path: string) =>
  path.startsWith('/') ? `http://${headers.host}${path}` : path;

/** The shop's own photograph of a product. A drawn picture has its path already, and other shops have theirs on the web. */
export const productPhoto = (imageUrl: string) =>
  imageUrl.startsWith('/images/') ? `/public/storefront/pictures/${nameOf(imageUrl)}.jpg` : imageUrl;

/** What was photographed in the warehouse: the product itself, where there is a picture of it in `media/`, else its carton. */
export const warehousePhoto = (imageUrl: string) => `/public/warehouse/media/${nameOf(imageUrl) || 'carton'}.jpg`;

const nameOf = (imageUrl: string) => imageUrl.slice(imageUrl.lastIndexOf('/') + 1).replace(/\..*$/, '');
