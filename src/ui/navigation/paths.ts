// Only rules about paths. Don't import a store here, because every page uses this file.

export type NavigationTab = 'home' | 'cart' | 'warehouse' | 'profile';

export const NAVIGATION_ITEMS = [
  { id: 'home', href: '/', label: { en: 'Home', zh: '首页' } },
  { id: 'cart', href: '/cart', label: { en: 'Cart', zh: '购物车' } },
  { id: 'warehouse', href: '/warehouse', label: { en: 'Warehouse', zh: '仓库' } },
  { id: 'profile', href: '/account', label: { en: 'Me', zh: '我的' } },
] as const;

const ROOT_PATHS = ['/', '/account', '/affiliate', '/cart', '/shop', '/warehouse', '/parcels', '/member-center/packageList'];

const FULL_SCREEN_PATHS = [
  '/shipping',
  '/shipping-addresses',
  '/search',
  '/ai',
  '/categories',
  '/buy-for-me',
  '/checkout',
  '/consolidations/new',
  '/forgot-password',
  '/forgotPassword',
  '/forwarding/new',
  '/login',
  '/member-center/consult',
  '/member-center/shop-after-sale/detail',
  '/member-center/wallet/coupon',
  '/member-center/wallet/record',
  '/member-center/withdraw',
  '/orderPlacement',
  '/payment',
  '/payment-success',
  '/payment-guarantee',
  '/payments/transport',
  '/privacy',
  '/register',
  '/terms/disclaimer',
  '/terms/prohibited',
];

const FULL_SCREEN_PREFIXES = [
  '/ai/',
  '/_qa/',
  '/auth/',
  '/onboarding/',
  '/buy-for-me/orders/',
  '/member-center/parcel/createOrder',
  '/member-center/payment/',
  '/member-center/recharge/pay',
  '/orders/',
  '/parcels/',
  '/product/',
  '/products/',
  '/reviews/',
  '/review/',
  '/store/',
  '/warehouse/',
];

/** Whether a page outside the tabs shows the bottom bar. The tabs have their own. */
export const showsPersistentBottomNav = (path: string): boolean =>
  path !== '' &&
  !ROOT_PATHS.includes(path) &&
  !FULL_SCREEN_PATHS.includes(path) &&
  !FULL_SCREEN_PREFIXES.some((prefix) => path.startsWith(prefix));

const PARENTS = [
  ['/orders', /^\/orders\//],
  ['/purchase-orders', /^\/(purchase-orders|buy-for-me\/orders|member-center\/daigou-order)\//],
  ['/after-sales', /^\/(after-sales|member-center\/shop-after-sale)\//],
  ['/messages', /^\/messages\//],
  ['/parcels', /^\/(parcels\/|payments\/transport|member-center\/(parcel\/|packageDetails))/],
  ['/warehouse', /^\/(warehouse\/|parcels(\?|$))/],
  ['/account', /^\/(account\/|shipping-addresses)/],
] as const;

/** The page that another one belongs to, such as the list of orders for an order. */
export const parentOf = (path: string) => PARENTS.find(([, pattern]) => pattern.test(path))?.[0];

// The first match counts: the parcel and package pages of the
// member centre belong to the warehouse, its other pages to "Me".
const TAB_PREFIXES: [NavigationTab, string[]][] = [
  ['cart', ['/cart', '/checkout', '/payment-success']],
  ['warehouse', ['/warehouse', '/consolidations', '/parcels', '/member-center/parcel', '/member-center/package']],
  [
    'profile',
    [
      '/account',
      '/affiliate',
      '/orders',
      '/buy-for-me/orders',
      '/member-center',
      '/messages',
      '/help-center',
      '/privacy',
      '/terms',
    ],
  ],
];

export const tabForPath = (path: string): NavigationTab =>
  TAB_PREFIXES.find(([, prefixes]) => prefixes.some((prefix) => path.startsWith(prefix)))?.[0] ?? 'home';
