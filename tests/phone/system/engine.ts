import vm from 'node:vm';

/** What went wrong, as the log of the phone would say it. */
export type Report = (...details: unknown[]) => void;

export type Engine = ReturnType<typeof createEngine>;

/**
 * A JavaScript engine with what phones offer, and nothing that only browsers or Node have. So an app that uses `document`
 * fails here too.
 */
export function createEngine(report: Report) {
  const context = vm.createContext();
  const globals = vm.runInContext('globalThis', context) as Record<string, unknown>;
  const silent = () => {};
  Object.assign(globals, {
    global: globals,
    window: globals,
    console: { log: silent, info: silent, debug: silent, warn: silent, trace: silent, error: report },
    TextEncoder,
    atob,
    btoa,
    HermesInternal: { hasPromise: () => true },
  });
  delete globals.WebAssembly;

  return {
    globals,
    report,
    run: (code: string, file: string) => void vm.runInContext(code, context, { filename: file }),
    /** An error in a press or a timer ends only this piece of work. */
    guard: (work: () => void) => {
      try {
        work();
      } catch (error) {
        report(error);
      }
    },
  };
}
