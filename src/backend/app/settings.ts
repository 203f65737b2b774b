// Build settings must be written out in full: the bundler fills in nothing else.
const API_URL = (process.env.EXPO_PUBLIC_API_URL ?? '').trim();
const DATA_SOURCE = (process.env.EXPO_PUBLIC_DATA_SOURCE ?? '').trim();

export const dataSource: 'http' | 'mock' = DATA_SOURCE === 'mock' ? 'mock' : 'http';

/** "same-origin" is for a browser whose page comes from the backend itself. */
export const MOBILE_BACKEND_BASE_URL = API_URL === 'same-origin' ? globalThis.location.origin : API_URL;

if (dataSource === 'http' && !MOBILE_BACKEND_BASE_URL) {
  throw new Error('EXPO_PUBLIC_API_URL is required when EXPO_PUBLIC_DATA_SOURCE is "http"');
}

/** The public web site, where the legal documents are. */
export const WEB_SITE_ORIGIN = (process.env.EXPO_PUBLIC_WEB_ORIGIN ?? '').trim() || 'https://www.velmora.example';

/** The payment provider's hosts, from whose pages a payment returns into the app by itself. */
export const PAYMENT_CHECKOUT_HOSTS = (process.env.EXPO_PUBLIC_CHECKOUT_HOSTS ?? '').toLowerCase().split(/[\s,]+/).filter(Boolean);
