import * as Application from 'expo-application';

/** The name and version of this build. They are missing in a browser. */
export const appInfo = {
  id: Application.applicationId ?? null,
  versionName: Application.nativeApplicationVersion,
  buildNumber: Application.nativeBuildVersion,
};
