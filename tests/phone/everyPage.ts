import { existsSync } from 'node:fs';

import { everyPath, pageOf } from '../support/everyPath';
import type { PhoneApp } from './phoneTest';

/** Opens every path of the app with a link, and throws if a page fails, is empty or is another one than it should. */
export async function openEveryPage(app: PhoneApp, { isGuest = false } = {}): Promise<void> {
  const paths = (await everyPath(app.sandbox)).map((path) => ({ path, page: pageOf(path, isGuest).split('?')[0]! }));
  // Home comes first: a payment doesn't close when the customer goes back, and links never close it
  paths.sort((one, other) => Number(other.page === '/') - Number(one.page === '/'));
  const wrong: string[] = [];
  for (const { path, page } of paths) {
    await app.openLink(path);
    if (!leadsTo(app.route(), page)) wrong.push(`${path} opens ${app.route()}, not ${page}`);
    if (app.texts().length < 2) wrong.push(`${path} is empty`);
    // links open above each other, and a hundred pages would be slow
    await app.pressBack();
    wrong.push(...app.takeErrors().map((error) => `${path}: ${error}`));
  }
  if (wrong.length > 0) throw new Error(wrong.join('\n'));
}

function leadsTo(route: string, page: string): boolean {
  if (route === '(tabs)') return existsSync(`src/app/(tabs)${page === '/' ? '/index' : page}.tsx`);
  return new RegExp(`^/${route.replace(/\/?index$/, '').replace(/\[\w+\]/g, '[^/]+')}$`).test(page);
}
