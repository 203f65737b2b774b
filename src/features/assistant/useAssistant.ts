import { useEffect, useState } from 'react';
import type { AiRepository } from '@/core/contracts/assistant';
import { createVoice } from '@/features/assistant/composer/voice';
import { createConversation } from '@/features/assistant/conversation';
import { useEntry } from '@/features/assistant/useEntry';
import { useOnForeground } from '@/ui/hooks/useForeground';
import { useInFront } from '@/ui/hooks/useInFront';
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
    return () => {
      voice.cancel();
      close();
    };
  }, [conversation, voice]);

  const isInFront = useInFront();
  useEffect(() => {
    if (!isInFront) return undefined;
    const endFollowing = conversation.follow();
    return () => {
      endFollowing();
      // nobody wants to be recorded while they look at another page or use another app
      if (voice.store.getState().phase === 'recording') voice.cancel();
    };
  }, [conversation, voice, isInFront]);
  useEntry(conversation);
  return { conversation, voice };
}
