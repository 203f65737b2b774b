import { nativeModules, neededModules } from '../build';
import type { Report } from './engine';

/** The modules of the Android project, by their names. `answers` are the functions that can't just do nothing. */
export function createNativeModules(answers: Record<string, object>, report: Report): object {
  const modules = new Map<string, object>();
  return new Proxy(
    {},
    {
      get: (_, name) => {
        if (typeof name === 'symbol') return undefined;
        if (!nativeModules.has(name)) {
          if (neededModules.has(name)) report(`The Android project has no native module "${name}".`);
          return undefined;
        }
        if (!modules.has(name)) modules.set(name, silent(answers[name]));
        return modules.get(name);
      },
    },
  );
}

/** A module whose other functions do nothing. */
export function silent(answers: object = {}): object {
  return new Proxy(Object.assign(new globalThis.expo.NativeModule(), answers), {
    get: (target, name, receiver) => {
      if (name in target || typeof name === 'symbol' || name === 'then' || name === 'toJSON')
        return Reflect.get(target, name, receiver);
      // the packages derive their classes from native ones
      if (/^[A-Z]/.test(name)) return globalThis.expo.SharedObject;
      return name === 'getConstants' ? () => ({}) : async () => {};
    },
  });
}
