import { isAwaitedLink } from '@/core/state/awaitedLink';
import { startingPath } from '@/shell/startingPath';

/** The router calls this for each link that the phone gives the app. An empty path opens nothing. */
export const redirectSystemPath = ({ path, initial }: { path: string; initial: boolean }) =>
  initial ? startingPath(path) : isAwaitedLink(path) ? '' : path;
