import { useState } from 'react';
import { MessageBar } from '@/ui/commerce/MessageBar';

/** Shows one short message at a time. If the same message comes again, its time starts again. */
export function useMessageBar(showsFor: number) {
  const [{ id, message }, setMessage] = useState({ id: 0, message: '' });
  const say = (next: string) => setMessage((before) => ({ id: before.id + 1, message: next }));
  const bar = message !== '' && <MessageBar key={id} message={message} showsFor={showsFor} onEnd={() => say('')} />;
  return { say, bar };
}
