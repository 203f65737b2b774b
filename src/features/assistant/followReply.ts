import type { AiConversation, AiRepository } from '@/core/contracts/assistant';

const FIRST_READ_MS = 500;
const NEXT_READ_MS = 800;
const AFTER_FAILURE_MS = 5000;

type Shown = { conversation?: AiConversation; pollFailed: boolean };
type Store = { getState(): Shown; subscribe(listener: () => void): () => void };
type Handlers = { onCopy(copy: AiConversation): void; onFailure(error: unknown): void };

/** Whether the assistant is writing a reply now. */
export const isGenerating = (conversation: AiConversation | undefined): boolean =>
  ['understanding', 'generating', 'regenerating'].includes(conversation?.messages.at(-1)?.status ?? '');

/**
 * Reads the shown conversation again and again while its reply is being written. After a failure (`pollFailed`) it tries
 * less often. Returns a function that ends this.
 */
export function followReply(store: Store, get: AiRepository['get'], { onCopy, onFailure }: Handlers): () => void {
  let following: ReturnType<typeof follow> | undefined;

  function follow(id: string, hasFailed: boolean) {
    const stop = new AbortController();
    let timer = setTimeout(read, hasFailed ? AFTER_FAILURE_MS : FIRST_READ_MS);
    async function read() {
      try {
        const copy = await get(id, stop.signal);
        if (!stop.signal.aborted) onCopy(copy);
        // the copy can have ended this
        if (!stop.signal.aborted) timer = setTimeout(read, NEXT_READ_MS);
      } catch (error) {
        if (!stop.signal.aborted) onFailure(error);
        if (!stop.signal.aborted) timer = setTimeout(read, AFTER_FAILURE_MS);
      }
    }
    return {
      id,
      hasFailed,
      end() {
        stop.abort();
        clearTimeout(timer);
      },
    };
  }

  function update() {
    const { conversation, pollFailed } = store.getState();
    const id = isGenerating(conversation) ? conversation?.id : undefined;
    if (following?.id === id && (id === undefined || following?.hasFailed === pollFailed)) return;
    following?.end();
    following = id === undefined ? undefined : follow(id, pollFailed);
  }
  update();
  const unsubscribe = store.subscribe(update);
  return () => {
    unsubscribe();
    following?.end();
  };
}
