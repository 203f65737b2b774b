import * as Application from 'expo-application';

/** Who this build is. A browser knows none of it. */
export const appInfo = {
  id: Application.applicationId ?? null,
  versionName: Application.nativeApplicationVersion,
  buildNumber: Application.nativeBuildVersion,
};
