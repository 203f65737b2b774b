export type CatalogCategory = {
  id: string;
  parentId: string | null;
  code: string;
  slug: string;
  nameZh: string;
  nameEn: string;
  description: string;
  iconRef: string | null;
  sortOrder: number;
  status: string;
  navigationVisible: boolean;
  path: string[];
  version: number;
};
