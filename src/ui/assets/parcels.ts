import type { Picture } from './picture';

/** A closed carton, in the place of a product's photo that is missing or hasn't loaded. */
export const PENDING_PARCEL_SOURCE: Picture = require('@assets/parcels/carton.webp');

/** A warehouse with parcels before the globe, six wide and five high, for an accent-coloured panel. */
export const FORWARDING_SOURCE: Picture = require('@assets/parcels/forwarding.webp');
