// Tests have no phone: its stores are kept in memory and its random source is Node's.
jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

jest.mock('expo-secure-store', () => {
  const kept = new Map<string, string>();
  return {
    WHEN_UNLOCKED_THIS_DEVICE_ONLY: 6,
    getItemAsync: async (key: string) => kept.get(key) ?? null,
    setItemAsync: async (key: string, text: string) => void kept.set(key, text),
    deleteItemAsync: async (key: string) => void kept.delete(key),
  };
});

jest.mock('expo-crypto', () => {
  const crypto = jest.requireActual<typeof import('node:crypto')>('node:crypto');
  return { randomUUID: () => crypto.randomUUID(), getRandomBytes: (count: number) => new Uint8Array(crypto.randomBytes(count)) };
});

export {};
