export { TabLayout as default } from '@/shell/TabLayout';

/** What lies below a page that was opened directly. */
export const unstable_settings = { anchor: 'index' };
