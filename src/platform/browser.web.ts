import type { AuthSession } from './browser';

export async function openPage(url: string): Promise<void> {
  await whenClosed(openWindow(url));
}

/**
 * A browser can't follow a link into the app. So the page that would lead there posts the link to the window
 * that opened it: `opener.postMessage(link, '*')`.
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

// The app follows https only. A page that came over plain http is under development, and so is the backend beside it,
// which speaks no https on its own port either.
export function reachableUrl(url: string): string {
  const address = new URL(url, location.href);
  if (location.protocol === 'http:' && address.port) address.protocol = 'http:';
  return address.href;
}

// The page belongs to another site, which tells us nothing of its end: only "closed" can be read.
async function whenClosed(page: Window): Promise<void> {
  while (!page.closed) await new Promise((resolve) => setTimeout(resolve, 200));
}
