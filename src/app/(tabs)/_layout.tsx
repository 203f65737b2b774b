export { FailedPage as ErrorBoundary } from '@/shell/FailedPage';
export { TabLayout as default } from '@/shell/TabLayout';

/** Going back from a page that was opened directly leads home. */
export const unstable_settings = { anchor: 'index' };
