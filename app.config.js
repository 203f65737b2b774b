const { AndroidConfig, withAndroidManifest, withAndroidStyles, withAppBuildGradle } = require('expo/config-plugins');

// The second build variant installs beside the first one and answers to a link scheme of its own.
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
    // the ground of our splash, which the phone shows from the first moment
    backgroundColor: '#FFCC00',
    // Packages bring these along, and nothing uses them: whoever adds a camera or a recorder takes its line out.
    // The country is all that is wanted of the place, so it need not be precise.
    blockedPermissions: [
      'android.permission.ACCESS_FINE_LOCATION',
      'android.permission.CAMERA',
      'android.permission.RECORD_AUDIO',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.VIBRATE',
    ],
    adaptiveIcon: { foregroundImage: './assets/brand/icon-foreground.png', backgroundColor: '#FDC417' },
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/brand/icon.png' },
  plugins: [
    ['expo-router', { root: 'src/app', sitemap: false, asyncRoutes: { web: true } }],
    'expo-secure-store',
    'expo-font',
    ['expo-status-bar', { style: 'dark' }],
    ['expo-location', { locationWhenInUsePermission: 'Velmora suggests your country from where you are.' }],
    ['expo-image-picker', { photosPermission: 'Velmora attaches the photos that you choose.' }],
    withoutTemplateSplash,
    withoutMirroring,
    withReleaseRules,
  ],
  // In a browser each route loads only what it needs, also of what it shares with others.
  experiments: { reactCompiler: true, chunking: { mode: 'granular' } },
};

/** The template opens every app with a drawing of its own. Without it, the app's background colour shows. */
function withoutTemplateSplash(config) {
  return withAndroidStyles(config, (project) => {
    const drawing = { parent: { name: 'Theme.App.SplashScreen', parent: 'AppTheme' }, name: 'android:windowBackground' };
    project.modResults = AndroidConfig.Styles.assignStylesValue(project.modResults, { ...drawing, add: false });
    return project;
  });
}

/** Both of our languages run from left to right. A phone set to Arabic or Hebrew would mirror every screen. */
function withoutMirroring(config) {
  return withAndroidManifest(config, (project) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults).$;
    application['android:supportsRtl'] = 'false';
    // a package may ask for the opposite
    const replaced = new Set((application['tools:replace'] ?? '').split(',').filter(Boolean)).add('android:supportsRtl');
    application['tools:replace'] = [...replaced].join(',');
    return project;
  });
}

/** The template signs releases with a key that everybody has, and gives each the same version code. */
function withReleaseRules(config) {
  const rules = "apply from: '../../scripts/release.gradle'";
  return withAppBuildGradle(config, (project) => {
    const { contents } = project.modResults;
    if (!contents.includes(rules)) project.modResults.contents = `${contents.trimEnd()}\n\n${rules}\n`;
    return project;
  });
}
