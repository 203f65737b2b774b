/*
 * Checks how the repository converts viewed products, and which requests it sends to delete them.
 */
import { envelope, scriptedClient } from '@/backend/client/scripted';
import { createMemberActivityRepository } from '@/backend/repositories/memberActivity';

const views = '/client/member/product-views';

test('reads the viewed products, and how often they were viewed', async () => {
  // The date comes as a list of year, month and day, and the count as text. The second row has
  // nothing usable, yet it is kept, with empty texts and a count of 0.
  const rows = [{ id: 17, productId: 42, viewedAt: [2026, 7, 5], viewCount: '3' }, { viewCount: 'often' }];
  const { client } = scriptedClient({ [`GET ${views}`]: envelope(rows) });
  expect(await createMemberActivityRepository(client).listViews()).toEqual([
    { id: '17', productId: '42', viewedAt: '2026-07-05T00:00:00', viewCount: 3 },
    { id: '', productId: '', viewedAt: '', viewCount: 0 },
  ]);
});

test('skips an entry without an id', async () => {
  const { client, sent } = scriptedClient({ [`DELETE ${views}/17`]: envelope(null), [`DELETE ${views}`]: envelope(null) });
  const activity = createMemberActivityRepository(client);
  await expect(activity.removeView('')).rejects.toThrow('INVALID_DURABLE_ID');
  await activity.removeView('17');
  await activity.clearViews();
  // The empty id has left no request behind.
  expect(sent.map(({ path }) => path)).toEqual([`${views}/17`, views]);
});
