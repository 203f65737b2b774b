import { Keyboard } from 'react-native';

/** The height of the keyboard above the system's bottom bar, or 0 while it is hidden. */
export function keyboardHeight(): number {
  return Keyboard.metrics()?.height ?? 0;
}

export function onKeyboardChange(listener: () => void): () => void {
  const subscriptions = [Keyboard.addListener('keyboardDidShow', listener), Keyboard.addListener('keyboardDidHide', listener)];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}
