/*
 * Runs the update commands against a pretended phone, whose storage, downloads and installer are
 * plain variables that the tests read afterwards. The digest check is the real one, fed with
 * chunks from memory. A restart is played by a second phone that gets the storage of the first.
 */
import type { AndroidRelease } from '@/features/update/release';
import { createAppUpdate } from './appUpdate';
import { verifyDownloadedApkSha256 } from './verifyDownload';

/**
 * 200,000 bytes make three full chunks of 65,536 and a rest of 3,392, so the digest has to be
 * built up over several chunks. The pattern of 251 doesn't fit evenly into a chunk, so the full
 * chunks differ from one another.
 */
const FILE = new Uint8Array(200_000).map((_, index) => index % 251);
/** Calculated by another program. */
const digest = 'E24BC62381F1224FBBB74688663F8F9743B9680B193EDD666835E97B06E730EB';

/**
 * The two flags are fixed here, while the app calculates them from the installed build. The cast
 * allows the fields that these tests don't need to be left out.
 */
const release = {
  versionName: '1.42.0',
  versionCode: 42,
  minimumSupportedVersionCode: 42,
  downloadUrl: 'https://api.velmora.example/downloads/velmora-42.apk',
  fileSize: FILE.length,
  sha256: digest,
  updateAvailable: true,
  mandatory: true,
} as AndroidRelease;

/** A phone that downloads this file. */
function phone({ file = FILE, buildNumber = '41', stored = new Map<string, string>(), releases = [release] } = {}) {
  const installed: string[] = [];
  const deleted: string[] = [];
  const told: string[] = [];
  let downloads = 0;
  async function* chunks() {
    for (let start = 0; start < file.length; start += 65_536) yield file.subarray(start, start + 65_536);
  }
  const update = createAppUpdate({
    info: { id: 'com.velmora.mobile', versionName: '1.41.0', buildNumber },
    storage: {
      getItem: async (key) => stored.get(key) ?? null,
      setItem: async (key, text) => void stored.set(key, text),
      removeItem: async (key) => void stored.delete(key),
    },
    // Gives the releases in order and then keeps repeating the last one.
    fetchRelease: async () => (releases.length > 1 ? releases.shift()! : releases[0]!),
    download: async () => {
      downloads++;
      return 'file:app';
    },
    readSize: async () => file.length,
    verify: (uri, expected) => verifyDownloadedApkSha256(uri, expected, chunks),
    deleteFile: async (uri) => void deleted.push(uri),
    discardFromCache: async (prefix) => void deleted.push(prefix),
    install: async (uri) => void installed.push(uri),
    tell: async (title, message) => void told.push(`${title}: ${message}`),
  });
  return { update, installed, deleted, told, stored, state: update.store.getState, countDownloads: () => downloads };
}

test('installs a release once, also after a double tap', async () => {
  const { update, installed, state, countDownloads } = phone();
  await update.checkForUpdate(true);
  // The first call sets downloading before it waits for anything, so the second one sees it and
  // returns.
  await Promise.all([update.downloadAndInstall(), update.downloadAndInstall()]);
  expect(installed).toEqual(['file:app']);
  expect(countDownloads()).toBe(1);
  expect(state()).toMatchObject({ downloading: false, progress: 1, error: '' });
});

// The last column counts deleted files. The changed file has the right size, fails at the digest
// and is deleted; the shorter one has 199,999 bytes and is refused before the digest is
// calculated.
test.each([
  ['a changed file', new Uint8Array(FILE.length), /SHA-256 digest does not match/, 1],
  ['a shorter file', FILE.subarray(1), /size does not match/, 0],
])('never installs %s', async (_, file, reason, removed) => {
  const { update, installed, deleted, told } = phone({ file });
  await update.checkForUpdate(true);
  await update.downloadAndInstall();
  expect(installed).toEqual([]);
  expect(deleted).toHaveLength(removed);
  expect(told[0]).toMatch(reason);
});

test('a required release stays required after a restart, until it is installed', async () => {
  const { update, stored } = phone();
  await update.checkForUpdate();
  const restarted = phone({ stored });
  await restarted.update.restore();
  expect(restarted.state().release).toEqual(release);
  // the backend is asked only once a day
  expect(await restarted.update.checkForUpdate()).toBeNull();
  // Build 42 is no longer below the minimum of 42, so the stored release isn't shown again.
  const updated = phone({ stored, buildNumber: '42' });
  await updated.update.restore();
  expect(updated.state().release).toBeNull();
});

// The first press fails because the digest is that of another file. That error makes the second
// press ask the backend again before it downloads, and this forced check ignores how recent the
// last one was. It gets the third release, whose digest fits.
test('a required release whose file was replaced installs at the next press, also a moment after another check', async () => {
  const old = { ...release, sha256: '0'.repeat(64) };
  const { update, installed } = phone({ releases: [{ ...old, mandatory: false }, old, release] });
  await update.checkForUpdate();
  await update.checkForUpdate(true);
  await update.downloadAndInstall();
  expect(installed).toEqual([]);
  await update.downloadAndInstall();
  expect(installed).toEqual(['file:app']);
});

test('a phone without a build number says so', async () => {
  // Empty text becomes 0, which is no valid build number. The check throws before it asks the
  // backend, and the command turns that into a message.
  const { update, told } = phone({ buildNumber: '' });
  await update.checkForUpdate(true);
  expect(told).toEqual(['Update check failed: Android native version code is unavailable']);
});
