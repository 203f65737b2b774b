/** The invitation that the app prints on a shared screenshot. */
export type ScreenshotShareProfile = {
  code: string;
  displayName: string;
  referralUrl: string | null;
  appUrl: string;
};

export type ScreenshotSharingRepository = { profile(): Promise<ScreenshotShareProfile> };
