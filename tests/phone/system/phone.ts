import { installExpoGlobalPolyfill } from 'expo-modules-core/src/polyfill/dangerous-internal';

import { code } from '../build';
import { createClock } from './clock';
import { createEngine, type Report } from './engine';
import { createLayout } from './layout';
import { device } from './modules/device';
import { measuring } from './modules/measuring';
import { network } from './modules/network';
import { reactNative } from './modules/reactNative';
import { storage } from './modules/storage';
import { createNativeModules, silent } from './nativeModules';
import { createRenderer } from './renderer';
import { createTimers } from './timers';

interface Options {
  /** The address of the backend. */
  backend: string;
  /** What the app has stored earlier. */
  records: Record<string, unknown>;
  /** The link that starts the app. */
  link?: string;
  report: Report;
}

type Emitter = { emit(event: string, details?: object): void };
type AppRegistry = { runApplication(name: string, options: object): void };

// Expo's own classes for browsers, which are the same on a phone.
installExpoGlobalPolyfill();

export type Phone = Awaited<ReturnType<typeof startPhone>>;

/** Starts the Android app. React Native and everything above it are real, and this replaces what lies below. */
export async function startPhone({ backend, records, link, report }: Options) {
  const clock = createClock();
  const engine = createEngine(report);
  const timers = createTimers(clock, engine);
  const renderer = createRenderer(clock, engine, await createLayout());
  const modules = createNativeModules(
    {
      ...reactNative,
      ...device(link),
      ...timers.modules,
      ...measuring(renderer),
      ...storage(records),
      ...network(backend, clock),
    },
    report,
  );
  /** The parts of the app that a phone calls. */
  const parts = new Map<string, () => unknown>();
  Object.assign(engine.globals, timers.globals, {
    nativeFabricUIManager: renderer.native,
    nativeModuleProxy: modules,
    // the views of Expo's packages have no more properties than all views
    expo: { ...globalThis.expo, modules, getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }) },
    // another thread, in which a row of the cart follows the finger
    __workletsModuleProxy: silent(),
    __reanimatedModuleProxy: silent(),
    RN$Bridgeless: true,
    RN$registerCallableModule: (name: string, part: () => unknown) => parts.set(name, part),
  });
  engine.run(code, 'app.js');
  engine.guard(() =>
    (parts.get('AppRegistry')!() as AppRegistry).runApplication('main', { rootTag: 1, initialProps: {}, fabric: true }),
  );
  await clock.pass(1000);
  return {
    ...renderer,
    now: clock.now,
    pass: clock.pass,
    /** Something that happens to the whole app. */
    emitToApp: (event: string, details?: object) =>
      engine.guard(() => (parts.get('RCTDeviceEventEmitter')!() as Emitter).emit(event, details)),
  };
}
