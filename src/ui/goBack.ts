import { type Href, router } from 'expo-router';

/** Goes back to the previous screen, or to `path` if this screen was opened directly. */
export function goBackOr(path: Href): void {
  if (router.canGoBack()) router.back();
  else router.replace(path);
}

export const goBackOrHome = () => goBackOr('/');
