/** Opens the system's installer for a downloaded app, and waits until the customer comes back from it. */
export async function openInstaller(uri: string): Promise<void> {
  const [{ File }, { startActivityAsync }] = await Promise.all([import('expo-file-system'), import('expo-intent-launcher')]);
  await startActivityAsync('android.intent.action.VIEW', {
    data: new File(uri).contentUri,
    type: 'application/vnd.android.package-archive',
    flags: 1, // lets the installer read the file
  });
}
