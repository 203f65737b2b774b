import { isAwaitedLink } from '@/core/state/awaitedLink';
import { startingPath, withoutDesignedState } from '@/shell/startingPath';
import { openLink } from '@/ui/navigation/openPage';

/** The router calls this for each link that the phone gives the app. */
export function redirectSystemPath({ path: link, initial }: { path: string; initial: boolean }): string | Promise<string> {
  const path = withoutDesignedState(link);
  if (initial) return startingPath(path);
  if (!isAwaitedLink(path)) openLink(path);
  return ''; // the router's own way could close a half-filled checkout
}
