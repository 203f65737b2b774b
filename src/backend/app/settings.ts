// Write each setting's name in full: the bundler replaces only such expressions.
const API_URL = (process.env.EXPO_PUBLIC_API_URL ?? '').trim();
const DATA_SOURCE = (process.env.EXPO_PUBLIC_DATA_SOURCE ?? '').trim();

export const dataSource: 'http' | 'mock' = DATA_SOURCE === 'mock' ? 'mock' : 'http';

/** "same-origin" is for a page that the backend itself serves. */
export const MOBILE_BACKEND_BASE_URL = API_URL === 'same-origin' ? globalThis.location.origin : API_URL;

if (dataSource === 'http' && !MOBILE_BACKEND_BASE_URL) {
  throw new Error('EXPO_PUBLIC_API_URL is required when EXPO_PUBLIC_DATA_SOURCE is "http"');
}

/** The public web site, where the legal documents are. */
export const WEB_SITE_ORIGIN = (process.env.EXPO_PUBLIC_WEB_ORIGIN ?? '').trim() || 'https://www.velmora.example';

/** The hosts of the payment provider. When the customer leaves one of their pages, the payment returns to the app. */
export const PAYMENT_CHECKOUT_HOSTS = (process.env.EXPO_PUBLIC_CHECKOUT_HOSTS ?? '')
  .toLowerCase()
  .split(/[\s,]+/)
  .filter(Boolean);
