/*
 * Lists, records and removes the customer's viewed products. All actions share one path; the HTTP
 * method and an optional id after the path tell them apart. Listed and newly recorded rows both
 * pass through productView.
 */
import { segment } from '@/backend/client/durableId';
import type { HttpClient } from '@/backend/client/http';
import { allRows } from '@/backend/client/pages';
import { idText, readable, record, toIsoString, toNumber } from '@/backend/client/wire';
import type { MemberActivityRepository, ProductView } from '@/core/contracts/memberActivity';

const VIEWS = '/client/member/product-views';

/** The products that the customer looked at. */
export function createMemberActivityRepository(client: HttpClient): MemberActivityRepository {
  return {
    listViews: async () => readable(await allRows(client, VIEWS), productView),

    async recordView({ productId, idempotencyKey }) {
      return productView(await client.requestDetail(VIEWS, { method: 'POST', idempotencyKey, body: { productId } }));
    },

    async removeView(id) {
      // An empty id is refused before anything is sent. Without that, the path would differ only
      // by a slash from the one that clears all views.
      await client.requestDetail(`${VIEWS}/${segment(id, 'productView.id')}`, { method: 'DELETE' });
    },

    async clearViews() {
      await client.requestDetail(VIEWS, { method: 'DELETE' });
    },
  };
}

const productView = (value: unknown): ProductView => {
  const r = record(value);
  return {
    id: idText(r.id),
    productId: idText(r.productId),
    viewedAt: toIsoString(r.viewedAt),
    viewCount: toNumber(r.viewCount),
  };
};
