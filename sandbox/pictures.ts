// Paths and addresses of pictures. Records contain a path, and `address` adds the host of the request.
import { draw } from './drawings';
import type { SandboxRequest } from './router';
import { webFile } from './web';
import { Answer } from './wire';

export const address = ({ headers }: Pick<SandboxRequest, 'headers'>, path: string) =>
  path.startsWith('/') ? `http://${headers.host}${path}` : path;

/** The shop's own photograph of a product. Other shops' pictures are on the web. */
export const productPhoto = (imageUrl: string) => imageUrl.replace('/images/products/', '/public/storefront/pictures/');

/** A photograph of the product in the warehouse. Pictures such as "carton" have their own names. */
export const warehousePhoto = (imageUrl: string, look = '') =>
  `/public/warehouse/media/${subjectOf(imageUrl) || 'carton'}${look}.jpg`;

export const NEAR = '.near';

/** The product in a path: "/public/catalog/pictures/smart-desk-light.black.svg" shows a "smart-desk-light". */
const subjectOf = (imageUrl: string) => imageUrl.slice(imageUrl.lastIndexOf('/') + 1).replace(/\..*$/, '');

/** If there is no photograph, draws the product on the warehouse's table. A close-up is cut out of the larger picture. */
export async function warehousePicture(file: string): Promise<Answer> {
  const photo = await inMedia(file);
  if (photo) return photo;
  const [subject = ''] = file.split('.');
  const taken = await inMedia(`${subject}.jpg`);
  const content = taken ? embed(taken) : embed(await inMedia('table.jpg')) + (await drawOnTable(subject));
  const viewBox = file.includes(NEAR) ? '230 180 340 340' : '0 0 800 800';
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}">${content}</svg>`;
  return new Answer(200, svg, { 'Content-Type': 'image/svg+xml' });
}

const inMedia = (file: string) => webFile('sandbox/media', `/${file}`, false);

const embed = (photo: Answer | null) =>
  `<image width="800" height="800" href="data:image/jpeg;base64,${Buffer.from(photo?.body ?? '').toString('base64')}"/>`;

const drawOnTable = async (subject: string) =>
  `<g transform="translate(180 110) scale(.55)">${(await draw(`${subject}.svg`))?.body ?? ''}</g>`;
