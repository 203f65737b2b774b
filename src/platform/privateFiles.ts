import { discardFromCache } from '@/platform/files';

/** Where the photos, recordings, documents and screenshots of a customer are until they are sent. */
const INPUT = ['ImagePicker', 'Camera', 'Audio', 'DocumentPicker', 'Velmora-'];

/** Deletes what the app's cache has of the customer who signs out, also the pictures that they have seen. */
export async function forgetPrivateFiles(): Promise<void> {
  await Promise.all(INPUT.map(discardFromCache));
  const { Image } = await import('expo-image');
  await Image.clearDiskCache();
}
