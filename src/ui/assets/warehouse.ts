/*
 * Keeps each warehouse icon together with the size to draw it at, so that the places that show it
 * needn't repeat the number.
 */
import type { Picture } from './picture';

/**
 * `opacity` is set just for `smallChevron` and `history`; for the others it is `undefined`.
 */
type Icon = { source: Picture; size: number; opacity?: number };

/**
 * Returns the table unchanged and serves only the types: each entry is checked against `Icon`, and
 * `Name` keeps the exact keys. `pictures` wouldn't do, because it takes bare pictures without a
 * size.
 */
const icons = <Name extends string>(table: Record<Name, Icon>) => table;

export const warehouseAssets = icons({
  search: { source: require('@assets/icons/search-24.webp'), size: 24 },
  notifications: { source: require('@assets/icons/bell-24.webp'), size: 24 },
  support: { source: require('@assets/icons/headset-24.webp'), size: 24 },
  plane: { source: require('@assets/icons/plane-32.webp'), size: 32 },
  chevron: { source: require('@assets/icons/chevron-right-20.webp'), size: 20 },
  smallChevron: { source: require('@assets/icons/chevron-right-12.webp'), size: 12, opacity: 0.5 },
  checked: { source: require('@assets/icons/tick-disc-20.webp'), size: 20 },
  history: { source: require('@assets/icons/history-16.webp'), size: 16, opacity: 0.45 },
  overdue: { source: require('@assets/icons/clock-alert-16.webp'), size: 16 },
  up: { source: require('@assets/icons/chevron-up-12.webp'), size: 12 },
  alert: { source: require('@assets/icons/circle-alert-16.webp'), size: 16 },
  play: { source: require('@assets/icons/circle-play-24.webp'), size: 24 },
  parcel: { source: require('@assets/icons/package-24.webp'), size: 24 },
  location: { source: require('@assets/icons/map-pin-20.webp'), size: 20 },
});
