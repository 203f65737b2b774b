/*
 * Reads and writes the clipboard's text, and turns a write that reports false into an error.
 */
import * as Clipboard from 'expo-clipboard';

export function readClipboard(): Promise<string> {
  return Clipboard.getStringAsync();
}

export async function writeClipboard(text: string): Promise<void> {
  if (!(await Clipboard.setStringAsync(text))) throw new Error('The text was not copied');
}
