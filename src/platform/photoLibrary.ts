import { Platform } from 'react-native';

export type LibraryPhoto = { id: string; uri: string; name: string };

/** Whether the app may read photos. `ask` asks the customer if they haven't decided yet. */
export async function mayReadPhotos({ ask }: { ask: boolean }): Promise<boolean> {
  const { getPermissionsAsync, requestPermissionsAsync } = await import('expo-media-library');
  return (await (ask ? requestPermissionsAsync : getPermissionsAsync)(false, ['photo'])).granted;
}

/** The photos that were changed last, the newest first. */
export async function newestPhotos(count: number): Promise<LibraryPhoto[]> {
  const { AssetField, MediaType, Query } = await import('expo-media-library');
  const photos = await new Query()
    .eq(AssetField.MEDIA_TYPE, MediaType.IMAGE)
    .orderBy({ key: AssetField.MODIFICATION_TIME, ascending: false })
    .limit(count)
    .exeForMetadata();
  // on Android, the id is the address
  return photos.map(({ id, filename }) => ({ id, uri: id, name: filename ?? 'Photo.jpg' }));
}

/** Saves a picture where the customer finds it. Returns false if they didn't allow it, which only Android 10 and older ask. */
export async function savePhoto(uri: string): Promise<boolean> {
  const { Asset, requestPermissionsAsync } = await import('expo-media-library');
  if (Number(Platform.Version) < 30 && !(await requestPermissionsAsync(true, ['photo'])).granted) return false;
  await Asset.create(uri);
  return true;
}
