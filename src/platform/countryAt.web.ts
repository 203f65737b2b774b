import type { Position } from './location';

/** A browser has no such service, so the borders come with the page, once somebody asks. */
export async function countryAt({ latitude, longitude }: Position): Promise<string | null> {
  const { iso1A2Code } = await import('@rapideditor/country-coder');
  // "Territory" tells Hong Kong from China, as the phone does.
  return iso1A2Code([longitude, latitude], { level: 'territory' });
}
