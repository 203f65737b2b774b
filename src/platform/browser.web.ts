import type { AuthSession } from './browser';

export async function openWebPage(url: string): Promise<void> {
  await whenClosed(openWindow(url));
}

/**
 * A browser can't open a link of the app. So the page posts the link
 * to the window that opened it: `opener.postMessage(link, '*')`.
 */
export async function openAuthSession(url: string, redirectUri: string): Promise<AuthSession> {
  const page = openWindow(url);
  const heard = new AbortController();
  const redirected = new Promise<AuthSession>((resolve) => {
    const listen = ({ source, data }: MessageEvent<unknown>) => {
      if (source !== page || typeof data !== 'string' || !data.startsWith(redirectUri)) return;
      resolve({ type: 'success', url: data });
    };
    window.addEventListener('message', listen, { signal: heard.signal });
  });
  const result = await Promise.race([redirected, whenClosed(page).then(() => ({ type: 'dismiss' }))]);
  heard.abort();
  page.close();
  return result;
}

export async function openLink(url: string): Promise<void> {
  window.open(url, '_blank', 'noopener');
}

export async function openSettings(): Promise<void> {
  throw new Error('A browser has no settings page for the app');
}

function openWindow(url: string): Window {
  const page = window.open(reachableUrl(url), '_blank', 'popup,width=402,height=874');
  if (!page) throw new Error('The browser blocked the page');
  return page;
}

// The app opens only https addresses. A page that came over http
// is in development, and so is its backend, which has no https.
export function reachableUrl(url: string): string {
  const address = new URL(url, location.href);
  if (location.protocol === 'http:' && address.port) address.protocol = 'http:';
  return address.href;
}

// Another site's page sends no event when it is closed, so this checks `closed` repeatedly.
async function whenClosed(page: Window): Promise<void> {
  while (!page.closed) await new Promise((resolve) => setTimeout(resolve, 200));
}
