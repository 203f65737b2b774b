import { type Href, router } from 'expo-router';
import { navigationRef } from 'expo-router/build/global-state/navigationRef';
import { resolveHref } from 'expo-router/build/link/href';

/** Opens a page. If it is open already, this goes back to it, so that pages don't pile up. */
export const openPage = (href: Href): void => go(href, 0);

/**
 * Opens a page in place of one that is finished, such as a payment or a sign-in, or goes back to it if it is open.
 * `finished` is the number of pages to close. The tabs never close: they show Home below the new page.
 */
export const leaveTo = (href: Href, finished = 1): void => go(href, finished);

/** The paths of all open pages, such as `/product/cup`, the visible one last. */
export const openPaths = (): string[] => openPages().map(pathOf);

function go(href: Href, finished: number): void {
  if (isSecondTap()) return;
  const pages = openPages();
  const onlyTabs = pages.length === 1 && pages[0]?.state;
  const closing = onlyTabs ? 0 : Math.min(finished, pages.length);
  // On the way back, the page can be open with other parameters: an order that was just paid is still the same order.
  const place = placeOf(href, pages.slice(0, pages.length - closing), finished > 0);
  if (place >= 0) {
    if (place < pages.length - 1) router.dismiss(pages.length - 1 - place);
    // chooses the tab, and replaces the parameters
    router.dismissTo(href);
  } else if (closing > 0) {
    if (closing > 1) router.dismiss(closing - 1);
    router.replace(href);
  } else {
    if (finished > 0) router.dismissTo('/');
    router.push(href);
  }
}

/** An open page. The tabs are a page with a state of its own. */
type Page = { name: string; params?: object; state?: { routeNames?: string[]; routes: Page[]; index?: number } };

function openPages(): Page[] {
  const stack = (navigationRef.getRootState()?.routes[0] as Page | undefined)?.state;
  return stack?.routes.slice(0, (stack.index ?? 0) + 1) ?? [];
}

/** Where a page is open, or -1. The uppermost page can also open it as another of its tabs. */
function placeOf(href: Href, pages: Page[], withAnyParams: boolean): number {
  const [path = '', query = ''] = resolveHref(href).replace('/(tabs)', '').split('#')[0]!.split('?');
  // a page can open tabs above itself, but there is only one Home
  if (path === '/' || path === '') return 0;
  const wanted = sorted(query.split('&').map(decode));
  const isOpen = (page: Page) => pathOf(page) === decode(path) && (page.state || withAnyParams || queryOf(page) === wanted);
  const place = pages.map((page) => Boolean(isOpen(page))).lastIndexOf(true);
  if (place >= 0) return place;
  return pages.at(-1)?.state?.routeNames?.includes(path.slice(1)) ? pages.length - 1 : -1;
}

function pathOf({ name, params, state }: Page): string {
  if (state) return pathOf(state.routes[state.index ?? 0]!);
  return `/${name.replace(/(^|\/)index$/, '').replace(/\[(\w+)\]/g, (_, key: string) => Object(params)[key])}`;
}

const queryOf = ({ name, params = {} }: Page): string =>
  sorted(Object.entries(params).map(([key, value]) => (name.includes(`[${key}]`) || value == null ? '' : `${key}=${value}`)));

const sorted = (parts: string[]) => parts.filter(Boolean).sort().join('&');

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
  const now = { pages: navigationRef.getRootState(), time: Date.now() };
  if (last?.pages === now.pages && now.time - last.time < DOUBLE_TAP_MS) return true;
  last = now;
  return false;
}
