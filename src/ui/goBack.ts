import { router } from 'expo-router';

/** Back to where the customer came from; a screen that was opened directly leads home. */
export function goBackOrHome(): void {
  if (router.canGoBack()) router.back();
  else router.replace('/');
}
