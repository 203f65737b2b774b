/*
 * Sends the assistant's requests and turns the backend's answers into records of the app. Each
 * operation goes through `ask`, which builds the path, watches the session and hands the answer to
 * a reader such as `conversation` or `file`. The readers throw on an answer they can't use, and
 * `ask` turns what was thrown into an `AiApiError`, so callers meet one kind of error.
 * Conversations carry a version, which later changes send back as `expectedVersion`.
 */
import { segment } from '@/backend/client/durableId';
import { isAppError } from '@/backend/client/errors';
import { type HttpClient, type RequestOptions, UPLOAD_TIMEOUT_MS } from '@/backend/client/http';
import { isRecord } from '@/backend/client/json';
import {
  flag,
  id,
  idText,
  isoDateTime,
  knownWord,
  list,
  optionalText,
  readable,
  record,
  records,
  requiredText,
  sentNumber,
  text,
  textOrNull,
  type Wire,
} from '@/backend/client/wire';
import type {
  AiAssistant,
  AiCapabilities,
  AiConversation,
  AiConversationSummary,
  AiFile,
  AiHistoryPage,
  AiMessage,
  AiRepository,
  AiSuggestedProduct,
} from '@/core/contracts/assistant';

/** The shopping assistant: its features and the customer's conversations. */
export function createAiRepository(client: Pick<HttpClient, 'requestDetail' | 'captureSession'>): AiRepository {
  async function ask<T>(path: string[], read: (answer: unknown) => T, request: RequestOptions = {}): Promise<T> {
    // The session is captured before the request, since the later check compares with this moment.
    // Requests without auth don't depend on the customer and skip it.
    const checkSession = request.auth === false ? () => {} : client.captureSession();
    try {
      // Each part is encoded by itself, so 'c/1' becomes c%2F1 and stays one segment. This happens
      // inside the `try`, so a bad id also ends as an `AiApiError`.
      const segments = path.map((part) => segment(part, 'assistant.path'));
      const answer = await client.requestDetail(['/client/ai', ...segments].join('/'), request);
      // The check comes before `read`: an answer for the previous session must not be shown in the
      // next one.
      checkSession();
      return read(answer);
    } catch (failure) {
      // The backend's reason goes first, so a 401 stays a request to sign in even if the session
      // changed meanwhile.
      throw explained(failure) ?? unexplained(checkSession);
    }
  }

  return {
    capabilities: (signal) => ask(['capabilities'], capabilities, { auth: false, signal }),

    create: () => ask(['conversations'], conversation, { method: 'POST' }),
    get: (conversationId, signal) => ask(['conversations', conversationId], conversation, { signal }),
    history: (query = '', offset = 0, signal) => ask(['conversations'], historyPage, { query: { query, offset }, signal }),
    change: (conversationId, body) => ask(['conversations', conversationId], conversation, { method: 'PATCH', body }),
    // The answer is ignored, so an empty one is fine. The version travels in the query because
    // this request has no body.
    remove: (conversationId, expectedVersion) =>
      ask(['conversations', conversationId], () => {}, { method: 'DELETE', query: { expectedVersion } }),

    send: (conversationId, body) => ask(['conversations', conversationId, 'turns'], conversation, { method: 'POST', body }),
    stop: (conversationId, turnId) =>
      ask(['conversations', conversationId, 'turns', turnId, 'stop'], conversation, { method: 'POST' }),
    feedback: (conversationId, messageId, value, expectedVersion) =>
      ask(['conversations', conversationId, 'messages', messageId, 'feedback'], conversation, {
        method: 'PATCH',
        body: { value, expectedVersion },
      }),

    upload: (body) =>
      ask(['attachments'], (answer) => ({ id: id(record(answer).id, 'attachment.id') }), {
        method: 'POST',
        body,
        timeoutMs: UPLOAD_TIMEOUT_MS,
      }),
    attachment: (attachmentId) => ask(['attachments', attachmentId], file, { timeoutMs: 60_000 }),
    transcribe: (body) =>
      ask(['transcriptions'], (answer) => ({ text: requiredText(record(answer).text, 'INVALID_TRANSCRIPTION') }), {
        method: 'POST',
        body,
        timeoutMs: UPLOAD_TIMEOUT_MS,
      }),
  };
}

/** `message` is a sentence for the customer, from the backend if it sent one. */
export class AiApiError extends Error {
  override readonly name = 'AiApiError';

  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message);
  }
}

/** The backend's explanation of a failure. It is more important than the message about a changed session. */
function explained(failure: unknown): AiApiError | undefined {
  if (!isAppError(failure)) return undefined;
  const { messageKey, details } = failure;
  const { code, message } = record(details.body);
  // A numeric code doesn't count as an explanation, so such a body goes on to the checks below.
  if (typeof code === 'string' && typeof message === 'string') return new AiApiError(code, message);
  // A 401 can be the HTTP status or the code in the envelope, and `Number` accepts the latter as
  // text too.
  if (details.status === 401 || Number(details.businessCode) === 401 || messageKey === 'errors.http.unauthorized') {
    return new AiApiError('login_required', 'Sign in to use the AI assistant and save your conversations.');
  }
  // Reached only by a 409 without its own words, because a body with code and message has returned
  // above.
  if (details.status === 409) {
    return new AiApiError('conversation_changed', 'This conversation changed. Reload it and try again.');
  }
  return undefined;
}

/**
 * Runs the session check once more, because here it decides the message: if it throws, the session
 * changed during the request, otherwise the connection is blamed. An unreadable answer ends here
 * too, so a missing version shows as 'network_error'.
 */
function unexplained(checkSession: () => void): AiApiError {
  try {
    checkSession();
    return new AiApiError('network_error', 'Could not connect. Check your connection and try again.');
  } catch {
    return new AiApiError('session_changed', 'Your session changed. Sign in again to continue.');
  }
}

const capabilities = (answer: unknown): AiCapabilities => {
  const r = object(answer);
  return {
    chat: flag(r.chat),
    unavailableReason: optionalText(r.unavailableReason),
    speech: flag(r.speech),
    vision: flag(r.vision),
    assistants: optionalList(r.assistants, assistant),
  };
};

const assistant = (value: unknown): AiAssistant => {
  const r = object(value);
  // Only an explicit false disables an assistant; a missing or null value leaves it enabled.
  return {
    agent: text(r.agent),
    name: text(r.name),
    description: text(r.description),
    enabled: r.enabled !== false,
    suggestions: optionalList(r.suggestions, text),
  };
};

const conversation = (answer: unknown): AiConversation => {
  const r = object(answer);
  // An unknown mode becomes 'quick', but a missing version throws and the whole conversation is
  // refused.
  return {
    id: id(r.id, 'conversation.id'),
    version: version(r.version),
    agent: text(r.agent),
    mode: knownWord(r.mode, ['quick', 'thinking', 'expert']) ?? 'quick',
    messages: list(r.messages, message),
  };
};

const message = (value: unknown): AiMessage => {
  const r = object(value);
  // Any role but 'user' counts as the assistant. Products are filtered before they are read,
  // because `suggestedProduct` throws without an id and would take the whole message with it.
  return {
    id: id(r.id, 'message.id'),
    role: r.role === 'user' ? 'user' : 'assistant',
    status: text(r.status),
    text: text(r.text),
    attachments: records(r.attachments).map(attachment),
    products: records(r.products).filter(hasId).map(suggestedProduct),
    feedback: knownWord(r.feedback, ['like', 'dislike']) ?? null,
    errorCode: optionalText(r.errorCode),
  };
};

const attachment = (r: Wire): AiMessage['attachments'][number] => ({ id: idText(r.id), name: text(r.name), mime: text(r.mime) });

const suggestedProduct = (r: Wire): AiSuggestedProduct => ({
  id: id(r.id, 'product.id'),
  title: text(r.title),
  imageUrl: textOrNull(r.imageUrl),
  shopName: optionalText(r.shopName),
  price: sentNumber(r.price) ?? 0,
  currency: text(r.currency),
});

/** A product without an id can't be opened, but must not hide the whole conversation. */
function hasId(r: Wire): boolean {
  try {
    return id(r.id, 'product.id') !== '';
  } catch {
    return false;
  }
}

const historyPage = (answer: unknown): AiHistoryPage => {
  const r = object(answer);
  return { items: readable(r.items, summary), hasMore: flag(r.hasMore) };
};

const summary = (value: unknown): AiConversationSummary => {
  const r = object(value);
  return {
    id: id(r.id, 'conversation.id'),
    title: text(r.title),
    updatedAt: isoDateTime(r.updatedAt),
    pinned: flag(r.pinned),
    version: version(r.version),
  };
};

const file = (answer: unknown): AiFile => {
  const r = object(answer);
  return { name: text(r.name), mime: text(r.mime), base64: requiredText(r.base64, 'INVALID_ATTACHMENT') };
};

/**
 * Keeps "not sent" apart from "none": a value that is no list gives undefined, an empty list stays
 * empty.
 */
const optionalList = <T>(value: unknown, read: (item: unknown) => T) => (Array.isArray(value) ? list(value, read) : undefined);

function object(value: unknown): Wire {
  if (!isRecord(value)) throw new Error('INVALID_ASSISTANT_ANSWER');
  return value;
}

/** Every change must send the version that the customer saw, so an answer without one is useless. */
function version(value: unknown): number {
  // A text such as '4' is refused as well, since `isSafeInteger` converts nothing. `Number`
  // therefore changes no value and just satisfies the type.
  if (!Number.isSafeInteger(value)) throw new Error('INVALID_CONVERSATION_VERSION');
  return Number(value);
}
