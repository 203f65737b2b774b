const DOMAINS = ['gmail.com', 'outlook.com', 'hotmail.com', 'yahoo.com', 'icloud.com', 'qq.com', '163.com'];

/** Suggests complete addresses as soon as the text contains an "@". */
export function emailSuggestions(text: string): string[] {
  const [, name, start] = /^([^\s@]+)@([^\s@]*)$/.exec(text.trim()) ?? [];
  const domain = start?.toLowerCase();
  if (name === undefined || domain === undefined || DOMAINS.includes(domain)) return [];
  return DOMAINS.filter((known) => known.startsWith(domain)).map((known) => `${name}@${known}`);
}
