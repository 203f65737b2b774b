import { FailedPage } from '@/shell/FailedPage';

export { FailedApp as ErrorBoundary } from '@/shell/FailedPage';
export { RootLayout as default } from '@/shell/RootLayout';

export const unstable_settings = {
  // going back from a page that was opened directly leads to the tabs
  anchor: '(tabs)',
  // for every page, also for those in the tabs
  screenErrorBoundary: FailedPage,
};
