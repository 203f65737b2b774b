import type { StorefrontRecommendation } from '@/core/contracts/content';

export type HomeContentTarget = {
  href: string;
  /** Opens outside the app. */
  external: boolean;
  /** What a link to the search page looks for. */
  keyword?: string;
};

// Only resolves paths; nothing answers there.
const APP_ORIGIN = 'https://app.invalid';

/** Where an editorial item may lead: editors write its link, so it counts only when it is one of a few known kinds. */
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
