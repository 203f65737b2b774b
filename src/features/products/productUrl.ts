import { WEB_SITE_ORIGIN } from '@/backend/app/settings';

/** The address of the product's page on the public web site, to copy and share. `key` is an id or a slug. */
export const productUrl = (key: string): string => `${WEB_SITE_ORIGIN}/product/${encodeURIComponent(key)}`;
