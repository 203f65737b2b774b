/*
 * Opens the browsing history with made-up repositories and checks what is left on the page after
 * failed loads, removals, clearing and a return to the app. open takes the views to list and
 * returns the activity mocks, so a test can change their answers or count their calls. Products
 * come from titles, and an id without an entry there fails to load.
 */
import { screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import type { ProductDetail } from '@/core/contracts/catalog';
import type { ProductView } from '@/core/contracts/memberActivity';
import { BrowsingHistoryScreen } from '@/features/account/history/BrowsingHistoryScreen';
import { press, settle, watchApp } from '@/ui/testing';

const view = (id: string, productId: string): ProductView => ({ id, productId, viewedAt: 'yesterday', viewCount: 1 });

const titles = new Map([
  ['1', 'Mug'],
  ['2', 'Lamp'],
]);

async function open(...views: ProductView[]) {
  // A function, so that the rejected promise is created at the moment of the call and not before
  // anything waits for it.
  const refused = () => Promise.reject(new Error('offline'));
  // Removing fails unless a test changes it, while clearing succeeds.
  const activity = {
    listViews: jest.fn(async () => views),
    removeView: jest.fn<Promise<void>, [string]>(refused),
    clearViews: jest.fn<Promise<void>, []>(async () => {}),
  };
  const getBySlug = async (id: string) => {
    // For an unknown id the awaited rejection throws here, so no product is returned.
    const title = titles.get(id) ?? (await refused());
    return { id, slug: id, title, imageUrl: '', imageKey: 'home', priceMinor: 1250, currency: 'USD' } as ProductDetail;
  };
  const History = () => <BrowsingHistoryScreen activity={activity} catalog={{ getBySlug }} />;
  await renderRouter({ history: History }, { initialUrl: '/history' });
  await settle();
  return activity;
}

// a page's data is forgotten a moment after it has closed
afterEach(() => settle());

test('a product that is no longer for sale hides no other, and the history can be cleared', async () => {
  await open(view('a', '1'), view('b', '404'));
  screen.getByText('Viewed 1 time · Last viewed yesterday');
  screen.getByText(/^Some viewed products could not be loaded/);
  await press('Clear history');
  screen.getByText('No browsing history');
  // The row has to go as well, not just the empty text appear.
  expect(screen.queryByText('Mug')).toBeNull();
});

test('products that could not be loaded have no rows', async () => {
  await open(view('b', '404'));
  screen.getByText(/^Some viewed products could not be loaded/);
  // Without rows the group heading must be absent too.
  expect(screen.queryByText('Earlier')).toBeNull();
});

test('an entry that could not be removed comes back', async () => {
  // Views a and c are of the same product, which shows whether a removal goes by the view or by
  // the product.
  const activity = await open(view('a', '1'), view('b', '2'), view('c', '1'));
  await press('Remove Lamp');
  screen.getByText('The history item could not be removed. Try again.');
  screen.getByText('Lamp');
  activity.removeView.mockResolvedValue();
  await press('Remove Mug');
  // The calls carry the ids of views, and one Mug is left because c was not removed along with a.
  expect(activity.removeView.mock.calls).toEqual([['b'], ['a']]);
  expect(screen.getAllByText('Mug')).toHaveLength(1);
});

test('the list stays as it is on a return, or the product that was opened last would change its place', async () => {
  const { returnAfter } = watchApp();
  const activity = await open(view('a', '1'), view('b', '2'));
  await returnAfter(600_000);
  // The single call is the one from opening the page.
  expect(activity.listViews).toHaveBeenCalledTimes(1);
});
