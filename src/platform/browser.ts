import { openAuthSessionAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

export type AuthSession = { type: string; url?: string };

/** Opens an outside page within the app and completes when the customer has closed it. */
export async function openPage(url: string): Promise<void> {
  // On Android the plain call completes at once; a session that waits for no redirect ends with the page.
  await openAuthSessionAsync(url, null);
}

/** Opens an outside page that ends by leading to `redirectUri`: then "success", with the address it led to. */
export function openAuthSession(url: string, redirectUri: string): Promise<AuthSession> {
  return openAuthSessionAsync(url, redirectUri);
}

/** Hands an address to whatever app of the phone opens it. */
export async function openLink(url: string): Promise<void> {
  await Linking.openURL(url);
}

/** The address under which something on https is fetched here: a browser at work on the app has no https. */
export const reachableUrl = (url: string): string => url;

/** Our page in the system's settings, where permissions are given. */
export function openSettings(): Promise<void> {
  return Linking.openSettings();
}
