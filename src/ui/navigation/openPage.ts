import { type Href, router } from 'expo-router';
import { navigationRef } from 'expo-router/build/global-state/navigationRef';
import { resolveHref } from 'expo-router/build/link/href';
import { parentOf } from '@/ui/navigation/paths';

/** A path of the app with its parameters, such as `/orders/12`. The compiler refuses one that no page has. */
export type Path = Extract<Href, string>;

/** Opens a page. If it is open already, this goes back to it, so that pages don't pile up. */
export const openPage = (href: Href): void => go(href, 0);

/**
 * Opens a page in place of one that is finished, such as a payment or a sign-in, or goes back to it if it is open.
 * `finished` is the number of pages to close. The first page never closes: it shows Home below the new page.
 */
export const leaveTo = (href: Href, finished = 1): void => go(href, finished);

/** Closes the uppermost pages, and shows the one below as it was left. */
export const closePages = (count: number): void => router.dismiss(count);

/** Shows a page before Home, such as the onboarding. Back then leaves the app, until `leaveTo` opens Home. */
export const startWith = (href: Href): void => router.replace(href);

/** Goes back to the previous page. If there is none, it opens the one that this page belongs to, or Home. */
export function goBack(): void {
  const parent = unopenedParent();
  if (parent) return leaveTo(parent);
  if (isSecondTap()) return;
  if (router.canGoBack()) router.back();
  else router.replace('/');
}

/**
 * The page that the visible one belongs to, such as the list of orders, if a link has started the app. Then only Home lies
 * below, and the customer hasn't seen it.
 */
export function unopenedParent(): Path | undefined {
  const [, page, ...above] = openPages();
  return page && above.length === 0 && seenHomeIn !== navigationRef.current ? parentOf(pathOf(page)) : undefined;
}

/**
 * Opens a link to the app, such as `velmora-native://product/cup`, while the app is open. It never closes a page, because
 * the customer may be in the middle of an order. So above such a page, a link to Home changes nothing.
 */
export function openLink(link: string): void {
  const href = link.replace(/^[\w-]+:\/*/, '/') as Path;
  const visible = openPages().slice(-1);
  if (placeOf(href, visible, false) < 0) push(href);
  else if (visible[0]?.state) router.dismissTo(href);
}

/** Goes on from a page that only leads to another one. It closes no other page, because a link can have opened it. */
export function redirect(href: Path): void {
  const below = openPages().slice(-2, -1);
  if (below.length === 0) return leaveTo(href);
  // a page can ask twice before it has closed
  if (isSecondTap()) return;
  if (placeOf(href, below, false) < 0) return router.replace(href);
  router.dismiss(1);
  if (below[0]?.state) router.dismissTo(href);
}

/** The paths of all open pages with their parameters, such as `/shop?q=cup`, the visible one last. */
export const openPaths = (): string[] => openPages().map(pathOf);

function go(to: Href, finished: number): void {
  if (isSecondTap()) return;
  const href = forRouter(to);
  const pages = openPages();
  const closing = Math.max(0, Math.min(finished, pages.length - 1));
  // On the way back, the page can be open with other parameters: an order that was just paid is still the same order.
  const place = placeOf(to, pages.slice(0, pages.length - closing), finished > 0);
  if (place >= 0) {
    if (place < pages.length - 1) router.dismiss(pages.length - 1 - place);
    // chooses the tab, and replaces the parameters
    router.dismissTo(href);
  } else if (closing > 0) {
    if (closing > 1) router.dismiss(closing - 1);
    router.replace(href);
  } else {
    if (finished > 0) router.dismissTo('/');
    push(href);
  }
}

/** The navigator in which the customer has opened a page from Home. A link can start another one while the app runs. */
let seenHomeIn: unknown;

function push(href: Href): void {
  if (openPages().length === 1) seenHomeIn = navigationRef.current;
  router.push(href);
}

/** The router decodes parameters twice, which would change those with a "%", such as a path to open after the sign-in. */
function forRouter(href: Href): Href {
  const path = resolveHref(href);
  return path.includes('%25') ? (path.replaceAll('%25', '%2525') as Path) : href;
}

/** Where a page is open, or -1. The uppermost page can also open it as another of its tabs. */
function placeOf(href: Href, pages: Page[], withAnyParams: boolean): number {
  const { path, query } = partsOf(href);
  // a page can open tabs above itself, but there is only one Home
  if (path === '/') return 0;
  const isOpen = (page: Page) => {
    const open = partsOf(pathOf(page));
    return open.path === path && (page.state !== undefined || withAnyParams || open.query === query);
  };
  const place = pages.map(isOpen).lastIndexOf(true);
  if (place >= 0) return place;
  return pages.at(-1)?.state?.routeNames?.includes(path.slice(1)) ? pages.length - 1 : -1;
}

/** An open page. The tabs are a page with a state of its own. */
type Page = {
  name: string;
  params?: object;
  state?: { routeNames?: string[]; routes: Page[]; index?: number };
};

function openPages(): Page[] {
  const stack = (navigationRef.current?.getRootState().routes[0] as Page | undefined)?.state;
  return stack?.routes.slice(0, (stack.index ?? 0) + 1) ?? [];
}

/** The path of an open page, such as `/product/cup` for the route `product/[slug]`. */
export function pathOf({ name, params, state }: Page): Path {
  const tab = state?.routes[state.index ?? 0];
  const pathname = `/${name.replace(/(^|\/)index$/, '')}` as '/';
  return tab ? pathOf(tab) : (resolveHref({ pathname, params: { ...params } }).replaceAll('%2525', '%25') as Path);
}

/** Two links to the same page can be written in different ways. */
function partsOf(href: Href): { path: string; query: string } {
  const [path = '', query = ''] = resolveHref(href).replace('/(tabs)', '').split('#')[0]!.split('?');
  return { path: decode(path) || '/', query: query.split('&').map(decode).sort().join('&') };
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text; // a "%" that isn't part of a code
  }
}

const DOUBLE_TAP_MS = 500;
let last: { pages: unknown; time: number } | undefined;

/** Whether the first tap hasn't changed the pages yet. On a slow phone, the second one can come before that. */
function isSecondTap(): boolean {
  const now = { pages: navigationRef.current?.getRootState(), time: performance.now() };
  if (now.pages && last?.pages === now.pages && now.time - last.time < DOUBLE_TAP_MS) return true;
  last = now;
  return false;
}
