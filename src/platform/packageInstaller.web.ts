import { saveToDownloads } from '@/platform/browserDownload';

/** A browser can't install an Android app, so it saves the file. */
export async function openInstaller(uri: string): Promise<void> {
  saveToDownloads(uri, 'velmora.apk');
}
