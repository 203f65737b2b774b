const LONGEST = 2048;

/** Removes extra white space and cuts very long texts. */
export function normalizeSearch(text: string): string {
  const cut = text.trim().replace(/\s+/g, ' ').slice(0, LONGEST);
  // half an emoji at the end would make encodeURIComponent throw
  return /[\uD800-\uDBFF]$/.test(cut) ? cut.slice(0, -1) : cut;
}

/** Whether the text is a link to a product. */
export const isLinkSearch = (text: string): boolean => /^https?:\/\//i.test(text);
