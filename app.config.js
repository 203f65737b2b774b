const {
  AndroidConfig,
  withAndroidManifest,
  withAndroidStyles,
  withAppBuildGradle,
  withGradleProperties,
} = require('expo/config-plugins');

// The second build variant can be installed next to the normal one, so its links have another scheme.
const usb = process.env.VELMORA_VARIANT === 'usb';

module.exports = {
  name: usb ? 'Velmora USB' : 'Velmora',
  slug: 'velmora',
  version: '1.0.0',
  scheme: usb ? 'velmora-usb' : 'velmora-native',
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: './assets/brand/icon.png',
  android: {
    package: usb ? 'com.velmora.mobile.usb' : 'com.velmora.mobile',
    softwareKeyboardLayoutMode: 'resize',
    // the background of our splash screen, which the phone shows first
    backgroundColor: '#FFCC00',
    // to open the installer for an update of the app
    permissions: ['android.permission.REQUEST_INSTALL_PACKAGES'],
    // Some packages ask for these permissions, but the app doesn't use them.
    // The position is needed only to find the country, so it can be approximate.
    blockedPermissions: [
      'android.permission.ACCESS_FINE_LOCATION',
      'android.permission.ACCESS_WIFI_STATE',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.VIBRATE',
      // a library would find out from which advertisement the app was installed
      'com.google.android.finsky.permission.BIND_GET_INSTALL_REFERRER_SERVICE',
    ],
    adaptiveIcon: { foregroundImage: './assets/brand/icon-foreground.png', backgroundColor: '#FDC417' },
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/brand/icon.png' },
  plugins: [
    ['expo-router', { root: 'src/app', sitemap: false, asyncRoutes: { web: true } }],
    ['expo-secure-store', { configureAndroidBackup: false }],
    'expo-font',
    ['expo-status-bar', { style: 'dark' }],
    ['expo-location', { locationWhenInUsePermission: 'Velmora suggests your country from where you are.' }],
    ['expo-image-picker', { photosPermission: 'Velmora attaches the photos that you choose.' }],
    ['expo-media-library', { granularPermissions: ['photo'] }],
    ['expo-camera', { recordAudioAndroid: false }],
    ['expo-audio', { enableBackgroundPlayback: false }],
    withoutTemplateSplash,
    withBrandColors,
    withoutForcedDark,
    withoutMirroring,
    withoutRestarts,
    withoutReports,
    withEncryptionOnly,
    withoutBackups,
    withPhotosOnEveryVersion,
    withTaskOfItsOwn,
    withTaskForEachWebPage,
    withPhonesOnly,
    withReleaseRules,
  ],
  // In a browser, each route loads only the code that it uses.
  experiments: { typedRoutes: true, reactCompiler: true, chunking: { mode: 'granular' } },
};

/** The template has a splash picture of its own. Without it, the phone shows the app's background colour. */
function withoutTemplateSplash(config) {
  return withAndroidStyles(config, (project) => {
    const drawing = { parent: { name: 'Theme.App.SplashScreen', parent: 'AppTheme' }, name: 'android:windowBackground' };
    project.modResults = AndroidConfig.Styles.assignStylesValue(project.modResults, { ...drawing, add: false });
    return project;
  });
}

/** Without these, the cursor, marked text and some spinners are green. */
function withBrandColors(config) {
  const colors = { colorAccent: '#1A1A1A', 'android:textColorHighlight': '#66FFCC00' };
  return withAndroidStyles(config, (project) => {
    for (const [name, value] of Object.entries(colors)) {
      const item = { parent: { name: 'AppTheme' }, name, value, add: true };
      project.modResults = AndroidConfig.Styles.assignStylesValue(project.modResults, item);
    }
    return project;
  });
}

/** Some phones, such as those of Xiaomi, give apps other colours in dark mode, and ours has no dark design. */
function withoutForcedDark(config) {
  return withAndroidStyles(config, (project) => {
    const item = { parent: { name: 'AppTheme' }, name: 'android:forceDarkAllowed', value: 'false', targetApi: '29', add: true };
    project.modResults = AndroidConfig.Styles.assignStylesValue(project.modResults, item);
    return project;
  });
}

/** A phone set to Arabic or Hebrew would mirror every screen. Both of our languages are written from left to right. */
function withoutMirroring(config) {
  return withApplicationAttribute(config, 'android:supportsRtl', 'false');
}

/** Android 7 and 8 would otherwise allow connections that anybody in the same Wi-Fi can read. Debug builds still can. */
function withEncryptionOnly(config) {
  return withApplicationAttribute(config, 'android:usesCleartextTraffic', 'false');
}

/**
 * A backup would sign nobody in, because the key of the session never leaves the old phone. But it could contain typed
 * addresses and notes about payments. And the app on the new phone would believe that Android refuses the camera.
 */
function withoutBackups(config) {
  const withoutCloud = withApplicationAttribute(config, 'android:allowBackup', 'false');
  // some phones copy apps to a new phone in spite of that
  return withApplicationAttribute(withoutCloud, 'android:dataExtractionRules', '@xml/nothing_leaves');
}

function withApplicationAttribute(config, name, value) {
  return withAndroidManifest(config, (project) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults).$;
    application[name] = value;
    // a package may set the opposite
    const replaced = new Set((application['tools:replace'] ?? '').split(',').filter(Boolean)).add(name);
    application['tools:replace'] = [...replaced].join(',');
    return project;
  });
}

/**
 * When one of these changes, for example the size of text in Android's settings, Android would start the activity again.
 * Then the customer would be at Home, without what they have typed. React Native draws the pages anew by itself.
 */
function withoutRestarts(config) {
  const text = ['fontScale', 'density', 'fontWeightAdjustment', 'locale', 'layoutDirection'];
  // another SIM card or network, a keyboard, or a better screen
  const hardware = ['mcc', 'mnc', 'navigation', 'touchscreen', 'colorMode'];
  return withAndroidManifest(config, (project) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(project.modResults).$;
    const known = activity['android:configChanges'].split('|');
    activity['android:configChanges'] = [...new Set([...known, ...text, ...hardware])].join('|');
    return project;
  });
}

/** The library that reads barcodes would report its use to Google, also when the customer has refused analytics. */
function withoutReports(config) {
  const name = 'com.google.android.datatransport.runtime.backends.TransportBackendDiscovery';
  return withAndroidManifest(config, (project) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    const others = (application.service ?? []).filter(({ $ }) => $['android:name'] !== name);
    application.service = [...others, { $: { 'android:name': name, 'tools:node': 'remove' } }];
    return project;
  });
}

/**
 * expo-screen-capture needs the permission to read photos only on Android 13. Gradle
 * would apply this limit to the whole app, and newer phones would show no photos.
 */
function withPhotosOnEveryVersion(config) {
  return withAndroidManifest(config, (project) => {
    const name = 'android.permission.READ_MEDIA_IMAGES';
    AndroidConfig.Permissions.ensurePermissions(project.modResults, [name]);
    const permission = project.modResults.manifest['uses-permission'].find(({ $ }) => $['android:name'] === name);
    permission.$['tools:node'] = 'replace';
    return project;
  });
}

/** On older phones, another app could otherwise put its own page into our task and ask for a payment there. */
function withTaskOfItsOwn(config) {
  return withAndroidManifest(config, (project) => {
    AndroidConfig.Manifest.getMainActivityOrThrow(project.modResults).$['android:taskAffinity'] = '';
    return project;
  });
}

/**
 * A customer who leaves a payment page with our icon leaves it open. Android would bring it to the front again in place of
 * the next page, and the customer would pay for another order. So each page gets a task of its own, in place of the last.
 */
function withTaskForEachWebPage(config) {
  return withAndroidManifest(config, (project) => {
    const name = 'expo.modules.webbrowser.BrowserProxyActivity';
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    const others = application.activity.filter(({ $ }) => $['android:name'] !== name);
    const task = {
      'android:documentLaunchMode': 'always',
      'android:maxRecents': '1',
      // a closed page would stay in Android's list of apps, and could ask for a payment there
      'android:autoRemoveFromRecents': 'true',
    };
    // Android allows this only in the standard mode, and the package has set another one
    const mode = { 'android:launchMode': 'standard', 'tools:replace': 'android:launchMode' };
    application.activity = [...others, { $: { 'android:name': name, ...task, ...mode } }];
    return project;
  });
}

/** Releases also had the native code for emulators, which no phone uses. `expo run:android` builds for its own device. */
function withPhonesOnly(config) {
  const key = 'reactNativeArchitectures';
  return withGradleProperties(config, (project) => {
    const others = project.modResults.filter((item) => item.key !== key);
    project.modResults = [...others, { type: 'property', key, value: 'armeabi-v7a,arm64-v8a' }];
    return project;
  });
}

/** The template signs releases with a public key, and gives all of them the same version code. */
function withReleaseRules(config) {
  const rules = "apply from: '../../scripts/release.gradle'";
  return withAppBuildGradle(config, (project) => {
    const { contents } = project.modResults;
    if (!contents.includes(rules)) project.modResults.contents = `${contents.trimEnd()}\n\n${rules}\n`;
    return project;
  });
}
