// Every permission of the app is listed here, because packages add their own without a word. This sees only the npm
// packages. Android's libraries, which Gradle downloads, can add more: after a change of packages, build the app and look
// into android/app/build/outputs/logs/manifest-merger-release-report.txt.
import { globSync, readFileSync } from 'node:fs';

const EXPECTED = [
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

/** Throws if the app would ask for other permissions. `manifest` is the app's own, to which Gradle adds those of all packages. */
export function checkPermissions(manifest) {
  const packages = globSync(
    ['node_modules/*', 'node_modules/@*/*', 'modules/*'].map((at) => `${at}/android/src/main/AndroidManifest.xml`),
  );
  const removed = permissionsIn(manifest, /<uses-permission[^>]*tools:node="remove"[^>]*>/g);
  const asked = [manifest, ...packages.map((file) => readFileSync(file, 'utf8'))].flatMap((text) => permissionsIn(text));
  const found = [...new Set(asked)].filter((name) => !removed.includes(name)).toSorted();
  if (found.join() !== EXPECTED.join())
    throw new Error(`The app has other permissions than scripts/permissions.mjs lists. It would have:\n${found.join('\n')}`);
}

const permissionsIn = (text, elements = /<uses-permission[^>]*>/g) =>
  [...text.matchAll(elements)].map(([element]) => element.match(/android:name="(?:android\.permission\.)?([^"]+)"/)[1]);
