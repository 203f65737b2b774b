// Where the pictures are. Records keep a path; it travels as a whole address, which only a request knows.
import { draw } from './drawings';
import type { SandboxRequest } from './router';
import { webFile } from './web';
import { Answer } from './wire';

export const address = ({ headers }: Pick<SandboxRequest, 'headers'>, path: string) =>
  path.startsWith('/') ? `http://${headers.host}${path}` : path;

/** The shop's own photograph of a product; other shops have theirs on the web. */
export const productPhoto = (imageUrl: string) => imageUrl.replace('/images/products/', '/public/storefront/pictures/');

/** The same product as the warehouse photographed it; "carton" and the like are there by their own names. */
export const warehousePhoto = (imageUrl: string, look = '') => `/public/warehouse/media/${subjectOf(imageUrl) || 'carton'}${look}.jpg`;

export const NEAR = '.near';

/** "/public/catalog/pictures/smart-desk-light.black.svg" shows a "smart-desk-light". */
const subjectOf = (imageUrl: string) => imageUrl.slice(imageUrl.lastIndexOf('/') + 1).replace(/\..*$/, '');

/** What nobody photographed lies on the warehouse's table as the shop draws it, and a close-up is cut out when asked for. */
export async function developPhoto(file: string): Promise<Answer> {
  const photo = await inMedia(file);
  if (photo) return photo;
  const [subject = ''] = file.split('.');
  const taken = await inMedia(`${subject}.jpg`);
  const content = taken ? embed(taken) : embed(await inMedia('table.jpg')) + (await lay(subject));
  const viewBox = file.includes(NEAR) ? '230 180 340 340' : '0 0 800 800';
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}">${content}</svg>`;
  return new Answer(200, svg, { 'Content-Type': 'image/svg+xml' });
}

const inMedia = (file: string) => webFile('sandbox/media', `/${file}`, false);

const embed = (photo: Answer | null) =>
  `<image width="800" height="800" href="data:image/jpeg;base64,${Buffer.from(photo?.body ?? '').toString('base64')}"/>`;

const lay = async (subject: string) => `<g transform="translate(180 110) scale(.55)">${(await draw(`${subject}.svg`))?.body ?? ''}</g>`;
