import type { CatalogCategory } from '@/core/contracts/catalog';
import type { HttpClient } from '@/backend/client/http';
import { flag, id, list, record, text, textOrNull, toNumber } from '@/backend/client/wire';

const category = (value: unknown): CatalogCategory => {
  const r = record(value);
  return {
    id: id(r.id, 'category.id'),
    parentId: textOrNull(r.parentId),
    code: text(r.code),
    slug: text(r.slug),
    nameZh: text(r.nameZh),
    nameEn: text(r.nameEn),
    description: text(r.description),
    iconRef: textOrNull(r.iconRef),
    sortOrder: toNumber(r.sortOrder),
    status: text(r.status),
    navigationVisible: flag(r.navigationVisible),
    path: list(r.path, text),
    version: toNumber(r.version),
  };
};

export function createCatalogRepository(client: HttpClient) {
  return {
    async getCategories(): Promise<CatalogCategory[]> {
      return list(await client.requestDetail('/public/catalog/categories', { query: { tenantId: '000000' } }), category);
    },
  };
}

export type CatalogRepository = ReturnType<typeof createCatalogRepository>;
