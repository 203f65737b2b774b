import { useState } from 'react';
import { Keyboard } from 'react-native';
import { emptySearchFilters, type SearchFilters } from '@/features/search/searchFilters';
import { normalizeSearch } from '@/features/search/searchText';
import { useParams, useSetParams } from '@/ui/hooks/useParams';
import { openPage } from '@/ui/navigation/openPage';

/** What the address of the page says. */
type Route = { q?: string; typed?: string; platform?: string; mode?: string };

type Search = {
  /** The text in the field. */
  typed: string;
  /** The text whose results are shown. Null before the first search, and empty for all products. */
  submitted: string | null;
  /** Shows the field with suggestions instead of the results. */
  isEntry: boolean;
  /** The customer searches with a photo. Photo search then covers the page, and has its own steps for the back button. */
  isPhoto: boolean;
  filters: SearchFilters;
};

/** What the customer searches for, and the steps that the back button takes back. */
export function useSearch(remember: (query: string) => void) {
  const { query: otherName, ...params } = useParams('q', 'query', 'typed', 'platform', 'mode');
  const route = { ...params, q: params.q ?? otherName };
  const setParams = useSetParams();
  const [followed, follow] = useState(route);
  const [search, setSearch] = useState(() => searchOf(route));
  if (followed.q !== route.q || followed.platform !== route.platform || followed.mode !== route.mode) {
    follow(route);
    const asked = searchOf(route);
    const isShown = asked.submitted === search.submitted && asked.isPhoto === search.isPhoto;
    // this page also changes its address itself, and then keeps its filters
    if (!isShown || followed.platform !== route.platform) setSearch(asked);
  }
  const { submitted, isEntry, typed } = search;
  const query = normalizeSearch(typed);
  const change = (changes: Partial<Search>) => {
    const next = { ...search, ...changes };
    setSearch(next);
    if (next.submitted === submitted && next.isPhoto === search.isPhoto) return;
    setParams({
      q: next.submitted ?? undefined,
      query: undefined,
      typed: undefined,
      mode: next.isPhoto ? 'photo' : undefined,
    });
  };
  const startAgain = () => change({ typed: '', submitted: null, isEntry: true });

  return {
    ...search,
    /** The typed text without extra spaces. */
    query,
    startAgain,
    type: (text: string) => change({ typed: text }),
    edit: () => change({ isEntry: true }),
    openPhoto() {
      Keyboard.dismiss();
      change({ isPhoto: true });
    },
    closePhoto: () => change({ isPhoto: false }),
    /** Asks the assistant. Its products lead to new searches, but this page keeps the typed text. */
    askAssistant() {
      setParams({ typed: query });
      openPage({ pathname: '/ai', params: { entry: 'search', query } });
    },
    filter: (filters: SearchFilters) => change({ filters }),
    submit(text = typed) {
      const next = normalizeSearch(text);
      Keyboard.dismiss();
      change({ typed: next, submitted: next, isEntry: false });
      remember(next);
    },
    /** For the back button: the first open one closes. */
    layers: [
      {
        open: isEntry && submitted !== null,
        close() {
          Keyboard.dismiss();
          change({ typed: submitted ?? '', isEntry: false });
        },
      },
      { open: !isEntry, close: startAgain },
      {
        open: query !== '',
        close() {
          Keyboard.dismiss();
          change({ typed: '' });
        },
      },
    ],
  };
}

const searchOf = ({ q, typed, platform, mode }: Route): Search => ({
  typed: q ?? typed ?? '',
  submitted: q === undefined ? null : normalizeSearch(q),
  isEntry: q === undefined,
  isPhoto: mode === 'photo',
  filters: { ...emptySearchFilters(), platforms: platform && platform !== 'VELMORA' ? [platform] : [] },
});
