// Checks the Android project that app.config.js and the packages make.
import { globSync, readFileSync } from 'node:fs';

/**
 * Every permission of the app is listed here, because packages add their own without a word. This sees only the npm
 * packages. Android's libraries, which Gradle downloads, can add more: after a change of packages, build the app and look
 * into android/app/build/outputs/logs/manifest-merger-release-report.txt.
 */
const PERMISSIONS = [
  'ACCESS_COARSE_LOCATION', // suggests the country
  'ACCESS_NETWORK_STATE', // loads missing pictures when the connection is back
  'CAMERA',
  'DETECT_SCREEN_CAPTURE', // offers to share a screenshot of the app
  'INTERNET',
  'MODIFY_AUDIO_SETTINGS', // for the recorder
  'READ_EXTERNAL_STORAGE', // photos, before Android 13
  'READ_MEDIA_IMAGES',
  'READ_MEDIA_VISUAL_USER_SELECTED', // only the photos that the customer chose
  'RECORD_AUDIO',
  'REQUEST_INSTALL_PACKAGES', // opens the installer for an update of the app
  'WRITE_EXTERNAL_STORAGE', // saves pictures, before Android 11
];

/** What the plugins of app.config.js must have written into the Android project, and what happens without it. */
const SETTINGS = [
  [/android:supportsRtl="false"/, 'The app would be mirrored for languages that are written from right to left.'],
  [/android:taskAffinity=""/, 'On older phones, another app could put its own page into the task of this one.'],
  [/android:usesCleartextTraffic="false"/, 'Older phones would allow connections without encryption.'],
  [/android:allowBackup="false"/, 'Typed addresses and notes about payments would be in the backups of the phone.'],
  [/android:dataExtractionRules="@xml\/nothing_leaves"/, 'The same would be copied to a new phone.'],
  ...['fontScale', 'density', 'fontWeightAdjustment', 'locale', 'layoutDirection'].map((change) => [
    new RegExp(`android:configChanges="[^"]*\\b${change}\\b`),
    `A change of ${change} in Android’s settings would lead back to Home.`,
  ]),
  [
    /BrowserProxyActivity" android:documentLaunchMode="always"/,
    'A payment page that was left open would appear again for the next order.',
  ],
  [/TransportBackendDiscovery" tools:node="remove"/, 'The barcode scanner would report its use to Google.'],
  [/BIND_GET_INSTALL_REFERRER_SERVICE" tools:node="remove"/, 'The app would ask for a permission that it doesn’t need.'],
  [/<item name="android:forceDarkAllowed"[^>]*>false</, 'Some phones would change all colours in dark mode.'],
];

/** Throws if the project in this folder has other permissions, or lacks one of the settings. */
export function checkNativeProject(folder) {
  const manifest = readFileSync(`${folder}/android/app/src/main/AndroidManifest.xml`, 'utf8');
  const styles = readFileSync(`${folder}/android/app/src/main/res/values/styles.xml`, 'utf8');
  checkPermissions(manifest);
  const missing = SETTINGS.filter(([setting]) => !setting.test(manifest + styles)).map(([, consequence]) => consequence);
  if (missing.length) throw new Error(missing.join('\n'));
}

/** `manifest` is the app's own, to which Gradle adds those of all packages. */
function checkPermissions(manifest) {
  const packages = globSync(
    ['node_modules/*', 'node_modules/@*/*', 'modules/*'].map((at) => `${at}/android/src/main/AndroidManifest.xml`),
  );
  const removed = permissionsIn(manifest, /<uses-permission[^>]*tools:node="remove"[^>]*>/g);
  const asked = [manifest, ...packages.map((file) => readFileSync(file, 'utf8'))].flatMap((text) => permissionsIn(text));
  const found = [...new Set(asked)].filter((name) => !removed.includes(name)).toSorted();
  if (found.join() !== PERMISSIONS.join())
    throw new Error(`The app has other permissions than scripts/native-project.mjs lists. It would have:\n${found.join('\n')}`);
}

const permissionsIn = (text, elements = /<uses-permission[^>]*>/g) =>
  [...text.matchAll(elements)].map(([element]) => element.match(/android:name="(?:android\.permission\.)?([^"]+)"/)[1]);
