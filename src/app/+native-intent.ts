import { isAwaitedLink } from '@/core/state/awaitedLink';
import { startingPath } from '@/shell/startingPath';

/** The router asks where a link leads that the phone has handed to the app. An empty path leads nowhere. */
export const redirectSystemPath = ({ path, initial }: { path: string; initial: boolean }) =>
  initial ? startingPath(path) : isAwaitedLink(path) ? '' : path;
