const LONGEST = 2048;

/** What was typed, as it is searched for: words with single blanks between them. */
export function normalizeSearch(text: string): string {
  const cut = text.trim().replace(/\s+/g, ' ').slice(0, LONGEST);
  // half an emoji at the cut can't be written into an address
  return /[\uD800-\uDBFF]$/.test(cut) ? cut.slice(0, -1) : cut;
}

/** A pasted link finds the one product that it leads to. */
export const isLinkSearch = (text: string): boolean => /^https?:\/\//i.test(text);
