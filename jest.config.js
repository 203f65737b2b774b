module.exports = {
  // A busy machine can take very long for a test.
  testTimeout: 120_000,
  projects: [
    {
      preset: 'jest-expo/android',
      testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}'],
      resolver: 'react-native-reanimated/jest/resolver',
      setupFiles: ['./scripts/jest-setup.ts', '@shopify/flash-list/jestSetup', 'react-native-gesture-handler/jestSetup'],
      setupFilesAfterEnv: ['./scripts/jest-patience.ts'],
      transformIgnorePatterns: ['/node_modules/(?!(react-native|@react-native|expo|@expo|@shopify|standard-navigation))'],
    },
    // The sandbox runs in Node and uses Node's fetch, like the tests that use it without a browser.
    { preset: 'jest-expo/node', testMatch: ['<rootDir>/{sandbox,tests}/**/*.test.ts'] },
  ],
};
