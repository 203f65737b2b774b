/*
 * Holds the built-in assistants, modes and suggestions, and combines them with what the backend
 * reports. The functions take the capabilities as an argument and keep no state, so they also work
 * before any have arrived. An assistant is matched by its agent id, which is also the id of its
 * option.
 */
import type { AiAssistant, AiCapabilities, AiMode } from '@/core/contracts/assistant';

/**
 * Id is narrowed to AiMode for the modes, while assistants keep plain strings because the backend
 * can name others.
 */
export type AiOption<Id extends string = string> = { id: Id; title: string; detail: string };

/** The assistants until the backend has told which ones there are. */
export const AI_AGENTS: AiOption[] = [
  { id: 'shopping', title: 'AI Shopping Assistant', detail: 'Find and compare products' },
  { id: 'logistics', title: 'AI Logistics Assistant', detail: 'Warehouse and shipping' },
  { id: 'support', title: 'AI Support Assistant', detail: 'Get help with an order' },
];

export const AI_MODES: AiOption<AiMode>[] = [
  { id: 'quick', title: 'Quick', detail: 'A direct answer' },
  { id: 'thinking', title: 'Thinking', detail: 'Compare the useful trade-offs' },
  { id: 'expert', title: 'Expert', detail: 'A detailed comparison' },
];

/** For assistants to which the backend gives no suggestions of its own. */
export const AI_SUGGESTIONS = new Map([
  ['shopping', ['Find a summer dress under CNY 300', 'Compare these products for me', 'Help me choose a mini or midi dress']],
  ['logistics', ['Check my warehouse arrivals', 'Can I combine my warehouse orders?', 'Help me compare shipping options']],
  ['support', ['Help me check my order status', 'I received a different item', 'How can I correct a delivery address?']],
]);

/**
 * Gives undefined both while the capabilities are unknown and for an agent that isn't in their
 * list.
 */
export const assistantOf = (capabilities: AiCapabilities | undefined, agent: string): AiAssistant | undefined =>
  capabilities?.assistants?.find((assistant) => assistant.agent === agent);

/** The assistants that the customer can choose. */
export function agentOptions({ assistants = [] }: Partial<AiCapabilities> = {}): AiOption[] {
  // Only an empty or absent list brings the built-in assistants. If the backend lists some and all
  // are disabled, the result is empty.
  if (assistants.length === 0) return AI_AGENTS;
  const enabled = assistants.filter((assistant) => assistant.enabled);
  return enabled.map(({ agent, name, description }) => ({ id: agent, title: name, detail: description }));
}

/** What the customer could ask this assistant. */
export function suggestionsOf(capabilities: AiCapabilities | undefined, agent: string): string[] {
  const assistant = assistantOf(capabilities, agent);
  if (assistant && !assistant.enabled) return [];
  // An empty list from the backend is kept, because ?? passes over just null and undefined. An
  // agent that is neither listed nor in the map gets no suggestions.
  return assistant?.suggestions ?? AI_SUGGESTIONS.get(agent) ?? [];
}
