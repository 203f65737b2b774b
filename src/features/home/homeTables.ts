/*
 * Holds the fixed content of Home: the hero's slides, the quick links and the names of the product
 * tabs. `homeScenes` has no declared type, so `HomeHeroSlide` derives its `scene` from the
 * entries, and a new slide needs the same fields as the others. The spread assets bring the
 * `image` and `poster` that the slide draws; fields written after the spread would replace assets
 * of the same name. `mascotTop + mascotHeight` is the line where the mascot's feet stay at any
 * scale, for example 0 + 260, the hero's full height.
 */
import { heroAssets } from '@/ui/assets/home';
import { linkAssets } from '@/ui/assets/marketplaces';
import type { Picture } from '@/ui/assets/picture';
import type { Path } from '@/ui/navigation/openPage';

/** The slides at the top of Home. A dark slide has white text. `color` is shown until the picture has loaded. */
export const homeScenes = [
  {
    label: 'Shop China',
    title: 'Shop China.\nAll in One Place.',
    body: 'Big finds. Tiny prices. Bring home your wishlist favorites and more for pennies on the dollar.',
    ...heroAssets.shopping,
    color: '#FCDA74',
    mascotWidth: 222.3,
    mascotHeight: 247,
    mascotTop: 0.1,
    dark: false,
  },
  {
    label: 'Quality Control',
    title: 'Serious About\nQuality Control.',
    body: 'Checked relentlessly. Careful checks of your items, order details and condition before storage.',
    ...heroAssets.checking,
    color: '#3E1F2B',
    mascotWidth: 234,
    mascotHeight: 260,
    mascotTop: 0,
    dark: true,
  },
  {
    label: 'Pack Together',
    title: 'Pack Together.\nShip for Less.',
    body: 'Use our warehouse to store and combine orders into fewer parcels, helping you save on shipping.',
    ...heroAssets.packing,
    color: '#CCEAC9',
    mascotWidth: 234,
    mascotHeight: 260,
    mascotTop: 0,
    dark: false,
  },
  {
    label: 'Ship Worldwide',
    title: 'Ship Worldwide.\nWherever You Are.',
    body: 'Across oceans. Beyond borders. If there’s a shipping route, we’ll get it to your door.',
    ...heroAssets.shipping,
    color: '#46417C',
    mascotWidth: 234,
    mascotHeight: 260,
    mascotTop: 0,
    dark: true,
  },
];

/** The quick links. A link without a path tells the customer that it is not available yet. */
export const homeActions: { label: string; icon: Picture; href?: Path }[] = [
  { label: 'Categories', icon: linkAssets.categories, href: '/categories' },
  { label: 'User Guide', icon: linkAssets.userGuide, href: '/help-center' },
  { label: 'Estimate', icon: linkAssets.estimate, href: '/freight-estimate' },
  { label: 'Inspection', icon: linkAssets.inspection, href: '/warehouse' },
  { label: 'Support', icon: linkAssets.support, href: '/member-center/consult' },
  { label: 'Membership', icon: linkAssets.membership, href: '/account' },
  { label: 'Coupons', icon: linkAssets.coupons, href: '/member-center/wallet/coupon' },
  { label: 'Check In', icon: linkAssets.checkIn },
  { label: 'Lucky Draw', icon: linkAssets.luckyDraw },
  { label: 'Clearance', icon: linkAssets.clearance, href: '/shop?query=clearance' },
];

// The labels are also keys: they decide which products each tab shows.
export const highlightTabs = ['Top 100', 'Trending', 'Top Rated', 'Most Wishlisted', 'Editor Picks'] as const;
/**
 * `as const` makes this a read-only tuple of exact labels instead of a list of strings. Code that
 * is typed with one of these labels stops compiling when the label is changed here, and the order
 * of the entries is part of the type too.
 */
export const recommendationTabs = ['New Arrivals', 'Best Seller', 'Selection', 'Feature'] as const;
