let awaited: string | undefined;

/**
 * While `run` lasts, an app link that begins like this one is its answer and opens no page of its own: whoever leads the
 * customer to another site knows where to go on afterwards.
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
