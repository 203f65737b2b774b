/** A language or a currency. Unavailable ones are shown too. */
export type PreferenceChoice = { code: string; name: string; description: string; available: boolean };
