/*
 * Drives a paged list with a loader whose requests stay pending until the test settles them.
 * `open` renders the list and returns the growing array of requests, so `asked[0]` is the first
 * one sent. One test walks the list through failure, retry, a second page and an empty filter; the
 * other settles requests after the filter or the owner has changed. The indexes depend on the
 * order of sending, so one extra load shifts the later ones.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { useState } from 'react';
import { Text } from 'react-native';
import { mobileSessionStore } from '@/backend/app/session';
import { ownerStore } from '@/core/state/owner';
import { VelmoraButton } from '@/ui/brand/controls';
import { VelmoraEmpty } from '@/ui/brand/status';
import { usePagedList } from '@/ui/hooks/usePagedList';
import { VelmoraList } from './VelmoraList';

type Load = (filter: string, page: number) => Promise<{ items: string[]; total: number }>;

function Records({ load }: { load: Load }) {
  const [filter, setFilter] = useState('all');
  const records = usePagedList(['records', filter], (page) => load(filter, page), { keyOf: (record) => record });
  return (
    <VelmoraList
      of={records}
      keyOf={(record) => record}
      renderItem={(record) => <Text>{record}</Text>}
      header={<VelmoraButton onPress={() => setFilter('refund')}>Refunds</VelmoraButton>}
      failure="Records are unavailable."
      empty={<VelmoraEmpty title="No records" />}
    />
  );
}

/** The test answers the requests itself, in any order. */
async function open() {
  const asked: { request: string; answer(...items: string[]): Promise<void>; fail(): Promise<void> }[] = [];
  const load: Load = (filter, page) =>
    new Promise((resolve, reject) => {
      asked.push({
        request: `${filter} ${page}`,
        // A page with items reports a total of 3, an empty one 0. After "cup" and "hat", 2 of 3
        // are loaded and "Load more" stays; "bag" makes it 3 of 3 and the button goes. `act`
        // applies the state changes before the next check.
        answer: (...items) => act(async () => resolve({ items, total: 3 * Math.sign(items.length) })),
        fail: () => act(async () => reject(new Error('offline'))),
      });
    });
  await renderRouter({ index: () => <Records load={load} /> });
  return asked;
}

// The tests find buttons by their English names, so the language must be set first.
beforeEach(() => mobileSessionStore.getState().setPreferences({ locale: 'en-US', currency: 'USD' }));

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * Keeps the texts that are on the screen, in the order given, so one comparison checks both what
 * is shown and what is not.
 */
const shows = (...texts: string[]) => texts.filter((text) => screen.queryByText(text));

test('loads more pages, shows failures, and can be empty', async () => {
  const asked = await open();
  expect(shows('Loading…', 'Refunds')).toHaveLength(2);
  await asked[0]!.fail();
  expect(shows('Records are unavailable.', 'Refunds')).toHaveLength(2);
  // Without rows the button is called "Retry"; below loaded rows it is "Try again".
  await press('Retry');
  await asked[1]!.answer('cup', 'hat');
  expect(shows('cup', 'hat', 'Records are unavailable.')).toEqual(['cup', 'hat']);

  await press('Load more');
  await asked[2]!.fail();
  expect(shows('cup', 'Load more')).toEqual(['cup']);
  await press('Try again');
  await asked[3]!.answer('bag');
  expect(shows('cup', 'hat', 'bag', 'Load more')).toEqual(['cup', 'hat', 'bag']);

  await press('Refunds');
  await asked[4]!.answer();
  expect(shows('cup', 'No records')).toEqual(['No records']);
  // A retry asks for the page that failed, not the next one, and a new filter starts again at page
  // 1.
  expect(asked.map(({ request }) => request)).toEqual(['all 1', 'all 1', 'all 2', 'all 2', 'refund 1']);
});

test('ignores a page of another filter or another customer', async () => {
  const asked = await open();
  await press('Refunds');
  // The newer request is answered first, so the late answer for "all" must not replace its rows.
  await asked[1]!.answer('refund', 'fee');
  await asked[0]!.answer('payment');
  expect(shows('refund', 'payment')).toEqual(['refund']);

  await press('Load more');
  // Page 2 of "refund" is still pending here. The change of owner must remove the old rows at once
  // and send a new request, `asked[3]`, while the answer to `asked[2]` is dropped.
  await act(async () => ownerStore.setState({ owner: 'next' }));
  expect(shows('refund', 'Loading…')).toEqual(['Loading…']);
  await asked[2]!.answer('secret');
  await asked[3]!.answer('mine');
  expect(shows('secret', 'mine')).toEqual(['mine']);
});
