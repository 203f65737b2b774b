/*
 * Feeds made-up backend answers to the release lookup through a replaced fetch, and looks at both
 * the address asked for and the release that comes out. The last test covers the daily limit and
 * the reading of build numbers, with fixed times instead of the clock.
 */
import { fetchLatestAndroidRelease, parseNativeVersionCode, shouldRunAutomaticCheck } from './release';

const release = {
  packageName: 'com.velmora.mobile',
  versionName: '1.42.0',
  versionCode: 42,
  minimumSupportedVersionCode: 40,
  fileName: 'velmora-42.apk',
  downloadUrl: '/downloads/velmora-42.apk',
  fileSize: 5,
  sha256: 'ab'.repeat(32),
  releaseNotes: '',
  publishedAt: '2026-12-20T08:00:00Z',
};

function find(body: unknown, { installed = 41, status = 200 } = {}) {
  const asked: string[] = [];
  const fetcher = (async (url: string) => {
    asked.push(url);
    return { ok: status < 300, json: async () => body };
  }) as unknown as typeof fetch;
  // The base address ends with a slash on purpose: the expected request has a single one after
  // "mobile".
  const result = fetchLatestAndroidRelease({
    backendBaseUrl: 'https://api.velmora.example/mobile/',
    currentVersionCode: installed,
    fetcher,
  });
  return { asked, result };
}

// Published is build 42. Installed 41 is below it, so an update is available, and it is mandatory
// if the minimum is 42 but not if it is 40.
test.each([
  [41, 40, { updateAvailable: true, mandatory: false }],
  [41, 42, { updateAvailable: true, mandatory: true }],
  [42, 40, { updateAvailable: false, mandatory: false }],
])('build %i, with %i as the oldest allowed one', async (installed, minimumSupportedVersionCode, expected) => {
  const { asked, result } = find({ code: 200, data: { ...release, minimumSupportedVersionCode } }, { installed });
  expect(await result).toMatchObject({
    ...expected,
    downloadUrl: 'https://api.velmora.example/downloads/velmora-42.apk',
    sha256: 'AB'.repeat(32),
  });
  expect(asked).toEqual([
    `https://api.velmora.example/mobile/public/app-releases/android/latest?currentVersionCode=${installed}`,
  ]);
});

// Each row spoils an otherwise valid release. The path row changes the address along with the
// name, so that the two still agree and the pattern for file names has to refuse it.
test.each([
  ['another app', { packageName: 'com.other' }],
  ['a file elsewhere', { downloadUrl: 'https://api.velmora.example/downloads/velmora-42.apk' }],
  ['a path in the file name', { fileName: '../x.apk', downloadUrl: '/downloads/../x.apk' }],
  ['a build number as text', { versionCode: '42' }],
  ['a short digest', { sha256: 'ab' }],
  ['no notes', { releaseNotes: undefined }],
  ['an unreadable date', { publishedAt: 'soon' }],
])('refuses a release with %s', async (_, wrong) => {
  await expect(find({ code: 200, data: { ...release, ...wrong } }).result).rejects.toThrow(/^Invalid Android release/);
});

// An answer with another code, or without data, gives null; a failed HTTP status throws.
test('no release is not a failure, but a broken backend is', async () => {
  expect(await find({ code: 0, data: release }).result).toBeNull();
  expect(await find({ code: 200, data: null }).result).toBeNull();
  await expect(find({}, { status: 503 }).result).rejects.toThrow('Update service is unavailable');
});

test('checks once a day', () => {
  expect(shouldRunAutomaticCheck(null, 0)).toBe(true);
  expect(shouldRunAutomaticCheck(0, 86_399_999)).toBe(false);
  expect(shouldRunAutomaticCheck(0, 86_400_000)).toBe(true);
  // The last check lies a year ahead of the present time, as after a clock was set back, and a new
  // check is due all the same.
  expect(shouldRunAutomaticCheck(86_400_000 * 365, 0)).toBe(true);
  expect(parseNativeVersionCode('42')).toBe(42);
  expect(() => parseNativeVersionCode('')).toThrow('unavailable');
});
