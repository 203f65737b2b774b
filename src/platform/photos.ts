import * as ImagePicker from 'expo-image-picker';
import { getItem, removeItem, setItem } from '@/platform/plainStorage';

export type PickedPhoto = { uri: string; base64?: string | null };

const PURPOSE = 'velmora.photo-purpose';

export async function allowPhotos(): Promise<boolean> {
  return (await ImagePicker.requestMediaLibraryPermissionsAsync()).granted;
}

/**
 * Lets the customer choose a picture. Returns it with its bytes, or null if they chose none. Android may end the app in
 * the meantime to save memory: then `takeLostPhoto` returns the picture, for the same `purpose`.
 */
export async function pickPhoto(purpose: string): Promise<PickedPhoto | null> {
  await setItem(PURPOSE, purpose);
  const picked = await ImagePicker.launchImageLibraryAsync({ mediaTypes: ['images'], base64: true, quality: 0.85 });
  await removeItem(PURPOSE);
  return picked.assets?.[0] ?? null;
}

export async function takeLostPhoto(purpose: string): Promise<PickedPhoto | null> {
  if ((await getItem(PURPOSE)) !== purpose) return null;
  const lost = await ImagePicker.getPendingResultAsync();
  if (!lost || !('assets' in lost)) return null;
  await removeItem(PURPOSE);
  return lost.assets?.[0] ?? null;
}
