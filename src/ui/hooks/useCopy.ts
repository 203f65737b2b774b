import { useEffect, useState } from 'react';
import { writeClipboard } from '@/platform/clipboard';

/** Copies texts. `isCopied` is true for the last one for a moment, because older phones don't confirm a copy themselves. */
export function useCopy(write: (text: string) => Promise<void> = writeClipboard) {
  // a new object for each copy, so that its mark stays for the whole time
  const [copied, setCopied] = useState<{ text: string }>();
  useEffect(() => {
    if (!copied) return undefined;
    const timer = setTimeout(() => setCopied(undefined), 1600);
    return () => clearTimeout(timer);
  }, [copied]);
  return {
    copy: (text: string): void =>
      void write(text).then(
        () => setCopied({ text }),
        () => {},
      ),
    isCopied: (text: string): boolean => text !== '' && text === copied?.text,
  };
}
