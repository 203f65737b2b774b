// Each room may import itself and the rooms after it, never one before it.
const rooms = ['app', 'shell', 'features', 'ui', 'backend', 'core', 'platform'];

// Packages that talk to the device. Those that only draw (expo-image, reanimated, svg, gestures …) are free.
const devicePackages = [
  '@react-native-async-storage/async-storage',
  '@react-native-community/netinfo',
  'expo-application',
  'expo-clipboard',
  'expo-constants',
  'expo-crypto',
  'expo-device',
  'expo-file-system',
  'expo-haptics',
  'expo-image-manipulator',
  'expo-image-picker',
  'expo-intent-launcher',
  'expo-linking',
  'expo-localization',
  'expo-location',
  'expo-media-library',
  'expo-screen-capture',
  'expo-secure-store',
  'expo-sharing',
  'expo-web-browser',
];

const device = {
  regex: `^(${devicePackages.join('|')})(/|$)`,
  message: 'Only src/platform talks to the device: give it a file there and import that.',
};

// "@/core/…" or "../../core/…". backend/ has an app/ of its own, one step up from its other folders.
const into = (room, from) => `^(@/|(\\.\\./)${from === 'backend' ? '{2,}' : '+'})${room}(/|$)`;

const outside = {
  regex: '^(@/)?(\\.\\./)+(sandbox|tests)(/|$)',
  message: 'The app knows neither its sandbox nor its journeys: what both need belongs in src.',
};

const contracts = {
  regex: `^(@/|(\\.\\./)+|\\./)(core/)?contracts/`,
  allowTypeImports: true,
  message: 'core/contracts holds types only: use "import type", and keep values in core/rules.',
};

const icons = {
  regex: '^@expo/vector-icons',
  message: 'Screen readers must pass over a glyph: use ui/MaterialIcon or ui/FeatherIcon.',
};

const directions = (room) => {
  const above = rooms.slice(0, rooms.indexOf(room)).map((upper) => ({
    regex: into(upper, room),
    message: `${room}/ is below ${upper}/ and must not know it: move what both need to ${room}/ or further down, or pass it in.`,
  }));
  return [...above, outside, contracts, ...(room === 'platform' ? [] : [device])];
};

const restrict = (files, patterns) => ({ files: [files], rules: { 'no-restricted-imports': ['error', { patterns }] } });

const plainNode = {
  regex: '^(@/|(\\.\\./)+)((core/)?state|platform)(/|$)',
  message: 'The sandbox runs these files in plain Node, without a phone: whatever needs one belongs in core/state.',
};

// React Native turns aria-* into what Android reads only in some of its components; a browser takes them everywhere.
const unheardOnPhones = [
  {
    propName: 'aria-live',
    disallowedFor: ['Text'],
    message: 'The phone does not hear this on a Text: write accessibilityLiveRegion.',
  },
  {
    propName: 'aria-label',
    disallowedFor: ['ActivityIndicator', 'FlashList', 'FlatList', 'Image', 'RecoverableAssetImage', 'ScrollView'],
    message: 'The phone hears this only on controls, Text and View: write accessibilityLabel.',
  },
];

module.exports = {
  plugins: ['typescript', 'unicorn', 'oxc', 'react', 'import', 'promise', 'jest'],
  categories: { correctness: 'error' },
  options: { denyWarnings: true, reportUnusedDisableDirectives: 'error' },
  ignorePatterns: ['dist', 'android', 'ios'],
  rules: {
    eqeqeq: ['error', 'always', { null: 'ignore' }],
    'react/rules-of-hooks': 'error',
    'react/exhaustive-deps': 'error',
    'react/forbid-component-props': ['error', { forbid: unheardOnPhones }],
    'typescript/no-explicit-any': 'error',
    'typescript/consistent-type-imports': ['error', { disallowTypeAnnotations: false }],
    'typescript/ban-ts-comment': 'error',
    'unicorn/no-abusive-eslint-disable': 'error',
  },
  overrides: [
    ...rooms.map((room) => restrict(`src/${room}/**`, [...directions(room), icons])),
    restrict('src/core/{rules,async}/**', [...directions('core'), plainNode]),
    restrict('src/ui/*Icon.tsx', directions('ui')),
    // A table of cases may hold elements, and React never sees the table.
    { files: ['**/*.test.tsx'], rules: { 'react/jsx-key': 'off' } },
    {
      files: ['sandbox/**'],
      rules: {
        'no-restricted-imports': ['error', {
          patterns: [{
            regex: '^(@/|(\\.\\./)+src/)(app|shell|features|ui|platform|backend/(app|client|repositories))(/|$)',
            message: 'The sandbox stands in for the backend: of the app it may know only core/ and backend/mock/.',
          }],
        }],
      },
    },
  ],
};
