// Records contain English texts. Who reads Chinese gets the Chinese ones.
import type { SandboxRequest } from './router';
import { keep } from './state';
import { Answer } from './wire';

const chinese = new Map<string, string>();

/** Returns the English text, and remembers the Chinese one for the answers. */
export function both(english: string, inChinese: string): string {
  chinese.set(english, inChinese);
  return english;
}

/** The Chinese text, or the same one if there is none. */
export const inChinese = (english: string) => chinese.get(english) ?? english;

export const isChinese = (text: string) => /[\u4E00-\u9FFF]/.test(text);

/** The language of each app. Most requests don't name it, and phones send no `Accept-Language`. */
const apps = keep(() => ({ languages: new Map<string, string>() }));

type Headers = Pick<SandboxRequest, 'headers'>;

const appOf = ({ headers }: Headers) => `${headers['user-agent']} ${headers['accept-language']}`;

/** Remembers the language in which an app asked for the texts of the storefront. */
export function noteLanguage(request: Pick<SandboxRequest, 'headers' | 'path' | 'query'>): void {
  const language = request.query.get('language');
  if (language && request.path.startsWith('/public/storefront/')) apps.languages.set(appOf(request), language);
}

export const readsChinese = (request: Headers) =>
  /^zh/i.test(apps.languages.get(appOf(request)) ?? request.headers['accept-language'] ?? '');

/** Replaces every text of the answer that exists in Chinese, also in pages. A field such as `titleEn` stays as it is. */
export function inLanguageOf(request: Headers, { status, headers, body }: Answer): Answer {
  const translate = TRANSLATORS.find(([type]) => headers['Content-Type']?.startsWith(type))?.[1];
  const isOurs = translate && typeof body === 'string' && readsChinese(request);
  return new Answer(status, isOurs ? translate(body) : body, headers);
}

const translated = (body: string) =>
  JSON.stringify(JSON.parse(body, (name, value) => (name.endsWith('En') ? value : say(value))));

/** Some texts contain JSON themselves. */
function say(value: unknown): unknown {
  if (typeof value !== 'string') return value;
  return chinese.get(value) ?? (/^[{[]"/.test(value) ? translated(value) : value);
}

const translatedPage = (page: string) => page.replace(/(?<=>)[^<>]+(?=<)/g, (text) => inChinese(text));

const TRANSLATORS = [
  ['application/json', translated],
  ['text/html', translatedPage],
] as const;
