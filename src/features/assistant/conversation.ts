import { createStore } from 'zustand/vanilla';
import { createLatest, type Ticket } from '@/core/async/latest';
import { singleFlight } from '@/core/async/singleFlight';
import type {
  AiCapabilities,
  AiConversation,
  AiFeedback,
  AiFile,
  AiMode,
  AiRepository,
  AiTurnRequest,
} from '@/core/contracts/assistant';
import { safeUuid } from '@/core/state/uuid';
import { assistantOf } from '@/features/assistant/assistants';
import { aiErrorMessage } from '@/features/assistant/errors';
import { followReply, isGenerating } from '@/features/assistant/followReply';

/** A file that is sent with the next message. */
export type AiAttachment = AiFile & {
  key: string;
  uri: string;
  /** In bytes. */
  size: number;
  /** The uploaded file, so that another attempt doesn't upload it again. */
  remote?: { id: string };
};

/** What the customer finds again when they return to the assistant. */
type Kept = {
  /** Missing until the first message was sent. */
  conversation?: AiConversation;
  draft: string;
  agent: string;
  mode: AiMode;
  files: AiAttachment[];
  /** The message that was sent last, until its answer is here. The customer may have left the page before. */
  unanswered?: { id: string; signature: string; turn: AiTurnRequest };
};

type ConversationState = Kept & {
  capabilities?: AiCapabilities;
  capabilitiesFailed: boolean;
  checkingCapabilities: boolean;
  /** A sentence for the customer, or an empty text. */
  error: string;
  /** Something is being sent, stopped or loaded. */
  busy: boolean;
  /** The running reply could not be read. The page tries again from time to time. */
  pollFailed: boolean;
};

const NOTHING: Kept = { draft: '', agent: 'shopping', mode: 'quick', files: [] };
export const MOST_FILES = 4;
export const TOO_MANY_FILES = 'You can attach up to four files.';
export const SIGN_IN = 'Sign in to use the AI assistant and save your conversations.';

/** Only in memory, and only for one customer: nobody sees the draft of another one. */
let kept: { owner: string; content: Kept } | undefined;
let newest: unknown;

type Sources = { repository: AiRepository; /** The customer and the session. */ owner: string; authenticated: boolean };

export type Conversation = ReturnType<typeof createConversation>;

/** The state and the commands of one open assistant page. No command throws: it shows its `error`. */
export function createConversation({ repository, owner, authenticated }: Sources) {
  const initial = { capabilitiesFailed: false, checkingCapabilities: false, error: '', busy: false, pollFailed: false };
  const store = createStore<ConversationState>()(() => ({ ...(kept?.owner === owner ? kept.content : NOTHING), ...initial }));
  const show = (changes: Partial<ConversationState>) =>
    store.setState((before) => {
      const now = { ...before, ...changes };
      return isOutdated(before, now) ? { ...now, error: '' } : now;
    });

  const latest = createLatest();
  /** Ends when the page closes or opens another conversation. Later answers are ignored. */
  let visit = latest.begin();
  let isLocked = false;
  let capabilityError = '';

  /** Sending, stopping, loading and rating exclude each other. */
  async function alone(command: (visit: Ticket) => Promise<void>, busy = true): Promise<boolean> {
    if (isLocked) return false;
    isLocked = true;
    show({ busy });
    const mine = visit;
    try {
      await command(mine);
      return mine.isCurrent();
    } catch (error) {
      if (mine.isCurrent()) show({ error: aiErrorMessage(error) });
      return false;
    } finally {
      isLocked = false;
      show({ busy: false });
    }
  }

  /** Shows a copy from the backend, unless a newer one has arrived before it. */
  function accept(copy: AiConversation, changes: Partial<ConversationState> = {}): void {
    const { conversation } = store.getState();
    const isOlder = conversation?.id === copy.id && conversation.version > copy.version;
    show(isOlder ? changes : { conversation: copy, ...changes });
  }

  const checkCapabilities = singleFlight(async () => {
    show({ checkingCapabilities: true });
    try {
      const capabilities = await repository.capabilities();
      const { error } = store.getState();
      show({ capabilities, capabilitiesFailed: false, error: error === capabilityError ? '' : error });
      capabilityError = '';
    } catch (error) {
      capabilityError = aiErrorMessage(error);
      show({ capabilitiesFailed: true, error: capabilityError });
    }
    show({ checkingCapabilities: false });
  });

  /** A repeated attempt to send the same message is the same request, so that the backend answers it only once. */
  function turnFor({ id, version }: AiConversation, regenerateMessageId?: string) {
    const { draft, agent, mode, files, unanswered } = store.getState();
    const attachmentIds = regenerateMessageId ? [] : files.flatMap(({ remote }) => remote?.id ?? []);
    const signature = JSON.stringify([draft, agent, mode, attachmentIds, regenerateMessageId ?? null]);
    if (unanswered?.id === id && unanswered.signature === signature) return unanswered.turn;
    const content = { text: draft.trim(), agent, mode, attachmentIds, expectedVersion: version, regenerateMessageId };
    const turn = { requestId: safeUuid(), ...content };
    show({ unanswered: { id, signature, turn } });
    return turn;
  }

  async function upload({ isCurrent, whileCurrent }: Ticket): Promise<void> {
    for (const file of store.getState().files) {
      if (file.remote || !isCurrent()) continue;
      const { name, mime, base64 } = file;
      const remote = await whileCurrent(repository.upload({ name, mime, base64 }));
      const { files } = store.getState();
      show({ files: files.map((held) => (held.key === file.key ? { ...held, remote } : held)) });
    }
  }

  /** The assistant has this message, so it leaves the field. What was added since then stays. */
  function acceptSent(copy: AiConversation, { text, attachmentIds, regenerateMessageId }: AiTurnRequest): void {
    const { draft, files } = store.getState();
    const isUnsent = ({ remote }: AiAttachment) => !remote || !attachmentIds.includes(remote.id);
    const left = {
      draft: `${draft.trim()}\n`.startsWith(`${text}\n`) ? draft.trim().slice(text.length + 1) : draft,
      files: files.filter(isUnsent),
    };
    accept(copy, { pollFailed: false, unanswered: undefined, ...(!regenerateMessageId && left) });
  }

  /** When the answer was lost, or the customer has left before it came, the assistant can have the message all the same. */
  async function findUnanswered(): Promise<boolean> {
    const { unanswered } = store.getState();
    if (!unanswered) return false;
    const copy = await visit.whileCurrent(repository.get(unanswered.id)).catch(() => undefined);
    const isWaiting = store.getState().unanswered === unanswered;
    const isFound = copy !== undefined && isWaiting && hasArrived(unanswered.turn, copy);
    if (isFound) acceptSent(copy, unanswered.turn);
    return isFound;
  }

  /** Sends the draft, or has a reply written again. Returns whether the assistant has accepted it. */
  async function send(regenerateMessageId?: string): Promise<boolean> {
    const { conversation, draft, files } = store.getState();
    if (isLocked || isGenerating(conversation)) return false;
    if (!authenticated) {
      show({ error: SIGN_IN });
      return false;
    }
    if (!regenerateMessageId && !draft.trim() && files.length === 0) return false;
    return alone(async (mine) => {
      show({ error: '' });
      // with a slow connection, the customer can be faster than the first check
      if (!store.getState().capabilities) await mine.whileCurrent(checkCapabilities());
      const refusal = store.getState().capabilities ? refusalOf(store.getState()) : capabilityError;
      if (refusal) throw new Error(refusal);
      if (!conversation) accept(await mine.whileCurrent(repository.create()));
      if (!regenerateMessageId) await upload(mine);
      const current = store.getState().conversation!;
      const turn = turnFor(current, regenerateMessageId);
      try {
        acceptSent(await mine.whileCurrent(repository.send(current.id, turn)), turn);
      } catch (error) {
        // only then it is certain that the assistant has not answered this message
        if (codeOf(error) === 'conversation_changed') show({ unanswered: undefined });
        else if (mine.isCurrent() && (await findUnanswered())) return;
        throw error;
      }
    });
  }

  async function reload(): Promise<void> {
    const { conversation } = store.getState();
    if (!conversation) return checkCapabilities();
    const mine = visit;
    try {
      const copy = await mine.whileCurrent(repository.get(conversation.id));
      accept(copy, { error: '', pollFailed: false, unanswered: undefined });
    } catch (error) {
      if (mine.isCurrent()) show({ error: aiErrorMessage(error) });
    }
  }

  return {
    store,
    show,
    accept,
    send,
    reload,
    checkCapabilities,
    authenticated,

    /** Call it when the page opens. Returns a function that closes it. */
    open() {
      newest = store;
      visit = latest.begin();
      const keep = ({ conversation, draft, agent, mode, files, unanswered }: ConversationState) => {
        // when the assistant is open twice, the upper page decides
        if (newest === store) kept = { owner, content: { conversation, draft, agent, mode, files, unanswered } };
      };
      keep(store.getState());
      const forget = store.subscribe(keep);
      void findUnanswered();
      return () => {
        forget();
        latest.close();
      };
    },

    /** Reads a running reply until the returned function is called. Call it while the page is in front: a reply may never end. */
    follow: () =>
      followReply(store, repository.get, {
        onCopy: (copy) => accept(copy, store.getState().pollFailed ? { pollFailed: false, error: '' } : {}),
        onFailure(error) {
          // once is enough: the customer may have closed the message
          if (!store.getState().pollFailed) show({ error: aiErrorMessage(error), pollFailed: true });
        },
      }),

    stop: () =>
      alone(async ({ whileCurrent }) => {
        const { conversation } = store.getState();
        const reply = conversation?.messages.at(-1);
        if (!conversation || !reply) return;
        accept(await whileCurrent(repository.stop(conversation.id, reply.id)), { error: '', pollFailed: false });
      }),

    /** Shows the rating at once, because nobody waits for an answer before pressing again. */
    rate: (messageId: string, feedback: AiFeedback) =>
      alone(async ({ whileCurrent }) => {
        const { conversation } = store.getState();
        if (!conversation) return;
        const { id, version, messages } = conversation;
        const rated = { ...conversation, messages: messages.map((m) => (m.id === messageId ? { ...m, feedback } : m)) };
        show({ conversation: rated });
        try {
          accept(await whileCurrent(repository.feedback(id, messageId, feedback, version)));
        } catch (error) {
          if (store.getState().conversation === rated) show({ conversation });
          throw error;
        }
      }, false),

    /** Opens a conversation of the history. Returns whether that worked. */
    async load(id: string): Promise<boolean> {
      if (isLocked) return false;
      if (!authenticated) {
        show({ error: SIGN_IN });
        return false;
      }
      visit = latest.begin();
      return alone(async ({ whileCurrent }) => {
        show({ error: '' });
        const copy = await whileCurrent(repository.get(id));
        const { agent, mode } = copy;
        accept(copy, { agent, mode, draft: '', files: [], pollFailed: false, unanswered: undefined });
      });
    },

    newChat(): void {
      if (isLocked) return;
      visit = latest.begin();
      show({ conversation: undefined, unanswered: undefined, draft: '', files: [], error: '', pollFailed: false });
    },

    addFiles(files: AiAttachment[]): void {
      const all = [...store.getState().files, ...files];
      show(all.length > MOST_FILES ? { error: TOO_MANY_FILES } : { files: all, error: '' });
    },
  };
}

/** Why this assistant can't answer now. */
function refusalOf({ capabilities, agent }: ConversationState): string | undefined {
  if (!capabilities?.chat) {
    return capabilities?.unavailableReason || 'The AI service is unavailable. Please try again later.';
  }
  return assistantOf(capabilities, agent)?.enabled === false
    ? 'This assistant is currently disabled. Please choose another assistant.'
    : undefined;
}

/** Whether the customer has just removed the cause of the message, for example by choosing another assistant. */
function isOutdated(before: ConversationState, now: ConversationState): boolean {
  const { error } = before;
  if (error !== now.error) return false;
  return error === TOO_MANY_FILES ? now.files !== before.files : error === refusalOf(before) && error !== refusalOf(now);
}

function hasArrived({ text, expectedVersion, regenerateMessageId }: AiTurnRequest, { version, messages }: AiConversation) {
  const lastQuestion = messages.filter(({ role }) => role === 'user').at(-1);
  return version > expectedVersion && (regenerateMessageId !== undefined || lastQuestion?.text === text);
}

const codeOf = (error: unknown): unknown => (error instanceof Error && 'code' in error ? error.code : undefined);
