import { pathFromOutside } from '@/core/rules/outsideAddress';
import { isAwaitedLink } from '@/core/state/awaitedLink';
import { startingPath } from '@/shell/startingPath';
import { openLink } from '@/ui/navigation/openPage';

/** The router calls this for each link that the phone gives the app. */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }): string | Promise<string> {
  if (initial) return startingPath(path);
  if (!isAwaitedLink(path)) openLink(pathFromOutside(path));
  return ''; // the router's own way could close a half-filled checkout
}
