import { router } from 'expo-router';

/** Goes back to the previous screen, or home if this screen was opened directly. */
export function goBackOrHome(): void {
  if (router.canGoBack()) router.back();
  else router.replace('/');
}
