// Each folder may import from itself and from the folders after it, never from one before it.
const folders = ['app', 'shell', 'features', 'ui', 'backend', 'core', 'platform'];

// Packages that use the device. Packages that only draw (expo-image, reanimated, gestures …) are allowed.
const devicePackages = [
  '@react-native-async-storage/async-storage',
  '@react-native-community/netinfo',
  'expo-application',
  'expo-audio',
  'expo-camera',
  'expo-clipboard',
  'expo-constants',
  'expo-crypto',
  'expo-device',
  'expo-document-picker',
  'expo-file-system',
  'expo-haptics',
  'expo-image-manipulator',
  'expo-image-picker',
  'expo-intent-launcher',
  'expo-linking',
  'expo-localization',
  'expo-location',
  'expo-media-library',
  'expo-network',
  'expo-screen-capture',
  'expo-secure-store',
  'expo-sharing',
  'expo-web-browser',
  'qrcode-generator',
];

/**
 * The ending (/|$) also catches paths inside a package, such as expo-camera/something, but not a
 * longer package name that starts the same. directions adds this for each folder except platform.
 */
const device = {
  regex: `^(${devicePackages.join('|')})(/|$)`,
  message: 'Only src/platform may use the device: add a file there and import it.',
};

// Matches "@/core/…" and "../../core/…". backend/ has its own app/ folder, so there one step up is allowed.
const into = (folder, from) => `^(@/|(\\.\\./)${from === 'backend' ? '{2,}' : '+'})${folder}(/|$)`;

/**
 * Needs at least one step up, so ../../sandbox/x matches, and a folder called sandbox next to the
 * file doesn't.
 */
const outside = {
  regex: '^(@/)?(\\.\\./)+(sandbox|tests)(/|$)',
  message: 'The app must not import the sandbox or tests: move shared code to src.',
};

/**
 * Catches @/features/previews and a previews folder reached through "..", but not ./previews. The
 * override for previews and feature tests leaves this pattern out.
 */
const previews = {
  regex: '(^@/features|\\.\\.)/previews(/|$)',
  message: 'Customers must not get demo data: only tests may import it.',
};

/**
 * core/ is optional, so that ../contracts/x is caught inside core as well. allowTypeImports lets
 * "import type" through, which leaves nothing in the running app.
 */
const contracts = {
  regex: `^(@/|(\\.\\./)+|\\./)(core/)?contracts/`,
  allowTypeImports: true,
  message: 'core/contracts has only types: use "import type", and put values into core/rules.',
};

const icons = {
  regex: '^@expo/vector-icons',
  message: 'Use ui/MaterialIcon or ui/FeatherIcon, which screen readers skip.',
};

/**
 * Shared by the two ways around these functions: calling a method of router, and importing a part
 * of expo-router.
 */
const ownMoves = 'Use openPage, leaveTo or goBack of ui/navigation/openPage, so that pages don’t pile up.';

// The router's moves: with them, a page can be open several times, and the tabs can close.
const routerMoves = ['back', 'dismiss', 'dismissAll', 'dismissTo', 'goBack', 'navigate', 'push', 'replace'].map((property) => ({
  object: 'router',
  property,
  message: ownMoves,
}));

// Phones and browsers read and write dates and numbers differently. src/dates.d.ts refuses `new Date(text)`.
const deviceFormats = [
  { object: 'Date', property: 'parse', message: 'Read dates with readDate of core/rules/dates.' },
  ...['toLocaleString', 'toLocaleDateString', 'toLocaleTimeString', 'DateTimeFormat', 'NumberFormat'].map((property) => ({
    property,
    message: 'Write dates with writeDate of core/rules/dates, and numbers with core/rules/moneyText.',
  })),
];

/**
 * Only these three names are refused; the other exports of expo-router stay available.
 */
const routerParts = { regex: '^expo-router$', importNames: ['Link', 'Redirect', 'useRouter'], message: ownMoves };
/**
 * Refuses these names and leaves the rest of react-native alone. src/ui/Pressable.tsx gets a list
 * without this pattern, as it has to build on one of them.
 */
const pressable = {
  regex: '^react-native$',
  importNames: ['Pressable', 'TouchableOpacity', 'TouchableHighlight', 'TouchableWithoutFeedback', 'Button'],
  message: 'Use ui/Pressable, which ignores a double tap on the button that was there before.',
};

/**
 * The import patterns for one folder, taken from its place in folders. For ui, these refuse app,
 * shell and features; for app, which is first, no folder is refused. The name must be in the list:
 * for an unknown one, indexOf gives −1 and the slice would take all but the last folder.
 */
const directions = (folder) => {
  const above = folders.slice(0, folders.indexOf(folder)).map((upper) => ({
    regex: into(upper, folder),
    message: `${folder}/ must not import from ${upper}/: move shared code to ${folder}/ or a folder below it, or pass it as an argument.`,
  }));
  // platform is the one folder that may import the device packages.
  return [...above, outside, contracts, routerParts, ...(folder === 'platform' ? [] : [device])];
};

/**
 * One override that sets the whole list of patterns for a glob. Where two overrides match a file,
 * the later list replaces the earlier one and isn't added to it, so each call must pass everything
 * that should hold.
 */
const restrict = (files, patterns) => ({ files: [files], rules: { 'no-restricted-imports': ['error', { patterns }] } });

/**
 * Comes on top of the rules for core, for the files that Node runs too. With core/ optional, it
 * catches ../state/x as well as @/core/state/x.
 */
const plainNode = {
  regex: '^(@/|(\\.\\./)+)((core/)?state|platform)(/|$)',
  message: 'The sandbox runs these files in Node, without a phone: move code that needs a phone to core/state.',
};

// In some components, React Native ignores aria-* properties on Android. In a browser they work everywhere.
const ignoredOnPhones = [
  {
    propName: 'aria-live',
    disallowedFor: ['Text'],
    message: 'Android ignores this on a Text: use accessibilityLiveRegion.',
  },
  {
    propName: 'aria-label',
    disallowedFor: ['ActivityIndicator', 'FlashList', 'FlatList', 'Image', 'RecoverableAssetImage', 'ScrollView'],
    message: 'Android ignores this here: use accessibilityLabel.',
  },
];

// The order of the overrides matters: the lists for whole folders come first, and narrower globs
// then replace them. src/ui/Pressable.tsx, for example, first gets the list for ui with pressable
// in it, and then one without. The restricted properties are a different rule, so they add to the
// import lists and replace nothing. eqeqeq still allows == null, which tests for null and
// undefined at once. denyWarnings makes a warning fail the run.
module.exports = {
  plugins: ['typescript', 'unicorn', 'oxc', 'react', 'import', 'promise', 'jest'],
  categories: { correctness: 'error' },
  options: { denyWarnings: true, reportUnusedDisableDirectives: 'error' },
  ignorePatterns: ['dist', 'android', 'ios'],
  rules: {
    eqeqeq: ['error', 'always', { null: 'ignore' }],
    'react/rules-of-hooks': 'error',
    'react/exhaustive-deps': 'error',
    'react/forbid-component-props': ['error', { forbid: ignoredOnPhones }],
    'typescript/no-explicit-any': 'error',
    'typescript/consistent-type-imports': ['error', { disallowTypeAnnotations: false }],
    'typescript/ban-ts-comment': 'error',
    'unicorn/no-abusive-eslint-disable': 'error',
  },
  overrides: [
    ...folders.map((folder) =>
      restrict(`src/${folder}/**`, [...directions(folder), previews, icons, ...(folder === 'platform' ? [] : [pressable])]),
    ),
    restrict('src/features/{previews/**,**/*.test.{ts,tsx}}', [...directions('features'), icons, pressable]),
    restrict('src/core/{rules,async}/**', [...directions('core'), plainNode]),
    restrict('src/ui/*Icon.tsx', directions('ui')),
    {
      files: ['src/**'],
      excludeFiles: ['src/ui/navigation/**', 'src/core/rules/dates.ts', '**/*.test.{ts,tsx}'],
      rules: { 'no-restricted-properties': ['error', ...routerMoves, ...deviceFormats] },
    },
    restrict('src/ui/Pressable.tsx', [...directions('ui'), icons]),
    // A table of test cases may contain elements, and React never sees the table.
    { files: ['**/*.test.tsx'], rules: { 'react/jsx-key': 'off' } },
    {
      files: ['sandbox/**'],
      rules: {
        'no-restricted-imports': [
          'error',
          {
            patterns: [
              {
                regex: '^(@/|(\\.\\./)+src/)(app|shell|features|ui|platform|backend/(app|client|repositories))(/|$)',
                message: 'The sandbox may import only core/ and backend/mock/ of the app.',
              },
            ],
          },
        ],
      },
    },
  ],
};
