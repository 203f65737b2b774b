// Paths and addresses of pictures. Records contain a path, and `address` adds the host of the request.
import { readdirSync, readFileSync } from 'node:fs';

import { draw, embed } from './drawings';
import type { SandboxRequest } from './router';
import { webFile } from './web';
import { Answer, refuse } from './wire';

export const address = ({ headers }: Pick<SandboxRequest, 'headers'>, path: string) =>
  path.startsWith('/') ? `http://${headers.host}${path}` : path;

/** Completes the address of every picture, film and page in an answer, also inside texts with JSON. */
export const withHost = <T>({ headers }: Pick<SandboxRequest, 'headers'>, answer: T): T =>
  JSON.parse(JSON.stringify(answer).replaceAll(/(\\*")\/public\//g, `$1http://${headers.host}/public/`));

/** The shop's own photograph of a product. Other shops' pictures are on the web. */
export const productPhoto = (imageUrl: string) => imageUrl.replace('/images/products/', '/public/storefront/pictures/');

/** A photograph of the product in the warehouse. Pictures such as "carton" have their own names. */
export const warehousePhoto = (imageUrl: string, view = 0) =>
  `/public/warehouse/media/${nameOf(imageUrl) || 'carton'}${view > 0 ? `.view${view}` : ''}.jpg`;

/** Only the usual colours were filmed. */
export const warehouseFilm = (imageUrl: string) => `/public/warehouse/media/${nameOf(imageUrl) || 'carton'}.mp4`;

/** What a path shows: "smart-desk-light.silver" for "/public/catalog/pictures/smart-desk-light.silver.webp". */
const nameOf = (imageUrl: string) => imageUrl.slice(imageUrl.lastIndexOf('/') + 1).replace(/\.\w+$/, '');

/** The product on a picture, whatever its colour. */
export const pictureSubject = (imageUrl: string) => nameOf(imageUrl).replace(/\..*$/, '');

/**
 * If there is no photograph, puts the product on a picture of the warehouse's table. Close-ups are cut out of the larger
 * picture. A product without a film is shown in its box.
 */
export async function warehousePicture(file: string): Promise<Answer> {
  const photo = await inMedia(file);
  if (photo) return photo;
  if (file.endsWith('.mp4')) return (await inMedia('carton.mp4')) ?? refuse(404, 404, 'No such film');
  const subject = file.replace(/(\.view\d+)?\.jpg$/, '');
  const taken = await inMedia(`${subject}.jpg`);
  const [table, thing] = await Promise.all([inMedia('table.jpg'), draw(`${subject}.icon.webp`)]);
  const content = taken ? embed(taken) : embed(table!) + (thing ? embed(thing, [60, 0, 680]) : '');
  const viewBox = part(Number(/\.view(\d+)/.exec(file)?.[1] ?? 0));
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="${viewBox}">${content}</svg>`;
  return new Answer(200, svg, { 'Content-Type': 'image/svg+xml' });
}

/** Each view is closer to another part of the goods. */
function part(view: number): string {
  if (view === 0) return '0 0 800 800';
  const size = 340 + ((view * 60) % 180);
  return [150 + ((view * 83) % (560 - size)), 110 + ((view * 47) % (560 - size)), size, size].join(' ');
}

let photographs: Map<string, string> | undefined;

/** The slug of the product on one of our own photographs. */
export function productOn(picture: string): string | undefined {
  photographs ??= new Map(
    ['assets/products', 'sandbox/media'].flatMap((folder) =>
      readdirSync(folder)
        .filter((file) => file.endsWith('.jpg'))
        .map((file) => [readFileSync(`${folder}/${file}`, 'base64'), file.replace('.jpg', '')] as const),
    ),
  );
  return photographs.get(picture);
}

const inMedia = (file: string) => webFile('sandbox/media', `/${file}`, false);
