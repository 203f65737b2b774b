import { WINDOW } from '../layout';

const size = { ...WINDOW, scale: 3, fontScale: 1, densityDpi: 480 };

/** React Native's own modules. It doesn't start without these answers. */
export const reactNative = {
  PlatformConstants: {
    getConstants: () => ({
      Version: 35,
      reactNativeVersion: { major: 0, minor: 0, patch: 0 },
      // React Native's own switch for tests: animations end as soon as they start
      isDisableAnimations: true,
    }),
  },
  DeviceInfo: { getConstants: () => ({ Dimensions: { window: size, screen: size }, isEdgeToEdge: true }) },
  // The app loads only while it is open.
  AppState: { getConstants: () => ({ initialAppState: 'active' }) },
};
