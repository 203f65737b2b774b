import { pathFromOutside } from '@/core/rules/outsideAddress';
import * as secureStorage from '@/platform/secureStorage';
import { newestLink } from '@/platform/startingLink';

const LAST_STARTING_LINK_KEY = 'velmora.mobile.starting-link.v1';

let isStarting = true;
let answer: Promise<string> | undefined;

/** False when a link opens another page. In a browser, Home has an address too. */
export const startsAtHome = (): boolean => /^(https?:\/\/[^/]*\/?)?$/.test(newestLink() ?? '');

/** The path of the first page. The router may ask several times until the app is drawn, and gets the same answer. */
export function startingPath(path: string): Promise<string> {
  answer ??= withoutUsedLink((isStarting && newestLink()) || path).then(pathFromOutside);
  return answer;
}

/** After this, each new link is opened as it arrives. */
export function finishStart(): void {
  isStarting = false;
  answer = undefined;
}

/**
 * When Android has ended the app, it starts it again with the old link. A link that signs in or sets a password works
 * only once, so opening it again would show an error: home is opened in its place.
 */
async function withoutUsedLink(link: string): Promise<string> {
  if (!/^[\w-]+:\/\/auth\//.test(link)) return link;
  try {
    if ((await secureStorage.getItem(LAST_STARTING_LINK_KEY)) === link) return '/';
    await secureStorage.setItem(LAST_STARTING_LINK_KEY, link);
  } catch {
    // opening a link twice is better than never opening it
  }
  return link;
}
