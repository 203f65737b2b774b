// The assistant's conversations and the progress of its replies. assistantReplies.ts has the texts.
import type { AiConversation, AiFile, AiMessage, AiMode } from '@/core/contracts/assistant';

import { answerTo } from '../assistantReplies';
import { both } from '../languages';
import { daysAgo, now } from '../calendar';
import { routes, type SandboxRequest } from '../router';
import { checkVersion, requireCustomer, requireText } from '../rules';
import { keep, keepForEach, nextId, scenario } from '../state';
import { refuseInWords } from '../wire';

/**
 * Keeps conversations and uploaded files for each customer and lets replies appear to be written
 * over time. No timer runs: takeTurn works out the whole answer at once and stores it in writing
 * with the start time, and show compares the clock with that time whenever a conversation is
 * returned. Changes go through updateConversation, which raises the version that clients must send
 * back. The shared assistant settings, which a scenario can change, decide the timing, the
 * availability and, if wanted, the answer.
 */
interface Kept extends AiConversation {
  title: string;
  updatedAt: string;
  pinned: boolean;
  /** The requests that were handled, so that a repeated one changes nothing. */
  requestIds: string[];
  /** The reply that is being written, and its final text. */
  writing?: { since: number; answer: Partial<AiMessage> };
}

/**
 * With these values a reply is understood after 700 ms and complete after 1600 ms. The times are
 * read on every check, so a change also affects a reply that is already being written.
 */
const assistant = keep(() => ({
  /** How long a reply takes, in milliseconds. */
  understanding: 700,
  generating: 900,
  /** If set, the next replies say this. */
  answer: null as Partial<AiMessage> | null,
  chat: true,
  speech: true,
  vision: true,
  unavailableReason: undefined as string | undefined,
  /** The text of every recording. */
  heard: 'I am looking for canvas sneakers',
}));

// Replaces only the settings that are named. void keeps the settings object from being returned.
scenario('assistant', (changes) => void Object.assign(assistant, changes));

const deskOf = keepForEach(() => ({ conversations: [] as Kept[], files: new Map<string, AiFile>() }));

const PAGE_SIZE = 20;

const ASSISTANTS = [
  {
    agent: 'shopping',
    name: both('Shopping Assistant', '购物助手'),
    description: both('Finds and compares products', '查找和对比商品'),
    suggestions: [
      both('Find a summer dress under CNY 300', '找 300 元以内的夏季连衣裙'),
      both('Compare these products for me', '帮我对比这些商品'),
      both('Help me choose a mini or midi dress', '连衣裙选短款还是中长款？'),
    ],
  },
  {
    agent: 'logistics',
    name: both('Logistics Assistant', '物流助手'),
    description: both('Explains routes, fees and customs', '解答线路、费用和清关问题'),
    suggestions: [
      both('Check my warehouse arrivals', '哪些商品已到仓？'),
      both('Can I combine my warehouse orders?', '仓库里的商品可以合箱吗？'),
      both('Help me compare shipping options', '帮我对比运输线路'),
    ],
  },
  {
    agent: 'support',
    name: both('Support Assistant', '客服助手'),
    description: both('Helps with orders, refunds and your account', '协助处理订单、退款和账户问题'),
    suggestions: [
      both('Help me check my order status', '帮我查订单状态'),
      both('I received a different item', '收到的商品不一样'),
      both('How can I correct a delivery address?', '怎么修改收货地址？'),
    ],
  },
].map((assistant) => ({ ...assistant, enabled: true }));

export const assistantRoutes = routes({
  'GET /client/ai/capabilities': () => {
    // Picks the fields by name, so that the timings and a prepared answer are not sent to the
    // client.
    const { chat, speech, vision, unavailableReason } = assistant;
    return { chat, speech, vision, unavailableReason, assistants: ASSISTANTS };
  },

  'GET /client/ai/conversations': (request) => {
    const query = (request.query.get('query') ?? '').toLowerCase();
    const offset = Number(request.query.get('offset') ?? 0);
    // A conversation without messages is left out, so a new chat shows up here after its first
    // turn. Pinned ones come first, then the most recently updated. The filter makes a new array,
    // so sorting leaves the stored order alone.
    const found = deskOf(requireCustomer(request).id)
      .conversations.filter(({ title, messages }) => messages.length > 0 && title.toLowerCase().includes(query))
      .sort((a, b) => Number(b.pinned) - Number(a.pinned) || b.updatedAt.localeCompare(a.updatedAt));
    // With 45 found and an offset of 20, this takes items 20 to 39, and hasMore is true because 45
    // is above 40.
    const items = found.slice(offset, offset + PAGE_SIZE);
    return {
      items: items.map(({ id, title, updatedAt, pinned, version }) => ({ id, title, updatedAt, pinned, version })),
      hasMore: found.length > offset + PAGE_SIZE,
    };
  },

  'POST /client/ai/conversations': (request) => {
    const conversation = newConversation();
    deskOf(requireCustomer(request).id).conversations.push(conversation);
    return show(conversation);
  },

  'GET /client/ai/conversations/:id': (request) => show(open(request)),

  'PATCH /client/ai/conversations/:id': (request) => {
    const conversation = open(request);
    const { title, pinned, expectedVersion } = request.body;
    checkVersion(conversation, expectedVersion);
    // A blank title or a value of the wrong type keeps the old one. Even then the version goes up.
    return updateConversation(conversation, {
      title: typeof title === 'string' && title.trim() ? title.trim().slice(0, 100) : conversation.title,
      pinned: typeof pinned === 'boolean' ? pinned : conversation.pinned,
    });
  },

  'DELETE /client/ai/conversations/:id': (request) => {
    const conversation = open(request);
    // The version comes from the query as text. A missing one becomes 0, which no conversation
    // has, since they start at 1.
    checkVersion(conversation, Number(request.query.get('expectedVersion')));
    const desk = deskOf(requireCustomer(request).id);
    desk.conversations = desk.conversations.filter((kept) => kept !== conversation);
  },

  'POST /client/ai/conversations/:id/turns': (request) => {
    const conversation = open(request);
    const requestId = requireText(request.body, 'requestId');
    // Stands before the version check: the first attempt has raised the version, so a repeat with
    // the old number would otherwise be turned down.
    if (conversation.requestIds.includes(requestId)) return show(conversation);
    checkVersion(conversation, request.body.expectedVersion);
    if (conversation.writing)
      refuseInWords('reply_running', both('Wait for the current reply, or stop it.', '请等待当前回复完成，或先停止。'));
    if (!assistant.chat)
      refuseInWords(
        'unavailable',
        assistant.unavailableReason ?? both('The assistant is not available now. Try again later.', '助手暂不可用，请稍后再试。'),
      );
    // Noted only after the checks above, so a request they refuse can be sent again with the same
    // id.
    conversation.requestIds.push(requestId);
    return takeTurn(conversation, request);
  },

  'POST /client/ai/conversations/:id/turns/:turnId/stop': (request) => {
    const conversation = open(request);
    const reply = conversation.messages.at(-1);
    // Stopping a reply that is finished, or is not the last one, is no error; the client just gets
    // the current state.
    if (!conversation.writing || reply?.id !== request.params.turnId) return show(conversation);
    reply.status = 'stopped';
    // Without writing, show no longer touches the reply, so it stays stopped and its prepared text
    // is never filled in.
    return updateConversation(conversation, { writing: undefined });
  },

  'PATCH /client/ai/conversations/:id/messages/:messageId/feedback': (request) => {
    const conversation = open(request);
    checkVersion(conversation, request.body.expectedVersion);
    const { value } = request.body;
    const message = conversation.messages.find(({ id }) => id === request.params.messageId) ?? missing();
    // Any other value, such as null, takes the mark away.
    message.feedback = value === 'like' || value === 'dislike' ? value : null;
    return updateConversation(conversation, {});
  },

  'POST /client/ai/attachments': (request) => {
    const { body } = request;
    const file = { name: requireText(body, 'name'), mime: requireText(body, 'mime'), base64: requireText(body, 'base64') };
    const id = nextId();
    deskOf(requireCustomer(request).id).files.set(id, file);
    return { id, name: file.name, mime: file.mime };
  },
  'GET /client/ai/attachments/:id': (request) => deskOf(requireCustomer(request).id).files.get(request.params.id) ?? missing(),

  'POST /client/ai/transcriptions': (request) => {
    requireCustomer(request);
    requireText(request.body, 'base64');
    return { text: assistant.heard };
  },
});

const newConversation = (): Kept => ({
  id: nextId(),
  version: 1,
  agent: 'shopping',
  mode: 'quick',
  messages: [],
  title: 'New chat',
  updatedAt: now(),
  pinned: false,
  requestIds: [],
});

const ASKED: [days: number, agent: string, text: string][] = [
  [40, 'shopping', 'A gift for a tea lover'],
  [21, 'shopping', 'Help me choose a mini or midi dress'],
  [9, 'logistics', 'Can I combine my warehouse orders?'],
  [3, 'support', 'I received a different item'],
  [1, 'shopping', '100元以内的茶具'],
  [0, 'support', 'Help me check my order status'],
];

/** Earlier conversations of a customer, one of them pinned. The newest one has more `questions`: those of the others. */
scenario('conversations', ({ customerId = '1', questions = 1 }) =>
  ASKED.map(([days, agent, title], index) =>
    daysAgo(days, () => {
      // Only the conversation of today gets more than one question.
      const length = days === 0 ? Number(questions) : 1;
      // With 3 questions the newest conversation, at index 5, asks for 5, 6 and 7, which
      // askedAndAnswered wraps to entries 5, 0 and 1.
      const messages = Array.from({ length }, (_, turn) => askedAndAnswered(String(customerId), index + turn)).flat();
      const conversation = { ...newConversation(), agent, messages, title, pinned: days === 21 };
      deskOf(String(customerId)).conversations.push(conversation);
      return conversation.id;
    }),
  ),
);

/**
 * The remainder stays inside the list, so the entry exists. Both messages are ready at once,
 * without passing through writing.
 */
function askedAndAnswered(customerId: string, index: number) {
  const [, agent, text] = ASKED[index % ASKED.length]!;
  const reply = answerTo({ customerId, text, agent, mode: 'quick', pictures: [], shown: [] });
  return [message('user', { text }), message('assistant', reply)];
}

/**
 * Searches only the customer's own conversations, so the id of someone else's gives the same 404
 * as an unknown one.
 */
function open(request: SandboxRequest<'/:id'>): Kept {
  const { conversations } = deskOf(requireCustomer(request).id);
  return conversations.find(({ id }) => id === request.params.id) ?? missing();
}

const missing = () =>
  refuseInWords('conversation_missing', both('This conversation is no longer available.', '此对话已不存在。'), 404);

function takeTurn(conversation: Kept, request: SandboxRequest<'/:id'>) {
  const { body } = request;
  const { id: customerId } = requireCustomer(request);
  const { files } = deskOf(customerId);
  const { messages } = conversation;
  const again = messages.find(({ id, role }) => id === body.regenerateMessageId && role === 'assistant');
  if (again) {
    // Keeps the id but resets text, products and feedback to their defaults, so the client sees
    // the same message start over.
    Object.assign(again, message('assistant', { id: again.id, status: 'regenerating' }));
  } else {
    const ids = Array.isArray(body.attachmentIds) ? body.attachmentIds.map(String) : [];
    const attachments = ids.map((id) => {
      // An unknown file is refused before the push, so no half-finished turn is left in the
      // messages.
      const { name, mime } = files.get(id) ?? missing();
      return { id, name, mime };
    });
    messages.push(
      message('user', { text: String(body.text ?? ''), attachments }),
      message('assistant', { status: 'understanding' }),
    );
  }

  const questions = messages.filter(({ role }) => role === 'user');
  const question = questions.at(-1) ?? missing();
  const agent = String(body.agent);
  const mode = body.mode as AiMode;
  // Products from the newest messages come first. The copy is needed because reverse would turn
  // around the stored messages.
  const shown = [...messages].reverse().flatMap(({ products }) => products.map(({ id }) => id));
  const pictures = question.attachments.map(({ id }) => files.get(id)?.base64 ?? '');
  // Uses || rather than ??, so that a blank text falls through to the name of the first
  // attachment.
  const first = questions[0]?.text.trim() || questions[0]?.attachments[0]?.name;
  // The title is taken from the first question only, cut to 60 characters; later turns keep it. A
  // prepared answer from the settings goes before a computed one.
  return updateConversation(conversation, {
    agent,
    mode,
    title: questions.length === 1 && first ? first.slice(0, 60) : conversation.title,
    writing: {
      since: Date.now(),
      answer:
        assistant.answer ??
        answerTo({ customerId, text: question.text, before: questions.at(-2)?.text, agent, mode, pictures, shown }),
    },
  });
}

/**
 * The given fields come last and win over the defaults, including the new id.
 */
const message = (role: AiMessage['role'], fields: Partial<AiMessage>): AiMessage => ({
  id: nextId(),
  role,
  status: 'ready',
  text: '',
  attachments: [],
  products: [],
  feedback: null,
  errorCode: undefined,
  ...fields,
});

function updateConversation(conversation: Kept, changes: Partial<Kept>) {
  // The version is set after the changes, so each call raises it by exactly one.
  Object.assign(conversation, changes, { version: conversation.version + 1, updatedAt: now() });
  return show(conversation);
}

/** A reply makes progress with time. This updates it whenever it is read. */
function show(conversation: Kept) {
  const { writing, messages } = conversation;
  const reply = messages.at(-1);
  if (writing && reply) {
    const elapsed = Date.now() - writing.since;
    // A regenerated reply doesn't match here and keeps its status until it is ready.
    if (elapsed >= assistant.understanding && reply.status === 'understanding') reply.status = 'generating';
    // Both steps can happen in one read: if the first read comes after 2000 ms, the reply goes
    // straight to ready.
    if (elapsed >= assistant.understanding + assistant.generating) {
      // The answer is applied after the ready status, so an answer with a status of its own keeps
      // it.
      Object.assign(reply, { status: 'ready' }, writing.answer);
      // Finishing raises the version a second time: a turn sent at version 1 leads to 2 at its
      // start and 3 at its end.
      Object.assign(conversation, { writing: undefined, version: conversation.version + 1, updatedAt: now() });
    }
  }
  const { id, version, agent, mode } = conversation;
  return { id, version, agent, mode, messages };
}
