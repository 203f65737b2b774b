import { useState } from 'react';
import { Keyboard } from 'react-native';
import { emptySearchFilters, type SearchFilters } from '@/features/search/searchFilters';
import { normalizeSearch } from '@/features/search/searchText';

/** What the link to the search page contains. */
type Route = { text?: string; platform?: string; mode?: string };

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
export function useSearch(route: Route, remember: (query: string) => void) {
  const [opened, setOpened] = useState(route);
  const [search, setSearch] = useState(() => searchOf(route));
  if (opened.text !== route.text || opened.platform !== route.platform || opened.mode !== route.mode) {
    setOpened(route);
    setSearch(searchOf(route));
  }
  const { submitted, isEntry, typed } = search;
  const query = normalizeSearch(typed);
  const change = (changes: Partial<Search>) => setSearch({ ...search, ...changes });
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

const searchOf = ({ text, platform, mode }: Route): Search => ({
  typed: text ?? '',
  submitted: text === undefined ? null : normalizeSearch(text),
  isEntry: text === undefined,
  isPhoto: mode === 'photo',
  filters: { ...emptySearchFilters(), platforms: platform && platform !== 'VELMORA' ? [platform] : [] },
});
