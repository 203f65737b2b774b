import { envelope, scriptedClient } from '@/backend/client/scripted';
import { createCatalogRepository } from '@/backend/repositories/catalog';

test('reads the categories of the shop, with ids as texts', async () => {
  const { client, sent } = scriptedClient({
    'GET /public/catalog/categories': envelope([{ id: 7, code: 'PET', nameEn: 'Pets', navigationVisible: true }]),
  });
  const [pets] = await createCatalogRepository(client).getCategories();
  expect(pets).toMatchObject({ id: '7', code: 'PET', nameEn: 'Pets', nameZh: '', parentId: null, navigationVisible: true });
  expect(sent).toMatchObject([{ query: { tenantId: '000000' } }]);
});

test('refuses the whole list when one category has no id', async () => {
  const { client } = scriptedClient({ 'GET /public/catalog/categories': envelope([{ id: 7 }, { code: 'PET' }]) });
  await expect(createCatalogRepository(client).getCategories()).rejects.toThrow('INVALID_DURABLE_ID');
});
