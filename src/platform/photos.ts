import * as ImagePicker from 'expo-image-picker';
import { discardFile, readBase64, readSize } from '@/platform/files';
import { getItem, removeItem, setItem } from '@/platform/plainStorage';
import { anonymousPng } from '@/platform/png';
import { isTooLarge, MAX_BYTES } from '@/platform/sizeLimit';
import { smallPhoto } from '@/platform/smallPhoto';
import { PHOTO_PURPOSE as PURPOSE } from '@/platform/storedKeys';

export type PickedPhoto = { uri: string; base64?: string | null; name?: string | null; mime?: string };

export async function allowPhotos(): Promise<boolean> {
  return (await ImagePicker.requestMediaLibraryPermissionsAsync()).granted;
}

/**
 * Lets the customer choose up to `limit` pictures. Returns them with their bytes, or none if they chose none. Android may
 * end the app in the meantime to save memory: then `takeLostPhotos` returns the pictures, for the same `purpose`.
 *
 * Keep `quality` below 1: then each picture is encoded anew, without the place where it was taken. Reviews are public.
 */
export async function pickPhotos(purpose: string, { limit = 1, quality = 0.85 } = {}): Promise<PickedPhoto[]> {
  // a full phone can't store it, but can still choose photos
  await setItem(PURPOSE, purpose).catch(() => {});
  const several = { allowsMultipleSelection: limit > 1, selectionLimit: limit, orderedSelection: true };
  const picked = await ImagePicker.launchImageLibraryAsync({ mediaTypes: ['images'], base64: true, quality, ...several });
  await forgetPurpose();
  return Promise.all((picked.assets ?? []).map(photo));
}

export async function takeLostPhotos(purpose: string): Promise<PickedPhoto[]> {
  if ((await getItem(PURPOSE)) !== purpose) return [];
  const lost = await ImagePicker.getPendingResultAsync();
  if (!lost || !('assets' in lost)) return [];
  await forgetPurpose();
  return Promise.all((lost.assets ?? []).map(photo));
}

const forgetPurpose = () => removeItem(PURPOSE).catch(() => {});

export const pickPhoto = async (purpose: string): Promise<PickedPhoto | null> => (await pickPhotos(purpose))[0] ?? null;

export const takeLostPhoto = async (purpose: string): Promise<PickedPhoto | null> => (await takeLostPhotos(purpose))[0] ?? null;

const isJpeg = (base64?: string | null) => Boolean(base64?.startsWith('/9j/'));

async function photo({ uri, base64: encoded, fileName: name, mimeType }: ImagePicker.ImagePickerAsset): Promise<PickedPhoto> {
  // Android encodes all pictures as JPEG, in which transparent parts are black. But the file is still a PNG.
  const mayBeBlack = mimeType === 'image/png' && isJpeg(encoded);
  const base64 = mayBeBlack ? await readPhoto(uri).catch(() => encoded) : encoded && (await smallEnough(uri, encoded));
  const mime = isJpeg(base64) ? 'image/jpeg' : mimeType;
  return { uri: base64 ? withoutFile(uri, base64, mime) : uri, base64, name, mime };
}

/**
 * A picture that will be sent, as base64. Many phones take photos of more than 5 MB, which the backend refuses: they get
 * smaller. Only a picture with transparent parts stays a PNG, which is much larger than a JPEG.
 */
export async function readPhoto(uri: string): Promise<string> {
  const size = await readSize(uri);
  const file = size !== null && size <= MAX_BYTES ? await readBase64(uri) : '';
  if (isJpeg(file)) return file;
  const isPng = file.startsWith('iVBORw0KGgo');
  const small = await smallPhoto(uri).catch(() => undefined);
  if (small && !(small.isTransparent && isPng)) return small.base64;
  // this also says what is wrong with a file that can't be sent
  return isPng ? anonymousPng(file) : readBase64(uri);
}

/** The same for a picture that was read already. */
export const smallEnough = async (uri: string, base64: string): Promise<string> =>
  isTooLarge(base64) ? readPhoto(uri).catch(() => base64) : base64;

/** The address of the picture itself. Its file is deleted, because nobody else would do it, also after signing out. */
export function withoutFile(uri: string, base64: string, mime = 'image/jpeg'): string {
  void discardFile(uri);
  return `data:${mime};base64,${base64}`;
}
