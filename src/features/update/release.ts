/*
 * Asks the backend for the newest Android release and checks the answer before the app may use it.
 * A valid answer is completed with a full download address and two flags, which compare the
 * installed build with the published one. Null means that there is nothing to offer, while an
 * unreachable backend or a malformed release throws, so callers can tell the two apart.
 */
import { isDateTime } from '@/core/rules/dates';

/** The app that customers have. Other builds of it, such as the one for tests, don't update themselves. */
const MAIN_APP_ID = 'com.velmora.mobile';

export const APP_UPDATE_CHECK_INTERVAL_MS = 24 * 60 * 60 * 1000;
/**
 * Covers the whole request, including reading the body.
 */
const LONGEST_WAIT_MS = 15_000;

export type AndroidRelease = {
  packageName: string;
  versionName: string;
  versionCode: number;
  /** Older builds must not be used any more. */
  minimumSupportedVersionCode: number;
  downloadUrl: string;
  fileName: string;
  fileSize: number;
  /** In capitals. */
  sha256: string;
  releaseNotes: string;
  publishedAt: string;
  /**
   * This flag and the next are calculated from the installed build, not read from the answer.
   */
  updateAvailable: boolean;
  mandatory: boolean;
};

/**
 * The default for applicationId replaces undefined but not null: with null, no release is looked
 * up.
 */
type Installed = { backendBaseUrl: string; currentVersionCode: number; applicationId?: string | null; fetcher?: typeof fetch };

/** The newest published release, or null if there is none. */
export async function fetchLatestAndroidRelease({
  backendBaseUrl,
  currentVersionCode,
  applicationId = MAIN_APP_ID,
  fetcher = fetch,
}: Installed): Promise<AndroidRelease | null> {
  if (applicationId !== MAIN_APP_ID) return null;
  const base = backendBaseUrl.replace(/\/$/, '');
  const stop = new AbortController();
  const timer = setTimeout(() => stop.abort(), LONGEST_WAIT_MS);
  try {
    const path = `/public/app-releases/android/latest?currentVersionCode=${currentVersionCode}`;
    const answer = await fetcher(base + path, { headers: { Accept: 'application/json' }, signal: stop.signal });
    if (!answer.ok) throw new Error('Update service is unavailable');
    const { code, data } = (await answer.json()) as { code: unknown; data: unknown };
    // The body has a code of its own besides the HTTP status. Any other code counts as no release,
    // not as a failure.
    return code === 200 && data ? readRelease(data, base, currentVersionCode) : null;
  } catch (error) {
    // A timeout gets the same message as a bad status, in place of the technical one for an
    // aborted request, which stays available as the cause.
    if (stop.signal.aborted) throw new Error('Update service is unavailable', { cause: error });
    throw error;
  } finally {
    clearTimeout(timer);
  }
}

function readRelease(data: unknown, base: string, installed: number): AndroidRelease {
  // Object() makes reading fields possible even if data is a number or a text; the fields are then
  // undefined and the check below fails.
  const r = Object(data) as Record<keyof AndroidRelease, unknown>;
  const { packageName, versionName, versionCode, minimumSupportedVersionCode, fileName, fileSize, releaseNotes } = r;
  // The address must be exactly "/downloads/" plus the file name, and the name can't contain a
  // slash, so the file comes from the backend's own host.
  const isValid =
    packageName === MAIN_APP_ID &&
    typeof versionName === 'string' &&
    isBuildNumber(versionCode) &&
    isBuildNumber(minimumSupportedVersionCode) &&
    typeof fileName === 'string' &&
    /^[\w.-]+\.apk$/.test(fileName) &&
    r.downloadUrl === `/downloads/${fileName}` &&
    typeof fileSize === 'number' &&
    fileSize > 0 &&
    typeof r.sha256 === 'string' &&
    /^[\da-f]{64}$/i.test(r.sha256) &&
    typeof releaseNotes === 'string' &&
    isDateTime(r.publishedAt);
  if (!isValid) throw new Error('Invalid Android release metadata or download URL');
  return {
    packageName,
    versionName,
    versionCode,
    minimumSupportedVersionCode,
    fileName,
    fileSize,
    releaseNotes,
    publishedAt: r.publishedAt as string,
    sha256: (r.sha256 as string).toUpperCase(),
    // the file is beside the backend's interface, not below it
    downloadUrl: new URL(`/downloads/${fileName}`, base).href,
    updateAvailable: installed < versionCode,
    mandatory: installed < minimumSupportedVersionCode,
  };
}

const isBuildNumber = (value: unknown): value is number => Number.isSafeInteger(value) && Number(value) > 0;

/**
 * Null means that no earlier check is known. Without Math.abs, a stored time that lies ahead would
 * block checks until the clock had passed it by a day.
 */
export const shouldRunAutomaticCheck = (lastCheckedAt: number | null, now = Date.now()): boolean =>
  // the phone's clock can also be set back
  lastCheckedAt === null || Math.abs(now - lastCheckedAt) >= APP_UPDATE_CHECK_INTERVAL_MS;

/**
 * "42" gives 42, while null and empty text become 0 and are refused. Passing 0 on would make any
 * valid release look mandatory.
 */
export function parseNativeVersionCode(text: string | null | undefined): number {
  const code = Number(text);
  if (!isBuildNumber(code)) throw new Error('Android native version code is unavailable');
  return code;
}
