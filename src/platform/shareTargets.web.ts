import { saveToDownloads } from '@/platform/browserDownload';

/** A page can't choose the app. */
export async function canShareWith(_app: string): Promise<boolean> {
  return false;
}

export async function shareWith(_app: string, _uri: string): Promise<void> {
  throw new Error('A browser can’t open another app');
}

/** Most computers have no list of apps: then the picture goes into the downloads. */
export async function shareWithAnyApp(uri: string, title: string): Promise<void> {
  const picture = await (await fetch(uri)).blob();
  const shared = { title, files: [new File([picture], 'Velmora-invitation.png', { type: 'image/png' })] };
  if (!navigator.canShare?.(shared)) return saveToDownloads(uri, 'Velmora-invitation.png');
  await navigator.share(shared).catch((error: Error) => {
    if (error.name !== 'AbortError') throw error;
  });
}
