module.exports = {
  projects: [
    {
      preset: 'jest-expo/android',
      testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}'],
      setupFiles: ['./scripts/jest-setup.ts'],
    },
    // The sandbox is a program for Node, with Node's own fetch.
    { preset: 'jest-expo/node', testMatch: ['<rootDir>/sandbox/**/*.test.ts'] },
  ],
};
