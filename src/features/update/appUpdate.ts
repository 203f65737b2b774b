import { createStore } from 'zustand/vanilla';
import { MOBILE_BACKEND_BASE_URL } from '@/backend/app/settings';
import {
  type AndroidRelease,
  fetchLatestAndroidRelease,
  parseNativeVersionCode,
  shouldRunAutomaticCheck,
} from '@/features/update/release';
import { verifyDownloadedApkSha256 } from '@/features/update/verifyDownload';
import { appInfo } from '@/platform/appInfo';
import { deleteFile, discardFromCache, downloadFile, readSize } from '@/platform/files';
import { openInstaller } from '@/platform/packageInstaller';
import { getItem, removeItem, setItem } from '@/platform/plainStorage';
import { ask, tell } from '@/ui/QuestionDialog';

export type AppUpdateState = {
  checking: boolean;
  downloading: boolean;
  /** From 0 to 1. */
  progress: number;
  error: string;
  /** The newest release, also when it is installed already. */
  release: AndroidRelease | null;
  currentVersionName: string;
  currentVersionCode: number | null;
  lastCheckedAt: number | null;
};

const LAST_CHECK_KEY = 'velmora.app-update.last-checked-at';
/** A release without which the app must not be used, so that it is still required after a restart without a connection. */
const REQUIRED_KEY = 'velmora.app-update.required';

const FILE_PREFIX = 'velmora-update-';

const DEVICE = {
  info: appInfo,
  storage: { getItem, setItem, removeItem },
  fetchRelease: fetchLatestAndroidRelease,
  download: downloadFile,
  readSize,
  verify: verifyDownloadedApkSha256,
  deleteFile,
  discardFromCache,
  install: openInstaller,
  tell,
};

export const appUpdate = createAppUpdate();

/** Finds, downloads and installs newer versions of the app. No command throws. */
export function createAppUpdate(device = DEVICE) {
  const { info, storage } = device;
  const store = createStore<AppUpdateState>()(() => ({
    checking: false,
    downloading: false,
    progress: 0,
    error: '',
    release: null,
    currentVersionName: info.versionName ?? '—',
    currentVersionCode: Number(info.buildNumber) || null,
    lastCheckedAt: null,
  }));
  let isRunning = false;
  const show = (state: Partial<AppUpdateState>) => store.setState(state);

  async function check(forced: boolean): Promise<AndroidRelease | null> {
    const currentVersionCode = parseNativeVersionCode(info.buildNumber);
    const stored = Number(await storage.getItem(LAST_CHECK_KEY));
    const lastCheck = Number.isFinite(stored) && stored > 0 ? stored : null;
    if (!forced && !shouldRunAutomaticCheck(lastCheck)) return null;
    show({ checking: true, error: '' });
    const installed = { backendBaseUrl: MOBILE_BACKEND_BASE_URL, currentVersionCode, applicationId: info.id ?? undefined };
    const release = await device.fetchRelease(installed);
    const now = Date.now();
    await (isRequired(release) ? storage.setItem(REQUIRED_KEY, JSON.stringify(release)) : storage.removeItem(REQUIRED_KEY));
    await storage.setItem(LAST_CHECK_KEY, String(now));
    show({ release, lastCheckedAt: now });
    return release;
  }

  async function install({ downloadUrl, versionCode, fileSize, sha256 }: AndroidRelease): Promise<void> {
    const uri = await device.download(downloadUrl, `${FILE_PREFIX}${versionCode}.apk`, (written, total = fileSize) =>
      show({ progress: Math.min(1, written / total) }),
    );
    if (!uri) throw new Error('APK download did not complete successfully.');
    if ((await device.readSize(uri)) !== fileSize) {
      throw new Error('Downloaded APK size does not match the published release.');
    }
    try {
      await device.verify(uri, sha256);
    } catch (error) {
      await device.deleteFile(uri).catch(() => {});
      throw error;
    }
    show({ progress: 1 });
    await device.install(uri);
  }

  const commands = {
    store,

    /** Shows a required release of the last start again, until it is installed. */
    async restore(): Promise<void> {
      // an installed update has left its whole file
      void device.discardFromCache(FILE_PREFIX);
      try {
        const release = JSON.parse((await storage.getItem(REQUIRED_KEY)) ?? 'null') as AndroidRelease | null;
        if (release && parseNativeVersionCode(info.buildNumber) < release.minimumSupportedVersionCode) show({ release });
      } catch {
        // the next check finds it again
      }
    },

    /** `forced`: the customer asks for it, and is told why it fails. Otherwise it asks the backend once a day. */
    async checkForUpdate(forced = false, isTold = forced): Promise<AndroidRelease | null> {
      if (isRunning) return null;
      isRunning = true;
      try {
        return await check(forced);
      } catch (failure) {
        const error = messageOf(failure, 'Unable to check for updates.');
        show({ error });
        if (isTold) void device.tell('Update check failed', error);
        return null;
      } finally {
        isRunning = false;
        show({ checking: false });
      }
    },

    async downloadAndInstall(): Promise<void> {
      const { release, downloading, error: lastError } = store.getState();
      if (!release?.updateAvailable || downloading) return;
      show({ downloading: true, progress: 0, error: '' });
      try {
        // after a failure, the release may have another file by now, or may have been withdrawn
        if (lastError) await commands.checkForUpdate(true, false);
        const newest = store.getState().release;
        if (newest?.updateAvailable) await install(newest);
      } catch (failure) {
        const error = messageOf(failure, 'Unable to install this update.');
        show({ error });
        void device.tell('Update failed', error);
      }
      show({ downloading: false });
    },
  };
  return commands;
}

const messageOf = (failure: unknown, otherwise: string) => (failure instanceof Error && failure.message) || otherwise;

/** Whether the app can't be used without this release. */
export const isRequired = (release: AndroidRelease | null): release is AndroidRelease =>
  release !== null && release.mandatory && release.updateAvailable;

/** Checks by itself, and offers a release that the customer may leave out. */
export async function checkAutomatically(): Promise<void> {
  const release = await appUpdate.checkForUpdate();
  if (!release?.updateAvailable || release.mandatory) return;
  const install = await ask({
    title: `Velmora ${release.versionName} is available`,
    message: release.releaseNotes || 'A new Android version is ready to install.',
    actions: [
      { label: 'Later', value: false, role: 'cancel' },
      { label: 'Update now', value: true },
    ],
  });
  if (install) await appUpdate.downloadAndInstall();
}
