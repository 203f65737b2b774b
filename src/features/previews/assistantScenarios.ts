const STATES = ['ready', 'error', 'generating', 'noResults', 'stopped', 'understanding', 'regenerating'];

/** The names of the states that the assistant was designed in. */
export const AI_QA_SCENARIOS: readonly string[] = [
  'welcome',
  ...['shopping', 'logistics', 'support'].flatMap((agent) => STATES.map((state) => `${agent}-${state}`)),
  ...[0, 1, 2, 4, 5].map((count) => `products-${count}`),
];

/** There is no invented data for the assistant: it always talks to a backend. */
export const createAiQaRepository: (scenario: string) => never = () => {
  throw new Error('Visual fixtures are disabled outside development.');
};
