export { RootLayout as default } from '@/shell/RootLayout';

/** Going back from a page that was opened directly leads to the tabs. */
export const unstable_settings = { anchor: '(tabs)' };
