import { useEffect } from 'react';
import { productPhoto } from '@/features/attachments/photoRecognition';
import type { createPhotoSearch } from '@/features/photoSearch/photoSearch';
import { type ScreenshotHandoff, screenshotOwner, takeScreenshot } from '@/features/sharing/screenshotHandoff';
import { type PickedPhoto, readPhoto, takeLostPhoto } from '@/platform/photos';
import { disposeCapture } from '@/platform/screenshots';

type Search = ReturnType<typeof createPhotoSearch>;

/** For the photo library. Android may end the app while it is open, and then needs this to find the photo. */
export const LIBRARY_PURPOSE = 'photo search';

/** Shows the photo that the customer brings along: a shared screenshot, or a choice during which Android ended the app. */
export function useBroughtPhoto(search: Search, hasAgreed: boolean): void {
  useEffect(() => {
    if (!hasAgreed) return undefined;
    const screenshot = takeScreenshot(screenshotOwner(), 'search');
    if (!screenshot) {
      void showLostPhoto(search);
      return undefined;
    }
    void search.capture('library', () => read(screenshot), 'screenshotFailed');
    return () => void disposeCapture(screenshot.uri);
  }, [hasAgreed, search]);
}

async function showLostPhoto(search: Search) {
  const lost = await takeLostPhoto(LIBRARY_PURPOSE).catch(() => null);
  if (lost) await search.capture('library', async () => checked(lost));
}

export const checked = (photo: PickedPhoto | null) => (photo ? productPhoto(photo.uri, photo.base64) : undefined);

async function read({ uri, owner }: ScreenshotHandoff) {
  const photo = productPhoto(uri, await readPhoto(uri));
  return owner === screenshotOwner() ? photo : undefined;
}
