/*
 * Tests the filter panel with a catalog that records its calls and with a fake clock. Counting is
 * a request, so the tests check when one is sent as well as what the button says. Each test opens
 * the panel, which counts once, and then changes the filters and moves the clock.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { mobileSessionStore } from '@/backend/app/session';
import type { CatalogQuery, Product } from '@/core/contracts/catalog';
import { emptySearchFilters } from './searchFilters';
import { SearchFilterPanel } from './SearchFilterPanel';

/**
 * Only the fields these tests need, hence the casts. The cup has a higher original price, and the
 * hat is the featured product in `open`.
 */
const cup = { id: 'cup', priceMinor: 500, originalPriceMinor: 900 } as Product;
const hat = { id: 'hat', priceMinor: 2000 } as Product;

// The preferences are awaited before the clock is replaced, so saving them cannot get stuck on a
// timer.
beforeEach(async () => {
  await mobileSessionStore.getState().setPreferences({ locale: 'en-US', currency: 'USD' });
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

/**
 * The asynchronous version also lets promises settle between timers, so the answers of the catalog
 * arrive.
 */
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const press = (name: string) => fireEvent.press(screen.getByLabelText(name));

async function open({ discoveryReady = true } = {}) {
  // Returns both products for any query. The total stays 2, and the number of calls shows whether
  // a new count was made.
  const list = jest.fn(async ({ page = 1, size = 24 }: CatalogQuery) => ({ items: [cup, hat], page, size, total: 2 }));
  const onApply = jest.fn();
  await render(
    <SearchFilterPanel
      filters={emptySearchFilters()}
      catalog={{ list }}
      query="tea"
      discovery={{ collections: [], featured: [hat] }}
      discoveryReady={discoveryReady}
      platforms={{ codes: ['JD', 'NEWSHOP'], status: 'ready', retry: () => {} }}
      onClose={() => {}}
      onApply={onApply}
    />,
  );
  // Long enough for the first count, which does not wait for the pause.
  await wait(20);
  return { list, onApply };
}

test('the button shows the number of results for the current filters, after a short pause', async () => {
  const { list, onApply } = await open();
  expect(screen.getByText('Show 2 Results')).toBeTruthy();
  await press('On Sale');
  await wait(200);
  await press('Featured');
  await press('NEWSHOP');
  await press('NEWSHOP');
  await wait(200);
  expect(screen.getByText('Show Results')).toBeTruthy();
  // 400 ms have passed since the first change but only 200 since the last one, so the pause is
  // still running and the old number is hidden. The next 200 ms complete it, and all the changes
  // together cost one request.
  expect(list).toHaveBeenCalledTimes(1);
  await wait(200);
  expect(screen.getByText('Show 2 Results')).toBeTruthy();
  expect(list).toHaveBeenCalledTimes(2);

  await fireEvent.press(screen.getByTestId('apply-search-filters'));
  // `NEWSHOP` was pressed twice, so no platform is left in the filters.
  expect(onApply).toHaveBeenCalledWith({ ...emptySearchFilters(), highlights: ['sale', 'featured'] });
});

test('an invalid price range shows an error and cannot be applied', async () => {
  const { list, onApply } = await open();
  await fireEvent.changeText(screen.getByLabelText('Min price'), '9');
  // The highest price is just below the lowest. The one call expected below is that from the
  // opening.
  await fireEvent.changeText(screen.getByLabelText('Max price'), '8.99');
  await wait(400);
  expect(screen.getByText(/^Enter a valid price range/)).toBeTruthy();
  await fireEvent.press(screen.getByTestId('apply-search-filters'));
  expect(list).toHaveBeenCalledTimes(1);
  expect(onApply).not.toHaveBeenCalled();
});

test('featured products are counted only when the collections are loaded', async () => {
  const { list } = await open({ discoveryReady: false });
  await press('Featured');
  await wait(400);
  expect(list).toHaveBeenCalledTimes(1);
  expect(screen.getByText('Show Results')).toBeTruthy();
});
