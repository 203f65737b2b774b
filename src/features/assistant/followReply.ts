import type { AiConversation, AiRepository } from '@/core/contracts/assistant';

const FIRST_READ_MS = 500;
const NEXT_READ_MS = 800;

type Shown = { conversation?: AiConversation; pollFailed: boolean };
type Store = { getState(): Shown; subscribe(listener: () => void): () => void };
type Handlers = { onCopy(copy: AiConversation): void; onFailure(error: unknown): void };

/** Whether the assistant is writing a reply now. */
export const isGenerating = (conversation: AiConversation | undefined): boolean =>
  ['understanding', 'generating', 'regenerating'].includes(conversation?.messages.at(-1)?.status ?? '');

/**
 * Reads the shown conversation again and again while its reply is being written. After a failure it waits until
 * `pollFailed` is false again. Returns a function that ends this.
 */
export function followReply(store: Store, get: AiRepository['get'], { onCopy, onFailure }: Handlers): () => void {
  let following: ReturnType<typeof follow> | undefined;

  function follow(id: string) {
    const stop = new AbortController();
    let timer = setTimeout(read, FIRST_READ_MS);
    async function read() {
      try {
        const copy = await get(id, stop.signal);
        if (!stop.signal.aborted) onCopy(copy);
        // the copy can have ended this
        if (!stop.signal.aborted) timer = setTimeout(read, NEXT_READ_MS);
      } catch (error) {
        if (!stop.signal.aborted) onFailure(error);
      }
    }
    return {
      id,
      end() {
        stop.abort();
        clearTimeout(timer);
      },
    };
  }

  function update() {
    const { conversation, pollFailed } = store.getState();
    const id = isGenerating(conversation) && !pollFailed ? conversation?.id : undefined;
    if (following?.id === id) return;
    following?.end();
    following = id === undefined ? undefined : follow(id);
  }
  update();
  const unsubscribe = store.subscribe(update);
  return () => {
    unsubscribe();
    following?.end();
  };
}
