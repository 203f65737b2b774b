/*
 * Collects the pictures and icons of the account pages in one table, and derives the allowed icon
 * names from it. The two large pictures go through `pictures`, while the icons also carry the size
 * for drawing them. Both are spread into one object, so a name used twice would keep only the
 * later entry. A further picture without a size must also be excluded from `AccountIconName`, or
 * it would count as an icon.
 */
import { type Picture, pictures } from './picture';

/**
 * The number in a file name can differ from `size`: chevron-right-20 has 24 and heart-24 has 22.
 * So `size` can't be read off the file name.
 */
type Icon = { source: Picture; size: number };

/**
 * Returns the table unchanged and exists for the types. `Name` keeps the exact keys, which `keyof`
 * needs below, while each entry is still checked to have a source and a size.
 */
const icons = <Name extends string>(table: Record<Name, Icon>) => table;

/** `size` is the size in points at which the icon was drawn. */
export const accountAssets = {
  ...pictures({
    avatar: require('@assets/account/avatar.webp'),
    walletArt: require('@assets/account/wallet.webp'),
  }),
  ...icons({
    chevron: { source: require('@assets/icons/chevron-right-20.webp'), size: 24 },
    memberChevron: { source: require('@assets/icons/chevron-right-gold-12.webp'), size: 12 },
    medal: { source: require('@assets/icons/medal-14.webp'), size: 14 },
    bell: { source: require('@assets/icons/bell-24.webp'), size: 24 },
    messages: { source: require('@assets/icons/bell-unread-44.webp'), size: 44 },
    headset: { source: require('@assets/icons/headset-24.webp'), size: 24 },
    settings: { source: require('@assets/icons/settings-24.webp'), size: 24 },
    address: { source: require('@assets/icons/map-pin-25.webp'), size: 24 },
    wallet: { source: require('@assets/icons/wallet-accent-24.webp'), size: 24 },
    truck: { source: require('@assets/icons/truck-accent-24.webp'), size: 24 },
    shield: { source: require('@assets/icons/shield-check-accent-24.webp'), size: 24 },
    returns: { source: require('@assets/icons/parcel-back-accent-24.webp'), size: 24 },
    warehouse: { source: require('@assets/icons/warehouse-accent-24.webp'), size: 24 },
    package: { source: require('@assets/icons/package-accent-24.webp'), size: 24 },
    check: { source: require('@assets/icons/badge-check-accent-24.webp'), size: 24 },
    ticket: { source: require('@assets/icons/ticket-24.webp'), size: 24 },
    clock: { source: require('@assets/icons/clock-24.webp'), size: 24 },
    heart: { source: require('@assets/icons/heart-24.webp'), size: 22 },
    star: { source: require('@assets/icons/star-line-24.webp'), size: 22 },
    review: { source: require('@assets/icons/message-square-text-24.webp'), size: 24 },
    help: { source: require('@assets/icons/circle-question-mark-24.webp'), size: 24 },
    plus: { source: require('@assets/icons/plus-12.webp'), size: 24 },
    invite: { source: require('@assets/icons/user-plus-12.webp'), size: 12 },
    buyForMe: { source: require('@assets/icons/shopping-cart-24.webp'), size: 24 },
    forwarding: { source: require('@assets/icons/package-24.webp'), size: 24 },
  }),
};

/** The names of the icons, without the two pictures. */
export type AccountIconName = Exclude<keyof typeof accountAssets, 'avatar' | 'walletArt'>;
