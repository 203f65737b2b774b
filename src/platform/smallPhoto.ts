import { MAX_BYTES } from '@/platform/sizeLimit';

type SmallPhoto = { base64: string; isTransparent: boolean };

/** Our own module, in modules/device. */
type SmallPhotos = { read(uri: string, maxBytes: number): Promise<SmallPhoto> };

/** The photo as a JPEG that is small enough to be sent. What was transparent is white in it. */
export async function smallPhoto(uri: string): Promise<SmallPhoto> {
  const { requireNativeModule } = await import('expo');
  return requireNativeModule<SmallPhotos>('SmallPhotos').read(uri, MAX_BYTES);
}
