import { pictures } from './picture';

/** How a parcel is packed and protected for its journey: photos, four wide and three high. */
export const packagingAssets = pictures({
  'soft-mailer': require('@assets/services/soft-mailer.webp'),
  'corrugated-5': require('@assets/services/corrugated-5.webp'),
  'corrugated-7': require('@assets/services/corrugated-7.webp'),
  'bubble-wrap': require('@assets/services/bubble-wrap.webp'),
  'moisture-bag': require('@assets/services/moisture-bag.webp'),
  'stretch-film': require('@assets/services/stretch-film.webp'),
  'parcel-reinforcement': require('@assets/services/parcel-reinforcement.webp'),
  'corner-protection': require('@assets/services/corner-protection.webp'),
  'epe-foam-filling': require('@assets/services/epe-foam-filling.webp'),
  'edge-reinforcement': require('@assets/services/edge-reinforcement.webp'),
  'parcel-corrugated-dividers': require('@assets/services/parcel-corrugated-dividers.webp'),
  'parcel-honeycomb-dividers': require('@assets/services/parcel-honeycomb-dividers.webp'),
  'parcel-box-in-box': require('@assets/services/parcel-box-in-box.webp'),
  'parcel-wooden-frame': require('@assets/services/parcel-wooden-frame.webp'),
  'parcel-wooden-crate': require('@assets/services/parcel-wooden-crate.webp'),
  'parcel-pallet': require('@assets/services/parcel-pallet.webp'),
  info: require('@assets/icons/info-13.webp'),
});
