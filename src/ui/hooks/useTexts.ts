import { useStore } from 'zustand';
import { mobileSessionStore } from '@/backend/app/session';
import { type Language, languageOf } from '@/core/rules/texts';

export const useLanguage = (): Language => useStore(mobileSessionStore, ({ locale }) => languageOf(locale));

/** The texts of a `texts()` table in the customer's language. */
export const useTexts = <T>(table: Record<Language, T>): T => table[useLanguage()];
