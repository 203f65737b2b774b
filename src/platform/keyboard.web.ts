// A browser opens the keyboard and moves the focused field into view by itself.

export function keyboardHeight(): number {
  return 0;
}

export function onKeyboardChange(_listener: () => void): () => void {
  return () => {};
}

export function openMissingKeyboard(_field: unknown): void {}
