/**
 * Everything that the app stores on the phone. The compiler refuses other keys, so that each has an answer to two questions.
 *
 * What happens to it when its customer signs out? The same happens when another customer signs in. When the backend ends a
 * session, everything stays, because the customer will probably sign in again.
 *
 * What else ends it? What was typed or chosen for an order must end with this order, or the next one would repeat it.
 */
export type StoredKey = OfPhone | OfCustomer | Typed | typeof PHOTO_PURPOSE;

/** Stays, because it belongs to the phone, whoever uses it. */
type OfPhone =
  | 'velmora.session' // signing out leaves only language and currency in it
  | 'velmora.mobile.oauth.pending.v1' // until the sign-in has ended
  | 'velmora.mobile.starting-link.v1' // until the next link
  | 'velmora.mobile.preferences.v1' // never ends
  | 'velmora.mobile.privacy.v1' // never ends
  | 'velmora.mobile.photo-search-consent.v1' // never ends
  | 'velmora.app-update.last-checked-at' // until the next check
  | 'velmora.app-update.required' // until the release is installed
  | 'velmora.wishlist' // never ends
  // Only without a backend, which has the cart itself. An order takes its lines and its coupon out.
  | 'velmora.cart'
  // Orders that were paid or may exist stay, or the customer would order and pay again. The addresses of others go. An order
  // may exist until its answer has arrived, the customer has paid or cancelled it, or it has not arrived for an hour.
  | 'velmora.checkout';

/** Stays until the same customer signs in again. */
type OfCustomer =
  // Commands that move money or announce a parcel, until their result is known. Without this, the customer would send them
  // again.
  | `velmora.wallet.${string}`
  // Which payment was begun for what, and whether it was received. The backend may still call it unpaid, and it would be
  // paid again. Until newer ones take its place.
  | 'velmora.received-orders'
  // "Resume anytime from this device", until it is ordered. Keys of orders whose answer was lost stay longer.
  | `velmora.purchase-draft.${string}`
  // The customer has pressed "Save draft". Until the review is published.
  | `velmora:review-draft:${string}`
  // Until the customer leaves the declaration to the warehouse.
  | `velmora.warehouse-customs.v1.${string}`
  // Services and notes for the items in the cart, which the backend keeps too. Until these are ordered.
  | `velmora.checkout-edits.${string}`
  // Until the customer deletes it.
  | `velmora.mobile.search-history.v1:${string}`;

/** Goes: what the customer has typed, and never asked the phone to keep. The customer's id follows. */
const TYPED = [
  'velmora.checkout-address.', // a delivery address, until it is in the address book
  'velmora.unfinished-shipment.v1.', // notes for the warehouse, only for the same parcels
  'velmora.parcel-draft.', // the announcement of a parcel, until it is sent
] as const;
type Typed = `${(typeof TYPED)[number]}${string}`;

/** Goes: what a photo is for, while Android may have ended the app. The next customer would get it. */
export const PHOTO_PURPOSE = 'velmora.photo-purpose';

export const isTyped = (key: string): boolean => TYPED.some((start) => key.startsWith(start));

export const isTypedBy = (customerId: string, key: string): boolean =>
  TYPED.some((start) => key === start + encodeURIComponent(customerId));
