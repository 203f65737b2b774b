/*
 * Runs a builder once per language and keys the results by language.
 */
import type { Language } from '@/core/rules/texts';

export type Texts = Record<Language, string>;

export const inBothLanguages = <T>(build: (locale: Language) => T): Record<Language, T> => ({
  en: build('en'),
  zh: build('zh'),
});
