// Tests run without a phone: storage is in memory, random numbers come from Node, the phone is online, and the screen has
// no notch.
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

jest.mock('expo-network', () => ({
  getNetworkStateAsync: async () => ({ isInternetReachable: true }),
  addNetworkStateListener: () => ({ remove() {} }),
}));

jest.mock('react-native-safe-area-context', () => jest.requireActual('react-native-safe-area-context/jest/mock').default);

// An icon is a letter of a font, which would become a part of its button's name.
jest.mock('@expo/vector-icons/build/vendor/react-native-vector-icons/lib/create-icon-set', () => {
  const { Text } = jest.requireActual<typeof import('react-native')>('react-native');
  return { __esModule: true, default: () => Text };
});

// In tests, gestures need no root view around them and no second thread.
jest.mock('react-native-gesture-handler/lib/module/GestureHandlerRootViewContext', () => {
  const { createContext } = jest.requireActual<typeof import('react')>('react');
  return { __esModule: true, default: createContext(true) };
});
jest.mock('react-native-gesture-handler/lib/module/handlers/gestures/installUIRuntimeBindings', () => ({
  installUIRuntimeBindings() {},
}));

jest.mock('react-native-gesture-handler/ReanimatedSwipeable', () => jest.requireActual('./jest-swipeable'));

// React Native's own switch for tests: animations end as soon as they start.
const { PlatformConstants } = jest.requireMock('react-native/Libraries/BatchedBridge/NativeModules').default;
const constants = PlatformConstants.getConstants();
PlatformConstants.getConstants = () => ({ ...constants, isDisableAnimations: true });

// A test that changes `Date.now` changes both clocks.
performance.now = () => Date.now();

// The router asks for this. On a phone, an effect sees the newest pages.
Object.defineProperty(globalThis, 'navigator', { value: { product: 'ReactNative' }, configurable: true });

process.env.EXPO_PUBLIC_API_URL = 'https://api.example.com/backend-api';

export {};
