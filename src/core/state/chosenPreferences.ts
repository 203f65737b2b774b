import { isCurrency } from '@/core/rules/values';
import { PREFERENCES_STORAGE_KEY } from '@/core/state/privacy';
import type { KeyValueStorage } from '@/core/state/storage';

type ChosenPreferences = { locale: 'zh-CN' | 'en-US'; currency: string };

/**
 * Language and currency are part of the session, which a phone can lose: its secure store isn't in a backup. The record of
 * the onboarding has them too, and stays.
 */
export async function readChosenPreferences(storage: KeyValueStorage): Promise<ChosenPreferences | undefined> {
  const { locale, currency } = Object(await readRecord(storage)) as Record<string, unknown>;
  return (locale === 'zh-CN' || locale === 'en-US') && isCurrency(currency) ? { locale, currency } : undefined;
}

/** Keeps a later choice there too. Without an onboarding, there is nothing to keep. Never throws. */
export async function keepChosenPreferences(storage: KeyValueStorage, chosen: ChosenPreferences): Promise<void> {
  const record = await readRecord(storage);
  if (record) await storage.setItem(PREFERENCES_STORAGE_KEY, JSON.stringify({ ...record, ...chosen })).catch(() => {});
}

async function readRecord(storage: KeyValueStorage): Promise<object | undefined> {
  try {
    return JSON.parse((await storage.getItem(PREFERENCES_STORAGE_KEY)) ?? 'null') ?? undefined;
  } catch {
    return undefined;
  }
}
