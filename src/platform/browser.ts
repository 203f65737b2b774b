import { openAuthSessionAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

export type AuthSession = { type: string; url?: string };

/** Opens a web page inside the app, and waits until the customer closes it. */
export async function openWebPage(url: string): Promise<void> {
  // On Android, openBrowserAsync doesn't wait until the page is closed. This call does.
  await openAuthSessionAsync(url, null);
}

/** Opens a web page that leads back to `redirectUri`. Returns "success" and the full address when it did. */
export function openAuthSession(url: string, redirectUri: string): Promise<AuthSession> {
  return openAuthSessionAsync(url, redirectUri);
}

/** Opens an address in another app of the phone. */
export async function openLink(url: string): Promise<void> {
  await Linking.openURL(url);
}

/** The address to use in place of an https address. Only the browser version changes it, for development. */
export const reachableUrl = (url: string): string => url;

/** Opens the settings of this app, where the customer gives permissions. */
export function openSettings(): Promise<void> {
  return Linking.openSettings();
}
