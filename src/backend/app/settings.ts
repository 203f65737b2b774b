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

/** Opens a chat in WhatsApp. The digits of a phone number follow. */
export const WHATSAPP_CHAT_BASE_URL = (process.env.EXPO_PUBLIC_WHATSAPP_CHAT_URL ?? '').trim() || 'https://wa.me/';

/**
 * The content hashes of the policies about storage, consolidation and shipping (in this order) that the page about
 * shipping summarises. Replace them when the summary was compared with a new version.
 */
export const SHIPPING_POLICY_HASHES = (
  process.env.EXPO_PUBLIC_SHIPPING_POLICY_HASHES ||
  '79d447cd3512649045098aefff3c0eefbfb9283ad7d19d3e2d0d87ca32e693b9,' +
    '4a5fb9c34fb47f27a6b324aadd38cb3ca7ef1b080e7472f8661bee3f72d14b12,' +
    'a9e493109bf593190c3af8d611e0c1fa46c2a03c48d243291b485090e9c47fd8'
)
  .toLowerCase()
  .split(',');
