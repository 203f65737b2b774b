export type Language = 'en' | 'zh';

export const languageOf = (locale: string): Language => (locale === 'zh-CN' ? 'zh' : 'en');

type Both<T> = { [K in keyof T]: readonly [en: T[K], zh: NoInfer<T[K]>] };

/**
 * The texts of a screen in English and Chinese. A text that contains a number or a name is a function. Screens read the
 * table with `useTexts(TEXTS)`, functions with `TEXTS[language]`.
 */
export function texts<T extends object>(table: Both<T>): Record<Language, T> {
  const pick = (index: 0 | 1) =>
    Object.fromEntries(Object.entries<readonly unknown[]>(table).map(([name, both]) => [name, both[index]])) as T;
  return { en: pick(0), zh: pick(1) };
}
