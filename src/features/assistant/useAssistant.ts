import { useEffect, useState } from 'react';
import type { AiRepository } from '@/core/contracts/assistant';
import { createVoice } from '@/features/assistant/composer/voice';
import { createConversation } from '@/features/assistant/conversation';
import { useEntry } from '@/features/assistant/useEntry';
import { onForegroundChange } from '@/platform/foreground';
import { useOnForeground } from '@/ui/hooks/useForeground';
import { useOnFocus } from '@/ui/hooks/useOnFocus';

/** The conversation and the voice input of a page, for as long as it is open. */
export function useAssistant(sources: { repository: AiRepository; owner: string; authenticated: boolean }) {
  const [conversation] = useState(() => createConversation(sources));
  const [voice] = useState(() => createVoice({ conversation, repository: sources.repository }));
  const check = () => void conversation.checkCapabilities();
  useOnFocus(check);
  useOnForeground(check);
  useEffect(() => {
    const close = conversation.open();
    void conversation.checkCapabilities();
    const stopWatching = onForegroundChange((inFront) => {
      // nobody wants to be recorded while they use another app
      if (!inFront && voice.store.getState().phase === 'recording') voice.cancel();
    });
    return () => {
      stopWatching();
      voice.cancel();
      close();
    };
  }, [conversation, voice]);
  useEntry(conversation);
  return { conversation, voice };
}
