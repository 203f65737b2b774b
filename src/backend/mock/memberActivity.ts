/*
 * Keeps one record per viewed product in `database.productViews`, the latest view in front.
 * `recordView` goes through `command`, so a repeated key neither counts again nor moves the
 * product. Removals take effect before the wait, while the list is read after it.
 */
import type { MockDatabase } from '@/backend/mock/database';
import { command, type Wait } from '@/backend/mock/frame';
import { fixedTime, numbered } from '@/backend/mock/numbering';
import type { MemberActivityRepository, ProductView } from '@/core/contracts/memberActivity';

export function createMemberActivityRepository(database: MockDatabase, wait: Wait): MemberActivityRepository {
  function view(productId: string): ProductView {
    // Goes up for known products too: from 2, a known product takes 3 and the next new one becomes
    // `view_004`.
    const counter = ++database.viewCounter;
    const earlier = database.productViews.find((known) => known.productId === productId);
    const latest = {
      id: earlier?.id ?? numbered('view_', counter),
      productId,
      viewedAt: fixedTime('2026-07-18T04:00:00.000Z', counter, 'minute'),
      viewCount: (earlier?.viewCount ?? 0) + 1,
    };
    database.productViews = [latest, ...database.productViews.filter((known) => known !== earlier)];
    return latest;
  }

  return {
    async listViews() {
      await wait();
      return structuredClone(database.productViews);
    },
    recordView: ({ productId, idempotencyKey }) =>
      command(database.viewReservations, idempotencyKey, () => view(productId), { wait, repeatsAtOnce: true }),
    async removeView(id) {
      database.productViews = database.productViews.filter((known) => known.id !== id);
      await wait();
    },
    async clearViews() {
      database.productViews = [];
      await wait();
    },
  };
}
