// Where the pictures are. Records keep a path; it travels as a whole address, which only a request knows.
import { readFile } from 'node:fs/promises';

import { draw } from './drawings';
import type { SandboxRequest } from './router';
import { Answer } from './wire';

export const address = ({ headers }: Pick<SandboxRequest, 'headers'>, path: string) =>
  path.startsWith('/') ? `http://${headers.host}${path}` : path;

/** The shop's own photograph of a product; other shops have theirs on the web. */
export const productPhoto = (imageUrl: string) => imageUrl.replace('/images/products/', '/public/storefront/pictures/');

/** The same product as the warehouse photographed it; "carton" and the like are there by their own names. */
export const warehousePhoto = (imageUrl: string) => `/public/warehouse/media/${subjectOf(imageUrl) || 'carton'}.jpg`;

/** "/public/catalog/pictures/smart-desk-light.black.svg" shows a "smart-desk-light". */
const subjectOf = (imageUrl: string) => imageUrl.slice(imageUrl.lastIndexOf('/') + 1).replace(/\..*$/, '');

/** What nobody photographed lies on the warehouse's table as the shop draws it. */
export async function drawOnTable(file: string): Promise<Answer> {
  const [table, thing] = await Promise.all([readFile('sandbox/media/table.jpg', 'base64'), draw(file.replace('.jpg', '.svg'))]);
  const content = `<image width="800" height="800" href="data:image/jpeg;base64,${table}"/><g transform="translate(180 50) scale(.55)">${thing?.body ?? ''}</g>`;
  return new Answer(200, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 800">${content}</svg>`, { 'Content-Type': 'image/svg+xml' });
}
