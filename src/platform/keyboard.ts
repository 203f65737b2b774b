import { Keyboard, type TextInputInstance } from 'react-native';

/** The height of the keyboard above the system's bottom bar, or 0 while it is hidden. */
export function keyboardHeight(): number {
  return Keyboard.metrics()?.height ?? 0;
}

export function onKeyboardChange(listener: () => void): () => void {
  const subscriptions = [Keyboard.addListener('keyboardDidShow', listener), Keyboard.addListener('keyboardDidHide', listener)];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}

/** Opens the keyboard for the focused field, if it has stayed closed. */
export function openMissingKeyboard(field: TextInputInstance | null): void {
  if (!field?.isFocused() || Keyboard.isVisible()) return;
  // React Native ignores a second `focus()`
  field.blur();
  field.focus();
}
