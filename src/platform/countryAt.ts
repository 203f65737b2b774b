import { reverseGeocodeAsync } from 'expo-location';
import type { Position } from './location';

/** The two-letter code of the country at a position, or null at sea. */
export async function countryAt(position: Position): Promise<string | null> {
  const [place] = await reverseGeocodeAsync(position);
  return place?.isoCountryCode ?? null;
}
