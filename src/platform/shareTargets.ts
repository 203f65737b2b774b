import { requireNativeModule } from 'expo';

/** Our own module, in modules/device. */
type DirectShare = {
  accepts(app: string): boolean;
  share(app: string, contentUri: string): Promise<void>;
};

/** Whether this app is installed and accepts pictures. */
export async function canShareWith(app: string): Promise<boolean> {
  return requireNativeModule<DirectShare>('DirectShare').accepts(app);
}

export async function shareWith(app: string, uri: string): Promise<void> {
  const { File } = await import('expo-file-system');
  await requireNativeModule<DirectShare>('DirectShare').share(app, new File(uri).contentUri);
}

/** Opens the system's list of apps. */
export async function shareWithAnyApp(uri: string, title: string): Promise<void> {
  const { shareAsync } = await import('expo-sharing');
  await shareAsync(uri, { mimeType: 'image/png', dialogTitle: title });
}
