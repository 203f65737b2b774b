import { globSync, readFileSync } from 'node:fs';

const folder = process.env.VELMORA_ANDROID_BUILD;
if (!folder) throw new Error('Use "npm run test:phone", which builds the app for these tests.');

/** The app that Android gets. */
export const code = readFileSync(globSync(`${folder}/_expo/static/js/android/*.js`)[0]!, 'utf8');

/** The names of the native modules in the Android project. */
export const nativeModules = new Set<string>(JSON.parse(readFileSync(`${folder}/native-modules.json`, 'utf8')));

/** Expo asks for this one only in its own app for development. */
const NEVER_NEEDED = 'ExpoGo';

/** The names of the native modules without which some feature of the app fails. */
export const neededModules = new Set(
  [...code.matchAll(/(?:requireNativeModule|getEnforcing)\)?\(['"](\w+)['"]\)/g)]
    .map((call) => call[1]!)
    .filter((name) => name !== NEVER_NEEDED),
);
