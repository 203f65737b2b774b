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
    './plugins/noTemplateSplash',
    './plugins/leftToRight',
    './plugins/release',
  ],
  // In a browser each route loads only what it needs, also of what it shares with others.
  experiments: { reactCompiler: true, chunking: { mode: 'granular' } },
};
