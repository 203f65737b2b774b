import { useState } from 'react';
import { MessageBar } from '@/ui/commerce/MessageBar';

/** One short message at a time. Said again, it stays as long again. */
export function useNews() {
  const [{ id, message }, setNews] = useState({ id: 0, message: '' });
  const say = (next: string) => setNews((before) => ({ id: before.id + 1, message: next }));
  const bar = message !== '' && <MessageBar key={id} message={message} showsFor={4500} onEnd={() => say('')} />;
  return { say, bar };
}
