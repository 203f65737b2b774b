import { requireNativeModule } from 'expo';
import { findNodeHandle, type HostInstance, Platform } from 'react-native';
import { discardFile } from '@/platform/files';

/** Our own module, in modules/device. */
type AppPictures = {
  takeScreen(name: string): Promise<string>;
  takeView(view: number, name: string): Promise<string>;
};

/** Takes a PNG picture of the whole screen, whatever the view. Free it with `disposeCapture`. */
export async function capturePage(_view: HostInstance | null): Promise<string> {
  return requireNativeModule<AppPictures>('AppPictures').takeScreen('Velmora-screen');
}

/**
 * Takes a PNG picture of this view in its own size, also if its parents show it smaller. The view needs
 * `collapsable={false}`, or the phone may not have it. Free the picture with `disposeCapture`.
 */
export async function captureShareImage(view: HostInstance | null): Promise<string> {
  const handle = findNodeHandle(view);
  if (!handle) throw new Error('The view is not on the screen');
  return requireNativeModule<AppPictures>('AppPictures').takeView(handle, 'Velmora-invitation');
}

export async function disposeCapture(uri: string | null | undefined): Promise<void> {
  if (uri) await discardFile(uri);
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
