import type { ContentLocale } from '@/core/contracts/content';

export type Texts = Record<ContentLocale, string>;

export const inBothLanguages = <T>(build: (locale: ContentLocale) => T): Record<ContentLocale, T> => ({
  en: build('en'),
  zh: build('zh'),
});
