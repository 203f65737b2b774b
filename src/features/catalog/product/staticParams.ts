import { mobileRepositories } from '@/backend/app/repositories';

/** The product pages that a web build can create in advance. */
export async function generateStaticParams(): Promise<{ slug: string }[]> {
  const { items } = await mobileRepositories.catalog.list({ page: 1, size: 24 });
  return items.map(({ slug }) => ({ slug }));
}
