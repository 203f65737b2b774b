type Operation = (...input: unknown[]) => Promise<unknown>;

/**
 * A repository whose code is loaded when its first operation is called, so that a screen pays only for the domains that
 * it asks something. Every operation seems to be there: it is for repositories that lack none of their contract.
 */
export function onFirstCall<Repository extends object>(load: () => Promise<Repository>): Repository {
  const operations = new Map<string, Operation>();
  let loaded: Promise<Repository> | undefined;

  const call = async (name: string, input: unknown[]) => {
    loaded ??= load();
    const repository = await loaded.catch((error: unknown) => {
      // a browser without a connection: the next call tries again
      loaded = undefined;
      throw error;
    });
    return (repository as Record<string, Operation>)[name]!(...input);
  };

  return new Proxy({} as Repository, {
    get(_, name) {
      // `await` looks for a "then" on whatever it is given
      if (typeof name !== 'string' || name === 'then') return undefined;
      const operation = operations.get(name) ?? ((...input) => call(name, input));
      operations.set(name, operation);
      return operation;
    },
  });
}
