import * as ImagePicker from 'expo-image-picker';

export type PickedPhoto = { uri: string; base64?: string | null };

export async function allowPhotos(): Promise<boolean> {
  return (await ImagePicker.requestMediaLibraryPermissionsAsync()).granted;
}

/** One picture from the phone's library with its bytes, or null when the customer chose none. */
export async function pickPhoto(): Promise<PickedPhoto | null> {
  const picked = await ImagePicker.launchImageLibraryAsync({ mediaTypes: ['images'], base64: true, quality: 0.85 });
  return picked.assets?.[0] ?? null;
}
