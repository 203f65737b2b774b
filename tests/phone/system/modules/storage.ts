/** The app starts with what it has stored earlier, and reads again what it writes. */
export function storage(records: Record<string, unknown>) {
  // Both stores below share this map, so what one writes the other can read. The records become
  // JSON texts here, while later writes are kept as they come.
  const kept = new Map(Object.entries(records).map(([key, record]) => [key, JSON.stringify(record)]));
  return {
    ExpoSecureStore: {
      getValueWithKeyAsync: async (key: string) => kept.get(key) ?? null,
      // The text comes before the key here, unlike in the map.
      setValueWithKeyAsync: async (text: string, key: string) => void kept.set(key, text),
      deleteValueWithKeyAsync: async (key: string) => void kept.delete(key),
    },
    RNCAsyncStorage: {
      multiGet: (keys: string[], answer: Answer) => {
        // The entries keep the order of the keys, and a missing one gets null.
        const entries = keys.map((key) => [key, kept.get(key) ?? null]);
        answer(null, entries);
      },
      multiSet: (entries: [string, string][], answer: Answer) => {
        for (const [key, text] of entries) kept.set(key, text);
        answer(null);
      },
      multiRemove: (keys: string[], answer: Answer) => {
        for (const key of keys) kept.delete(key);
        answer(null);
      },
      getAllKeys: (answer: Answer) => answer(null, [...kept.keys()]),
    },
  };
}

type Answer = (error: null, result?: unknown) => void;
