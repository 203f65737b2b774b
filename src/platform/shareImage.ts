import { savePhoto } from '@/platform/photoLibrary';
import { canShareWith, shareWith, shareWithAnyApp } from '@/platform/shareTargets';

/** The apps that get a picture directly, without the system's list of apps. */
const PACKAGES = new Map([
  ['WhatsApp', 'com.whatsapp'],
  ['Facebook', 'com.facebook.katana'],
  ['Instagram', 'com.instagram.android'],
  ['Messenger', 'com.facebook.orca'],
  ['Telegram', 'org.telegram.messenger'],
  ['X', 'com.twitter.android'],
  ['Discord', 'com.discord'],
  ['Pinterest', 'com.pinterest'],
  ['Snapchat', 'com.snapchat.android'],
  ['Viber', 'com.viber.voip'],
  ['LinkedIn', 'com.linkedin.android'],
]);

/** Shares a PNG file with the app of this name, or lets the customer choose one. Closing the choice is not an error. */
export async function shareImage(uri: string, channel?: string): Promise<void> {
  const app = channel && PACKAGES.get(channel);
  if (!app || !(await canShareWith(app))) return shareWithAnyApp(uri, channel ? `Share with ${channel}` : 'Share Velmora');
  try {
    await shareWith(app, uri);
  } catch {
    throw new Error(`Could not open ${channel}. Try More to choose another app.`);
  }
}

export async function saveShareImage(uri: string): Promise<void> {
  if (!(await savePhoto(uri))) throw new Error('Allow Velmora to save images in Settings, then try again.');
}
