/** A language or a currency to choose. Those that are not available yet are shown all the same. */
export type PreferenceChoice = { code: string; name: string; description: string; available: boolean };
