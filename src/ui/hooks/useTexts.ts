import { useStore } from 'zustand';
import { mobileSessionStore } from '@/backend/app/session';
import { type Language, languageOf } from '@/core/rules/texts';

/** The language that the customer reads. */
export const useLanguage = (): Language => useStore(mobileSessionStore, ({ locale }) => languageOf(locale));

/** A table made by `texts()`, in the customer's language. */
export const useTexts = <T>(table: Record<Language, T>): T => table[useLanguage()];
