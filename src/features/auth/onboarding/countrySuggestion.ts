import { withTimeLimit } from '@/core/async/timeLimit';
import { countryAt } from '@/platform/countryAt';
import { allowLocation, currentPosition } from '@/platform/location';

export type CountrySuggestion = { status: 'found'; country: string } | { status: 'refused' | 'unknown' };

/** Without a signal, a phone may search for its position forever. The time for the customer's answer is not limited. */
const SEARCH_LIMIT_MS = 10_000;

export async function requestCountrySuggestion(): Promise<CountrySuggestion> {
  if (!(await allowLocation())) return { status: 'refused' };
  const country = await withTimeLimit(currentPosition().then(countryAt), SEARCH_LIMIT_MS);
  return country ? { status: 'found', country } : { status: 'unknown' };
}
