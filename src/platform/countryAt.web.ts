import type { Position } from './location';

/** A browser has no such service, so this loads a map of the borders when it is first called. */
export async function countryAt({ latitude, longitude }: Position): Promise<string | null> {
  const { iso1A2Code } = await import('@rapideditor/country-coder');
  // "territory" gives Hong Kong its own code, as on the phone.
  return iso1A2Code([longitude, latitude], { level: 'territory' });
}
