import { type HostInstance, Platform } from 'react-native';
import { deleteFile, moveToCache } from '@/platform/files';

/** Takes a PNG picture of the whole screen, whatever the view. Free it with `disposeCapture`. */
export async function capturePage(_view: HostInstance | null): Promise<string> {
  const { captureScreen } = await import('react-native-view-shot');
  return moveToCache(await captureScreen({ format: 'png', quality: 1 }));
}

/** Takes a PNG picture of this view. Free it with `disposeCapture`. */
export async function captureShareImage(view: HostInstance | null): Promise<string> {
  const { captureRef } = await import('react-native-view-shot');
  return moveToCache(await captureRef(view, { format: 'png', quality: 1, fileName: 'Velmora-invitation' }));
}

export async function disposeCapture(uri: string | null | undefined): Promise<void> {
  if (uri) await deleteFile(uri);
}

/**
 * Calls the listener after each screenshot of the app. Before Android 14 this
 * works only if the app may read photos, and it doesn't ask for that.
 */
export async function observeScreenshots(listener: () => void): Promise<() => void> {
  const { addScreenshotListener, getPermissionsAsync } = await import('expo-screen-capture');
  if (Number(Platform.Version) < 34 && !(await getPermissionsAsync()).granted) return () => {};
  const subscription = addScreenshotListener(listener);
  return () => subscription.remove();
}
