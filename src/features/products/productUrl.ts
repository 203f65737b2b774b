import { WEB_SITE_ORIGIN } from '@/backend/app/settings';

/** The product's page on the public web site, by its id or slug: what customers copy and share. */
export const productUrl = (key: string): string => `${WEB_SITE_ORIGIN}/product/${encodeURIComponent(key)}`;
