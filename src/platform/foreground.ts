import { AppState } from 'react-native';

/**
 * Whether the app is in the foreground. Android reports no
 * state before the first change, so only "background" means no.
 */
export function isForeground(): boolean {
  return AppState.currentState !== 'background';
}

export function onForegroundChange(listener: (inFront: boolean) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(state !== 'background'));
  return () => subscription.remove();
}
