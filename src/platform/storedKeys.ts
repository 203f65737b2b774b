/**
 * Everything that the app stores on the phone. The compiler refuses other keys, so that each has an answer to this
 * question: what happens to it when its customer signs out? The same happens when another customer signs in. When the
 * backend ends a session, everything stays, because the customer will probably sign in again.
 */
export type StoredKey = OfPhone | OfCustomer | Typed | typeof PHOTO_PURPOSE;

/** Stays, because it belongs to the phone, whoever uses it. */
type OfPhone =
  | 'velmora.session' // signing out leaves only language and currency in it
  | 'velmora.mobile.oauth.pending.v1' // a sign-in that is running
  | 'velmora.mobile.starting-link.v1'
  | 'velmora.mobile.preferences.v1'
  | 'velmora.mobile.privacy.v1'
  | 'velmora.mobile.photo-search-consent.v1'
  | 'velmora.app-update.last-checked-at'
  | 'velmora.app-update.required'
  | 'velmora.wishlist'
  | 'velmora.cart' // only without a backend, which has the cart itself
  // Orders that were paid or may exist stay, or the customer would order and pay again. The addresses of others go.
  | 'velmora.checkout';

/** Stays until the same customer signs in again. */
type OfCustomer =
  // Commands that move money and whose result isn't known yet. Without this, the customer would send them again.
  | `velmora.wallet.${string}`
  // Their payment was received, but the backend may still call them unpaid. They would be paid again.
  | 'velmora.received-orders'
  // "Resume anytime from this device." This also has the key of an order whose answer was lost.
  | `velmora.purchase-draft.${string}`
  // The customer has pressed "Save draft".
  | `velmora:review-draft:${string}`
  | `velmora.warehouse-customs.v1.${string}`
  // Services and notes for the items in the cart, which the backend keeps too.
  | `velmora.checkout-edits.${string}`
  | `velmora.mobile.search-history.v1:${string}`;

/** Goes: what the customer has typed, and never asked the phone to keep. The customer's id follows. */
const TYPED = [
  'velmora.checkout-address.', // a delivery address
  'velmora.unfinished-shipment.v1.', // notes for the warehouse
  'velmora.parcel-draft.', // the announcement of a parcel
] as const;
type Typed = `${(typeof TYPED)[number]}${string}`;

/** Goes: what a photo is for, while Android may have ended the app. The next customer would get it. */
export const PHOTO_PURPOSE = 'velmora.photo-purpose';

export const isTyped = (key: string): boolean => TYPED.some((start) => key.startsWith(start));

export const isTypedBy = (customerId: string, key: string): boolean =>
  TYPED.some((start) => key === start + encodeURIComponent(customerId));
