/*
 * Joins loading, writing and sending into the state of one message page. A send hands the loaded
 * conversation to sendTo and puts the result in its place, so the next send uses the channel id
 * that came back.
 */
import { useState } from 'react';
import type { MessagingRepository } from '@/core/contracts/messaging';
import { type Conversation, sendTo } from '@/features/account/messages/conversation';
import { useKeyedCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';

/** A conversation and the message that the customer writes. The name tells conversations apart. */
export function useConversation(name: string, repository: MessagingRepository, read: () => Promise<Conversation>) {
  const conversation = useLoad(['conversation', name], read);
  const [draft, setDraft] = useState('');
  const { data } = conversation;
  const text = draft.trim();
  const sending = useKeyedCommand(async (key, sent: string) => {
    // Before the conversation is loaded there is no channel to send to, and the draft stays as it
    // is.
    if (!data) return;
    conversation.replace(await sendTo(data, { text: sent, key }, repository, read));
    // the customer may have begun the next message
    setDraft((typed) => (typed === draft ? '' : typed));
  });
  return {
    messages: { ...conversation, data: data?.messages },
    composer: {
      draft,
      onDraft: setDraft,
      // Passes the trimmed text, because sendTo compares it with the trimmed text of stored
      // messages: " Hi " is sent as "Hi".
      onSend: () => text !== '' && void sending.run(text),
      sending: sending.busy,
      canSend: !!data && text !== '' && !sending.busy,
    },
    sendFailed: !!sending.failure,
  };
}

export type ComposerProps = ReturnType<typeof useConversation>['composer'];
