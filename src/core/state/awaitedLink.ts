let awaited: string | undefined;

/**
 * While `run` lasts, an app link that starts with `link` ends the wait, and the router doesn't open it. The code that
 * opened the other site decides what happens next.
 */
export async function awaitingLink(link: string, run: () => Promise<unknown>): Promise<void> {
  awaited = link;
  try {
    await run();
  } finally {
    awaited = undefined;
  }
}

export const isAwaitedLink = (link: string): boolean => awaited !== undefined && link.startsWith(awaited);
