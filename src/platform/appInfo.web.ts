/** A browser has no build of the app. Its pages behave like the first one, so that tests can find an update. */
export const appInfo = {
  id: 'com.velmora.mobile' as string | null,
  versionName: '1.0.0' as string | null,
  buildNumber: '1' as string | null,
};
