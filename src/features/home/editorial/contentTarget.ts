import type { StorefrontRecommendation } from '@/core/contracts/content';

export type HomeContentTarget = {
  href: string;
  /** True when the link opens outside the app. */
  external: boolean;
  /** The search term of a link to the search page. */
  keyword?: string;
};

// Only used to resolve paths. Nothing is requested from it.
const APP_ORIGIN = 'https://app.invalid';

/** The page that an editorial item opens. Editors write the links freely, so only known kinds are accepted. */
export function homeContentTarget({
  linkUrl,
  linkType,
}: Pick<StorefrontRecommendation, 'linkUrl' | 'linkType'>): HomeContentTarget | undefined {
  const href = linkUrl.trim();
  const url = href.includes('\\') ? undefined : parse(href);
  if (!href || !url) return undefined;
  if (linkType === 'external') {
    const isPlain = href.startsWith('https://') && !url.username && !url.password;
    return isPlain ? { href, external: true } : undefined;
  }
  if (!/^\/(?!\/)/.test(href) || url.origin !== APP_ORIGIN || url.hash) return undefined;
  if (url.pathname === '/search') return { href, external: false, keyword: url.searchParams.get('q')?.trim() ?? '' };
  const isKnownPage = /^\/(product|help-center)\/[\w-]+$/.test(url.pathname) && !url.search;
  return isKnownPage ? { href, external: false } : undefined;
}

function parse(href: string): URL | undefined {
  try {
    return new URL(href, APP_ORIGIN);
  } catch {
    return undefined;
  }
}
