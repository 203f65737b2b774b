// The second build variant installs beside the first one and answers to a link scheme of its own.
const usb = process.env.VELMORA_VARIANT === 'usb';

module.exports = {
  name: 'Velmora',
  slug: 'velmora',
  version: '1.0.0',
  scheme: usb ? 'velmora-usb' : 'velmora-native',
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: './assets/brand/icon.png',
  android: {
    package: usb ? 'com.velmora.mobile.usb' : 'com.velmora.mobile',
    versionCode: 1,
    softwareKeyboardLayoutMode: 'resize',
    adaptiveIcon: { foregroundImage: './assets/brand/icon-foreground.png', backgroundColor: '#FDC417' },
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/brand/icon.png' },
  plugins: [
    ['expo-router', { root: 'src/app', sitemap: false, asyncRoutes: { web: true } }],
    'expo-secure-store',
    'expo-font',
    ['expo-location', { locationWhenInUsePermission: 'Velmora suggests your country from where you are.' }],
    ['expo-image-picker', { photosPermission: 'Velmora attaches the photos that you choose.', microphonePermission: false }],
  ],
  // In a browser each route loads only what it needs, also of what it shares with others.
  experiments: { reactCompiler: true, chunking: { mode: 'granular' } },
};
