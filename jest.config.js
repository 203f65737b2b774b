// These run in Node, also in the sandbox. So their tests don't load React Native, which takes longer than most of them.
const plain = ['src/core/rules', 'src/core/async', 'src/backend/mock'];

module.exports = {
  // A busy machine can take very long for a test.
  testTimeout: 120_000,
  // A large worker frees its memory for longer than the usual half second, and Jest then reports a leak.
  workerGracefulExitTimeout: 10_000,
  projects: [
    {
      preset: 'jest-expo/android',
      testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}'],
      testPathIgnorePatterns: ['/node_modules/', ...plain.map((folder) => `<rootDir>/${folder}/`)],
      resolver: 'react-native-reanimated/jest/resolver',
      setupFiles: ['./scripts/jest-setup.ts', '@shopify/flash-list/jestSetup', 'react-native-gesture-handler/jestSetup'],
      setupFilesAfterEnv: ['./scripts/jest-patience.ts'],
      transformIgnorePatterns: ['/node_modules/(?!(react-native|@react-native|expo|@expo|@shopify|standard-navigation|@noble))'],
    },
    // The sandbox runs in Node and uses Node's fetch, like the tests that use it without a browser.
    { preset: 'jest-expo/node', testMatch: [`<rootDir>/{${['sandbox', 'tests', ...plain]}}/**/*.test.ts`] },
  ],
};
