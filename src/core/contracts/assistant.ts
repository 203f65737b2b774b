export type AiFeedback = 'like' | 'dislike' | null;

export type AiSuggestedProduct = {
  id: string;
  title: string;
  imageUrl: string | null;
  shopName?: string;
  /** In major units. */
  price: string | number;
  currency: string;
};

export type AiMessage = {
  id: string;
  role: 'user' | 'assistant';
  /**
   * "understanding", "generating" and "regenerating" while a reply is being written; then "ready", "noResults",
   * "stopped" or "error". A status that is new to the app counts as "ready".
   */
  status: string;
  text: string;
  attachments: { id: string; name: string; mime: string }[];
  products: AiSuggestedProduct[];
  feedback: AiFeedback;
  errorCode?: string;
};

export type AiConversation = {
  id: string;
  version: number;
  /** "shopping", "logistics", "support" or another assistant of the capabilities. */
  agent: string;
  mode: AiMode;
  messages: AiMessage[];
};

export type AiMode = 'quick' | 'thinking' | 'expert';

export type AiAssistant = {
  agent: string;
  name: string;
  description: string;
  enabled: boolean;
  suggestions?: string[];
};

export type AiCapabilities = {
  chat: boolean;
  unavailableReason?: string;
  speech: boolean;
  vision: boolean;
  assistants?: AiAssistant[];
};

export type AiConversationSummary = {
  id: string;
  title: string;
  updatedAt: string;
  pinned: boolean;
  version: number;
};

export type AiHistoryPage = { items: AiConversationSummary[]; hasMore: boolean };

export type AiTurnRequest = {
  /** All attempts to send one turn have the same id. */
  requestId: string;
  text: string;
  agent: string;
  mode: AiMode;
  attachmentIds: string[];
  expectedVersion: number;
  /** The id of the reply that the assistant writes again. */
  regenerateMessageId?: string;
};

export type AiFile = { name: string; mime: string; base64: string };

export type AiRepository = {
  capabilities(signal?: AbortSignal): Promise<AiCapabilities>;
  create(): Promise<AiConversation>;
  get(id: string, signal?: AbortSignal): Promise<AiConversation>;
  history(query?: string, offset?: number, signal?: AbortSignal): Promise<AiHistoryPage>;
  change(id: string, change: ({ title: string } | { pinned: boolean }) & { expectedVersion: number }): Promise<AiConversation>;
  remove(id: string, expectedVersion: number): Promise<void>;
  send(id: string, turn: AiTurnRequest): Promise<AiConversation>;
  /** `turnId` is the id of the reply being written. */
  stop(id: string, turnId: string): Promise<AiConversation>;
  feedback(id: string, messageId: string, value: AiFeedback, expectedVersion: number): Promise<AiConversation>;
  upload(file: AiFile): Promise<{ id: string }>;
  attachment(id: string): Promise<AiFile>;
  transcribe(recording: AiFile): Promise<{ text: string }>;
};
