import { useEffect, useEffectEvent } from 'react';
import { ownerStore } from '@/core/state/owner';
import { productPhoto } from '@/features/attachments/photoRecognition';
import type { createPhotoSearch } from '@/features/photoSearch/photoSearch';
import { readBase64 } from '@/platform/files';
import { type PickedPhoto, takeLostPhoto } from '@/platform/photos';
import { disposeCapture } from '@/platform/screenshots';

/** Returns the screenshot that the customer has shared with photo search, but only once. */
export type TakeScreenshot = () => { uri: string } | null;

type Options = {
  search: ReturnType<typeof createPhotoSearch>;
  hasAgreed: boolean;
  purpose: string;
  takeScreenshot?: TakeScreenshot;
};

/** Shows the photo that the customer brings along: a screenshot, or a choice during which Android has ended the app. */
export function useBroughtPhoto({ search, hasAgreed, purpose, takeScreenshot }: Options): void {
  const take = useEffectEvent(() => takeScreenshot?.()?.uri);
  useEffect(() => {
    if (!hasAgreed) return undefined;
    const screenshot = take();
    if (!screenshot) {
      void search.capture('library', async () => checked(await takeLostPhoto(purpose)));
      return undefined;
    }
    void search.capture('library', () => readScreenshot(screenshot), 'screenshotFailed');
    return () => void disposeCapture(screenshot);
  }, [hasAgreed, purpose, search]);
}

export const checked = (photo: PickedPhoto | null) => (photo ? productPhoto(photo.uri, photo.base64) : undefined);

async function readScreenshot(uri: string) {
  const { owner } = ownerStore.getState();
  const photo = productPhoto(uri, await readBase64(uri));
  return owner === ownerStore.getState().owner ? photo : undefined;
}
