import * as secureStorage from '@/platform/secureStorage';
import { newestLink } from '@/platform/startingLink';

const LAST_STARTING_LINK_KEY = 'velmora.mobile.starting-link.v1';

let isStarting = true;
let answer: Promise<string> | undefined;

/** Where the app begins. The router knows of a path, and may ask again until the app is drawn. */
export function startingPath(path: string): Promise<string> {
  answer ??= unspent((isStarting && newestLink()) || path);
  return answer;
}

/** From now on links are told as they come. */
export function endStart(): void {
  isStarting = false;
  answer = undefined;
}

/**
 * An app that Android has ended begins again as it began first, with the same link. One that signs in or sets a password
 * has served by then: it would greet its customer with a failure, again and again.
 */
async function unspent(link: string): Promise<string> {
  if (!/^[\w-]+:\/\/auth\//.test(link)) return link;
  try {
    if ((await secureStorage.getItem(LAST_STARTING_LINK_KEY)) === link) return '/';
    await secureStorage.setItem(LAST_STARTING_LINK_KEY, link);
  } catch {
    // rather twice than never
  }
  return link;
}
