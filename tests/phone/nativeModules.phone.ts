/*
 * Compares two sets of names from the build, without starting the app.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { nativeModules, neededModules } from './build';

test('the Android project has every native module, also those for features that no test uses', () => {
  // If the pattern found no calls, the comparison below would pass without checking anything.
  assert.ok(neededModules.has('SmallPhotos'), 'The build writes calls for native modules in another way than before.');
  assert.deepEqual(
    [...neededModules].filter((name) => !nativeModules.has(name)),
    [],
  );
});
