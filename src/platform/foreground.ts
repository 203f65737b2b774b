import { AppState } from 'react-native';

/** Whether the app is in front. Android says so only after the first change, so anything but "background" counts. */
export function isForeground(): boolean {
  return AppState.currentState !== 'background';
}

export function onForegroundChange(listener: (inFront: boolean) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(state !== 'background'));
  return () => subscription.remove();
}
