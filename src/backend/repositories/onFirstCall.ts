type Operation = (...input: unknown[]) => Promise<unknown>;

/**
 * Loads a repository's code when its first operation is called, so that a screen loads only what it uses. Every
 * operation seems to exist, so use this only for repositories that have all of them.
 */
export function onFirstCall<Repository extends object>(load: () => Promise<Repository>): Repository {
  const operations = new Map<string, Operation>();
  let loaded: Promise<Repository> | undefined;

  const call = async (name: string, input: unknown[]) => {
    loaded ??= load();
    const repository = await loaded.catch((error: unknown) => {
      // for example, a browser was offline: the next call tries again
      loaded = undefined;
      throw error;
    });
    return (repository as Record<string, Operation>)[name]!(...input);
  };

  return new Proxy({} as Repository, {
    get(_, name) {
      // `await` checks every object for a "then" function
      if (typeof name !== 'string' || name === 'then') return undefined;
      const operation = operations.get(name) ?? ((...input) => call(name, input));
      operations.set(name, operation);
      return operation;
    },
  });
}
