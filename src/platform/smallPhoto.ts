import { MAX_BYTES } from '@/platform/sizeLimit';

type SmallPhoto = { base64: string; isTransparent: boolean };

/** Our own module, in modules/device. */
type SmallPhotos = { read(uri: string, maxBytes: number): Promise<SmallPhoto> };

let last: Promise<unknown> = Promise.resolve();

/** The photo as a JPEG that is small enough to be sent. What was transparent is white in it. */
export function smallPhoto(uri: string): Promise<SmallPhoto> {
  // One after the other, because each needs 100 MB of memory.
  const photo = last.then(async () => {
    const { requireNativeModule } = await import('expo');
    return requireNativeModule<SmallPhotos>('SmallPhotos').read(uri, MAX_BYTES);
  });
  last = photo.catch(() => {});
  return photo;
}
